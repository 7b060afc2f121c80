/*
 * Runs small quest graphs written as JSON and checks how their objectives and actions answer to
 * menus, chapters, taps, arrows and banners. A test begins a graph, changes something through the
 * menus, a tap or an event, and then reads the state of the quest or what is shown. Where a change
 * isn't taken up at once, Settle and RunGraphs come between it and the check.
 */
#include "engine/graph/graph_owner.h"
#include "game/core/owned_things.h"
#include "game/tutorial/arrow_guidance.h"
#include "game/tutorial/quest_notices.h"
#include "game/ui/popups/chapter_popup.h"
#include "quest_fixture.h"

namespace Game {
namespace {

using MenuObjectives = QuestFixture;

// Opening AboutPopup completes "find", and "again" follows at once. The chapter then waits until
// that popup is gone, and the quest ends only with the event that the chapter was closed.
TEST_F(MenuObjectives, WaitForAMenuOpenOneAndShowAChapter) {
  const Quest quest = Begin(R"(
      {"action": "QuestObjectiveHighlightUI", "UID": "find", "RequirementMenuOpen": "AboutPopup"},
      {"action": "QuestObjectiveRedirectionMenu", "UID": "again", "Redirection": "AboutPopup"},
      {"action": "QuestObjectiveOpenChapter", "UID": "chapter", "TitleID": "Quest_FTUE_01_Title"})");
  EXPECT_EQ(quest->Objective()->ObjectiveID, "find");
  Menus().Push(UIManager::AboutPopup);
  Settle();
  RunGraphs();
  EXPECT_TRUE(quest->GetObjective("again")->IsCompleted()) << "its menu was on top already";
  EXPECT_FALSE(Menus().GetMenu<ChapterPopup>()) << "It would go with the menu below, unread.";
  Menus().Pop();
  Settle();
  Shown<ChapterPopup>();
  EXPECT_TRUE(quest->IsInProgress());
  Event::MenuEventDispatcher::RaiseChapterClosed();
  RunGraphs();
  EXPECT_TRUE(quest->IsCompleted());
}

// Being shown doesn't complete the objective, so the chapter must come up again after the scene is
// left. Only its close button ends it.
TEST_F(MenuObjectives, AChapterIsShownAgainAfterAChangeOfSceneUntilItIsClosed) {
  const Quest quest =
      Begin(R"({"action": "QuestObjectiveOpenChapter", "UID": "chapter", "TitleID": "Quest_FTUE_01_Title"})");
  Shown<ChapterPopup>();
  LeaveScene();
  Shown<ChapterPopup>().closeBtn_OnClick();
  Settle();
  RunGraphs();
  EXPECT_TRUE(quest->IsCompleted());
  EXPECT_FALSE(Menus().GetMenu<ChapterPopup>());
}

// A tap on Build under "garden" is ignored. "BUILD" and "well" also show that neither name depends
// on upper or lower case.
TEST_F(MenuObjectives, ATapCountsOnlyInItsCategory) {
  const Quest quest = Begin(WaitFor("Build", R"("CategoryRestriction": "Well")"));
  Click("Build", "garden");
  EXPECT_TRUE(quest->IsInProgress());
  Click("BUILD", "well");
  EXPECT_TRUE(quest->IsCompleted());
}

TEST_F(MenuObjectives, AnArrowLiesLevelTowardsItsTargetAndGoesWithIt) {
  Engine::GameObject& stage = Engine::Scenes::Active().Add("Stage");
  stage.AddChild("Player");
  Engine::GameObject& tree = stage.AddChild("Tree");
  // The tree is 5 to the side and 3 up. An arrow aimed straight at it would have an x of about
  // 0.86 (5 / √34), so the 1 expected below proves that the height is left out.
  tree.Transform.SetPosition({5, 3, 0});
  stage.Add<Engine::GraphOwner>().Start(Engine::BehaviourGraph(R"({"tree": {"action": "Play3DDotscs", "UID": "lead",
      "showArrow": true, "target": {"child": "Tree"}, "player": {"child": "Player"}}})"));
  RunGraphs();
  const Engine::Ref arrow = stage.GetBelow<ArrowGuidance>();
  ASSERT_TRUE(arrow && Tutorial().Marker());
  EXPECT_NEAR((arrow->Object().Transform.Rotation() * Engine::Vector3(0, 0, 1)).x, 1, 1e-4);
  Engine::Destroy(tree);
  RunGraphs();
  EXPECT_FALSE(arrow);
}

using QuestBanners = QuestFixture;

TEST_F(QuestBanners, OneBehindTheLastObjectiveShowsOnceThoughTheGraphBeginsAnew) {
  struct BannerCounter final : Engine::Component, IQuestNotices {
    // Adds 1 for a completed quest and 0 for others, so notices of a begun quest don't disturb the
    // count.
    void ShowQuestNotification(Quest, bool completed) override { Shown += completed; }
    int Shown = 0;
  };
  const auto& hud = Menus().Object().AddChild("HUD").Add<BannerCounter>();
  // Once "Last" is completed the condition holds, and a graph that begins anew goes past the whole
  // sequence, banner included. The banner must still have been shown once, neither lost nor
  // repeated. "Claim" keeps the quest going meanwhile.
  Begin(R"({"selector": [{"condition": "IsObjectiveCompleted", "questID": "Test_Quest", "uniqueTaskID": "Last"},
                         {"sequence": [)" +
        WaitFor("Last") + R"(,
             {"action": "ShowQuestNotification", "UID": "announce", "QuestID": "Test_Quest", "Completed": true}]}]},)" +
        WaitFor("Claim"));
  PauseAndResume();
  EXPECT_EQ(hud.Shown, 0);
  Click("Last");
  PauseAndResume();
  EXPECT_EQ(hud.Shown, 1);
  Click("Claim");
  EXPECT_TRUE(Named("Quest")->IsCompleted());
}

}  // namespace
}  // namespace Game
