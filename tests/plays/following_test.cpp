/*
 * Plays a single quest, Daily_Woodcutter, through one follow step in a seeded game.
 */
#include <gtest/gtest.h>

#include "plays/played_game.h"

namespace Game {
namespace {

TEST(PlayedFollower, IsDoneWithAQuestThatCanBeHadAgain) {
  PlayedGame("follower", "--seed 1", "hall2").Play("follow Daily_Woodcutter 60");
}

}  // namespace
}  // namespace Game
