#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/json/json.h"
#include "plays/played_game.h"

namespace Game {
namespace {

struct Outcome {
  PlayedGame::Lines printed;
  Engine::Json save;  // but for the account, which is the device's own
};

// The fumbler chooses among what is on the screen, so the smallest difference grows.
Outcome FumbleThroughLevelAndBase(std::string_view device) {
  PlayedGame game(device, "--seed 7 --cheats");
  game.PlayScript("age_gate");
  game.Play("wait 5\ntap TapToStart\nwait for ShootButton");
  PlayedGame::Lines printed = game.Play("fumble 12 1");
  game.PlayScript("straight_to_base");
  std::ranges::copy(game.Play("fumble 12 2"), std::back_inserter(printed));
  game.End();
  Engine::Json save = Engine::ParseJson(Engine::Files(game.Folder()).Read("Data/Meta/profile.json"));
  save.erase("Account");
  return {printed, save};
}

TEST(PlayedTwice, PrintsAndSavesTheSame) {
  const Outcome first = FumbleThroughLevelAndBase("first"), second = FumbleThroughLevelAndBase("second");
  EXPECT_EQ(first.printed, second.printed);
  EXPECT_EQ(Engine::PrintJsonIndented(first.save), Engine::PrintJsonIndented(second.save));
}

}  // namespace
}  // namespace Game
