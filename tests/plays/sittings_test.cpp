#include <iostream>

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// Somebody who has got so far by following the marker goes on from there, at once or a day later. The seed chooses one
// of the saves too, and with an even one he uses "Auto". GAME_SITTINGS=100 plays a hundred, the first with GAME_SEED,
// and GAME_SIT_SECONDS=3000 whole evenings. tools/saves makes new saves.
struct Sitting {
  int Seed;
  std::string Save;
  std::chrono::hours Later;
};

void PrintTo(const Sitting& sitting, std::ostream* text) {
  *text << "Seed" << sitting.Seed << "_" << sitting.Save << (sitting.Later.count() > 0 ? "_ADayLater" : "");
}

std::vector<Sitting> Sittings() {
  static constexpr const char* saves[] = {"story", "hall2", "hall3", "hall4", "hall5"};
  const int first = NumberInEnvironment("GAME_SEED", 1), count = NumberInEnvironment("GAME_SITTINGS", 5);
  std::vector<Sitting> sittings;
  for (int seed = first; seed < first + count; ++seed) {
    const bool isLater = seed / 2 % 2 != 0;
    sittings.push_back(
        {seed, saves[static_cast<size_t>(seed) % std::size(saves)], std::chrono::hours(isLater ? 23 : 0)});
  }
  return sittings;
}

class PlayedSitting : public testing::TestWithParam<Sitting> {
 protected:
  void Play(const std::string& steps) {
    try {
      game_.Play(steps);
    } catch (const std::exception& error) {
      ADD_FAILURE() << error.what();
    }
    if (HasFailure()) {
      const auto* test = testing::UnitTest::GetInstance()->current_test_info();
      std::cout << "The same again: GAME_SEED=" << GetParam().Seed << " GAME_SITTINGS=1 GAME_SIT_SECONDS=" << seconds_
                << " ./test '*" << test->name() << "'" << std::endl;
    }
  }

  const int seconds_ = NumberInEnvironment("GAME_SIT_SECONDS", 900);
  PlayedGame game_{"sitter", Engine::Format("--seed {0}", GetParam().Seed), GetParam().Save, GetParam().Later};
};

TEST_P(PlayedSitting, LosesNobodyWhoFollowsTheMarker) {
  Play(Engine::Format("sit {0}{1}", seconds_, GetParam().Seed % 2 == 0 ? " auto" : ""));
}

// Now and then he closes the game, or has it killed, and comes back.
TEST_P(PlayedSitting, HoldsNothingAgainstWhoTakesHisTime) {
  Engine::Random chance(static_cast<uint64_t>(GetParam().Seed));
  for (int played = 0; played < seconds_ && !HasFailure();) {
    const int seconds = std::min(seconds_ - played, chance.Range(200, 1200));
    if (played > 0) game_.Start(std::chrono::hours(chance.Range(0, 3)));
    Play(Engine::Format("dawdle {0} {1}", seconds, 10'000 * GetParam().Seed + played));
    chance.Range(0, 2) == 0 ? game_.Kill() : game_.End();
    played += seconds;
  }
}

INSTANTIATE_TEST_SUITE_P(, PlayedSitting, testing::ValuesIn(Sittings()), testing::PrintToStringParamName());

}  // namespace
}  // namespace Game
