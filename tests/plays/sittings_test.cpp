#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// Somebody who has got so far by following the marker goes on like that. The seed chooses one of the saves too, and
// with an even one he uses "Auto". GAME_SITTINGS=100 plays a hundred, the first with GAME_SEED, and
// GAME_SIT_SECONDS=3000 whole evenings. tools/saves makes new saves.
struct Sitting {
  int Seed;
  std::string Save;
};

void PrintTo(const Sitting& sitting, std::ostream* text) {
  *text << "Seed" << sitting.Seed << "_" << sitting.Save;
}

std::vector<Sitting> Sittings() {
  static constexpr const char* saves[] = {"story", "hall2", "hall3", "hall4", "hall5"};
  const int first = NumberInEnvironment("GAME_SEED", 1), count = NumberInEnvironment("GAME_SITTINGS", 5);
  std::vector<Sitting> sittings;
  for (int seed = first; seed < first + count; ++seed) {
    sittings.push_back({seed, saves[static_cast<size_t>(seed) % std::size(saves)]});
  }
  return sittings;
}

class PlayedSitting : public testing::TestWithParam<Sitting> {};

TEST_P(PlayedSitting, LosesNobodyWhoFollowsTheMarker) {
  const auto& [seed, save] = GetParam();
  const std::filesystem::path folder = Engine::DataFiles().Folder() / "sitter";
  std::filesystem::create_directories(folder);
  const std::string unpacking = Engine::Format("tar xzf tests/plays/saves/{0}.tar.gz -C '{1}'", save, folder.string());
  ASSERT_EQ(std::system(unpacking.c_str()), 0);
  const int seconds = NumberInEnvironment("GAME_SIT_SECONDS", 900);
  PlayedGame game("sitter", Engine::Format("--seed {0}", seed));
  try {
    game.Play(Engine::Format("sit {0}{1}", seconds, seed % 2 == 0 ? " auto" : ""));
  } catch (const std::exception& error) {
    FAIL() << error.what() << "\nThe same again: GAME_SEED=" << seed << " GAME_SITTINGS=1 GAME_SIT_SECONDS=" << seconds
           << " ./test 'PlayedSitting*'";
  }
}

INSTANTIATE_TEST_SUITE_P(, PlayedSitting, testing::ValuesIn(Sittings()), testing::PrintToStringParamName());

}  // namespace
}  // namespace Game
