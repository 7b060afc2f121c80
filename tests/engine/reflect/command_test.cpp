/*
 * Checks that a command turns its texts into the typed arguments of a plain function, calls it,
 * and reports by its return value whether that was possible; the functions leave a trace in heard.
 */
#include "engine/reflect/command.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

GAME_ENUM(Direction, Up, Down)
std::string heard;
void Jump(const std::string& who, int times, double height, bool isLoud, Direction direction) {
  heard = Format("{0} {1} {2} {3} {4}", who, times, height, isLoud, direction);
}
void Land() {
  heard = "Thud";
}

TEST(Command, TakesItsArgumentsAsTexts) {
  const Command jump = CommandFor<&Jump>("Jump", "", {{"who"}, {"times"}, {"height"}, {"isLoud"}, {"direction"}});
  using Arguments = std::vector<std::string>;
  EXPECT_TRUE(jump.run(Arguments{"Ann", "2", "0.5", "true", "Down"}));
  EXPECT_EQ(heard, "Ann 2 0.5 True Down");
  heard.clear();
  // One argument too few, a text that is no number, and an unknown name: each must be refused
  // before Jump runs, so heard stays empty.
  for (const Arguments& refused : {Arguments{"Ann", "2", "0.5", "true"}, Arguments{"Ann", "x", "0.5", "true", "Down"},
                                   Arguments{"Ann", "2", "0.5", "true", "Sideways"}}) {
    EXPECT_FALSE(jump.run(refused));
  }
  EXPECT_EQ(heard, "");

  const Command land = CommandFor<&Land>("Land");
  EXPECT_FALSE(land.run(Arguments{"softly"}));
  EXPECT_TRUE(land.run({}));
  EXPECT_EQ(heard, "Thud");
}

}  // namespace
}  // namespace Engine
