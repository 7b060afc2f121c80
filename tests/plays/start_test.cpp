#include <gtest/gtest.h>

#include "plays/played_game.h"

namespace Game {
namespace {

TEST(PlayedStart, AsksForTheAgeOnlyOnce) {
  PlayedGame game("newcomer");
  game.PlayScript("age_gate");
  game.End();
  game.Start();
  game.Play("wait for TapToStart\nwait 5\npicture title\ntap TapToStart\nwait for ShootButton");
}

}  // namespace
}  // namespace Game
