/*
 * Lets a random player act on the profile for 5,000 steps and checks after each one that its books
 * and the profile still agree.
 */
#include <ranges>

#include "engine/base/random.h"
#include "engine/device/files.h"
#include "profile_fixture.h"
#include "random_player.h"

namespace Game {
namespace {

using ProfileBooks = ProfileFixture;

TEST_F(ProfileBooks, NothingVanishesOrDoublesInALongRun) {
  RandomPlayer player(Engine::Random().Next());
  for (int step = 1; step <= 5'000; ++step) {
    const std::string deed = player.Step();
    ASSERT_EQ(player.Discrepancies(), "") << "step " << step << ": " << deed;
    // Saving and loading is tried 20 times in a run, and a damaged copy on the disk fails it even
    // when the books agree.
    if (step % 250 != 0) continue;
    SaveAndReload();
    ASSERT_EQ(player.Discrepancies(), "") << "after loading at step " << step;
    ASSERT_FALSE(Engine::DataFiles().Exists("Data/Meta/profile.json.damaged-1")) << "at step " << step;
  }
  const auto neverDone = std::ranges::count(player.Successes | std::views::values, 0);
  EXPECT_LE(neverDone, 3) << "a run in which all is refused shows nothing";
}

}  // namespace
}  // namespace Game
