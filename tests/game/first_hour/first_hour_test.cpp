/*
 * Follows the marker through the opening quests in the order listed, then ends the game, starts it
 * again against the same server and compares what the player owns and has completed with what he
 * had before.
 */
#include "game/first_hour/led_player.h"
#include "game/profile/buildings/homebase_item_instance.h"

namespace Game {
namespace {

class FirstHour : public LedPlayer {
 protected:
  // Item amounts come first, then the buildings in the profile's order, so a building that comes
  // back in another place of the list counts as a difference too.
  static std::string Belongings() {
    std::string all = Profile().PlayerName();
    for (const char* id : {"Wood", "Stone", "Fibre", "Hide", "Water", "Food", "Axe_01", "Pickaxe_01"}) {
      all += Engine::Format(", {0} {1}", Profile().GetQuantityByItemID(id), id);
    }
    for (const auto& building : Profile().Buildings) all += ", " + building->ID();
    return all;
  }
};

// Not yet the same in every run, so it is played on request: GTEST_ALSO_RUN_DISABLED_TESTS=1 ./test 'FirstHour*'
TEST_F(FirstHour, DISABLED_TheMarkerLeadsFromTheTitleToTheFarmAndHomeWhereAllIsFoundAgain) {
  LaunchToTitle();
  Play("tap TapToStart");
  const char* quests[] = {"FTUE_01",
                          "FTUE_02",
                          "Onboarding01_Main",
                          "Onboarding01_BuildWorkbench",
                          "Onboarding01_CraftAxe",
                          "Onboarding01_GatherWood",
                          "Onboarding01_NavigateWorldMap",
                          "Onboarding01_FirstFight",
                          "Onboarding01_ComeHome"};
  for (const char* quest : quests) FollowUntilCompleted(quest);
  // Read before the restart, so that the later check compares the first run's state with what the
  // second run has loaded.
  const std::string belongings = Belongings();

  EndAndStartAgain();
  EXPECT_TRUE(SceneChanger().IsHomebaseLoaded());
  EXPECT_EQ(Belongings(), belongings);
  for (const char* quest : quests) EXPECT_TRUE(Quests().GetQuest(quest)->IsCompleted()) << quest;
}

}  // namespace
}  // namespace Game
