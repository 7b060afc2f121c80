#include <iostream>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

double BytesAfterRounds(PlayedGame& game, int rounds) {
  for (int round = 0; round < rounds; ++round) game.PlayScript("round_trip");
  const std::string line = game.Play("memory").back();
  std::cout << line << std::endl;
  return Engine::Parse<double>(line.substr(0, line.find(' '))).value();
}

// Two in a hundred over thirty rounds. GAME_ROUNDS=30 plays them all; fewer get their share of it.
TEST(PlayedRounds, NeedNoMoreMemoryAfterTheThird) {
  const int laterRounds = NumberInEnvironment("GAME_ROUNDS", 6) - 3;
  PlayedGame game("traveller", "--seed 1 --cheats");
  game.PlayScript("age_gate");
  game.Play("follow until place = level");
  game.PlayScript("straight_to_base");
  game.PlayScript("riches");
  const double afterThree = BytesAfterRounds(game, 3);
  EXPECT_LT(BytesAfterRounds(game, laterRounds) / afterThree, 1 + 0.02 * laterRounds / 27);
}

}  // namespace
}  // namespace Game
