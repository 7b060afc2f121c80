/*
 * Runs behaviour graphs written as JSON and checks the conditions and actions on menus and screen
 * fades that they name. A graph stays in its waiting state until its condition holds, so each test
 * first lets frames pass, then supplies what is missing and looks at the result.
 */
#include "engine/graph/behaviour_graph.h"
#include "engine/graph/blackboard.h"
#include "engine/graph/graph_owner.h"
#include "game/loading/scene_parts.h"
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
  // Only the HUD: the hub isn't loaded yet, so the graph must still be waiting.
  EXPECT_EQ(Menus().Count(), 1);

  hub.IsLoaded = true;
  Frames(10);
  // Three ids were given, but "None" adds no reward and no line to the subtitle.
  EXPECT_EQ(Shown<RewardPopup>().RewardsList->ChildCount(), 2);
  EXPECT_EQ(Shown<RewardPopup>().SubTitle->Text(),
            "The shop. For those who have gems, or patience.\nFriends in need. Call others to your fights.");
  // The HUD counts as open although the reward popup covers it.
  EXPECT_TRUE(owner.Blackboard().Get<bool>("Open"));
}

// Writes each fade down with its duration, so order and repetition show in one string.
struct FadingLevel final : Engine::Component, ILevelController {
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions) override { co_return; }
  void PlayScreenFadeIn(float duration) override { Fades += Engine::Format("in {0};", duration); }
  void PlayScreenFadeOut(float duration) override { Fades += Engine::Format("out {0};", duration); }
  std::string Fades;
};

TEST_F(MenuTasks, AGraphFadesTheScreenOnceThereIsALevel) {
  const Engine::BehaviourGraph graph(R"({"states": {
      "Wait": {"next": [{"if": {"condition": "IsFadePossible"}, "to": "Darken"}]},
      "Darken": {"do": {"action": "FadeScreen", "UID": "in", "gameManager": {"variable": "Level"}}, "next": "Clear"},
      "Clear": {"do": {"action": "FadeScreen", "UID": "out", "gameManager": {"variable": "Level"}, "fadeType": "fadeOut",
                       "timeFade": 2}}
  }})");
  auto& owner = Engine::Scenes::Active().Add("Quest").Add<Engine::GraphOwner>();
  owner.Start(graph);
  Frames(5);
  auto& level = Engine::Scenes::Active().Add("Level").Add<FadingLevel>();
  // Set before the next frame runs, so that the graph finds the level in its variable as soon as
  // it leaves the waiting state.
  owner.Blackboard().Set("Level", Engine::Ref(level));
  Frames(5);
  // "Darken" names neither type nor time and gets a fade in of 0.5; "Clear" sets both. A state
  // that ran its action twice would leave a longer string.
  EXPECT_EQ(level.Fades, "in 0.5;out 2;");
}

}  // namespace
}  // namespace Game
