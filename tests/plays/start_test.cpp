/*
 * Plays the start of the game by script, for a newcomer and for a returning player.
 */
#include <gtest/gtest.h>

#include "plays/played_game.h"

namespace Game {
namespace {

TEST(PlayedStart, AsksForTheAgeOnlyOnce) {
  PlayedGame game("newcomer");
  game.PlayScript("age_gate");
  game.End();
  game.Start();
  // The script doesn't answer the age gate here, so a gate shown again would keep TapToStart from
  // coming.
  game.Play("wait for TapToStart\nwait 5\npicture title\ntap TapToStart\nwait for ShootButton");
}

TEST(PlayedStart, OpensTheGameOfAnEarlierVersionWithoutAWord) {
  PlayedGame game("returning", "--seed 1", "earlier_version");
  game.Play("wait for TapToStart\nwait 5\npicture title_of_earlier_version\ntap TapToStart\nwait until place = base");
  EXPECT_FALSE(std::filesystem::exists(game.Folder() / "Data/Meta/profile.json.damaged-1"));
}

}  // namespace
}  // namespace Game
