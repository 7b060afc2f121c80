#include "engine/graph/behaviour_graph.h"
#include "engine/graph/blackboard.h"
#include "engine/graph/graph_owner.h"
#include "game/ui/rewards/reward_popup.h"
#include "game/ui/rewards/rewards_list.h"
#include "menu_fixture.h"

namespace Game {
namespace {

using MenuTasks = MenuFixture;

TEST_F(MenuTasks, AGraphWaitsForTheHubShowsFeaturesAndFindsTheirPopup) {
  const Engine::BehaviourGraph graph(R"({"states": {
      "Wait": {"next": [{"if": {"condition": "IsUIReady"}, "to": "Show"}]},
      "Show": {"do": {"action": "ShowNewUnlock", "UID": "show", "newFeatureIds": ["FeatureShop", "None", "FeatureCoOp"]},
               "next": [{"if": {"condition": "IsMenuStackEmpty", "TopMenu": "RewardPopup"}, "to": "Look"}]},
      "Look": {"do": {"action": "IsMenuOpen", "UID": "look", "MenuParam": "EmptyHud", "isMenuOPen": {"variable": "Open"}}}
  }})");
  auto& owner = Engine::Scenes::Active().Add("Quest").Add<Engine::GraphOwner>();
  owner.Start(graph);
  Frames(5);
  EXPECT_EQ(Menus().Count(), 1);

  hub.IsLoaded = true;
  Frames(10);
  EXPECT_EQ(Shown<RewardPopup>().RewardsList->ChildCount(), 2);
  EXPECT_TRUE(owner.Blackboard().Get<bool>("Open"));
}

}  // namespace
}  // namespace Game
