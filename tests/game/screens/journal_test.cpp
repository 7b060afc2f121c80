/*
 * Runs the quest journal on the live menu stack and checks what a player would find there: tabs,
 * cards, claims, tracking and the ways that lead to an objective. Quests are written as small
 * graphs, defined first and then started; a claimable one also needs a click on "Done" before it
 * has anything to claim. The profile, the quests and the menu stack are shared through static
 * accessors, so a flag such as IsInHomebase stays changed for the rest of a test. Frames or a
 * longer step must pass before an open journal shows what was changed behind it.
 */
#include "engine/base/random.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/screens/journal/objective_info_container.h"
#include "game/screens/journal/quest_list_item.h"
#include "game/screens/shop/confirm_purchase_popup.h"
#include "game/tutorial/dialog_menu.h"
#include "game/ui/items/slots.h"
#include "game/ui/navigation/quest_redirection.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/rewards/reward_popup.h"
#include "quest_fixture.h"

namespace Game {
namespace {

class TheJournal : public QuestFixture {
 protected:
  using enum TabsType;
  static constexpr const char* claimNode =
      R"({"action": "QuestObjectiveClaimReward", "UID": "claim", "HighlightUpgradeButton": true})";

  // Rewards are claimed and offerings handed over only at home, so a test starts there and clears
  // the flag itself when it wants the player away.
  TheJournal() { Profile().Map.IsInHomebase = true; }

  // Two nodes in a row: the graph stops at the wait until Click("Done"), then reaches the claim.
  // Before that click the quest is merely in progress. The cells carry the quest's own columns,
  // such as its reward or priority.
  void DefineClaimable(const std::string& name, std::string_view cells) {
    Define(name, WaitFor("Done") + ", " + claimNode, cells);
  }
  static JournalMenu& OpenJournal(MenuArgument param = {}) { return Open<JournalMenu>(UIManager::JournalMenu, param); }
  // Gives the quests of a tab in the journal's own order, so that a comparison checks the sorting
  // as well. The first five characters are the "Test_" prefix: "Test_Major" and "Test_Minor" give
  // "Major Minor". An empty tab gives an empty string.
  static std::string Listed(const JournalMenu& journal, TabsType tab) {
    std::vector<std::string> names;
    for (const Quest& quest : journal.QuestsOf(tab)) names.push_back(quest->QuestID.substr(5));
    return Engine::Join(names, " ");
  }
  // The index is a place in the list's data, not a number given at definition: a quest of priority
  // 9 takes card 0 and pushes one without a priority to card 1.
  static QuestListItem& Card(const JournalMenu& journal, int index) {
    return *Engine::Ref(journal.QuestList->GetItemByDataIndex(index))->Get<QuestListItem>();
  }
  // Taps through the reward popups until only the bottom menu is left. A tap may come before the
  // button is there, so its result is ignored and the next half second tries again. Forty tries
  // make at most 20 seconds of game time; this limit also ends the loop when the journal comes
  // back and keeps the count above one. The graphs run last, so that a quest whose claim is over
  // can complete before the test asks.
  static void TakeQuestRewards() {
    for (int tries = 0; tries < 40 && Menus().Count() > 1; ++tries) {
      Engine::FrameLoop::StepThrough(0.5);
      TapControl("ConfirmButton");
    }
    RunGraphs();
  }
  // Adds a step to a running quest without a graph node for it. The record comes by value, so
  // setting the amount leaves the caller's copy alone. The objective joins the quest before it is
  // started.
  template <class Objective = ObjectiveInstance>
  static void AddStep(const Quest& quest, ObjectiveInstanceData record, int amount) {
    record.AmountRequired = amount;
    const auto objective = std::make_shared<Objective>(record);
    quest->AddObjective(objective);
    objective->StartObjective(0);
  }
};

TEST_F(TheJournal, SortsQuestsIntoTabsAndOpensOnTheOneThatMatters) {
  Define("Minor", WaitFor("Never"), R"({"Priority": 1, "AutoTracked": true})");
  Define("Major", WaitFor("Never"), R"({"Priority": 9})");
  Define("Hidden", WaitFor("Never"));
  DefineClaimable("Chore", R"({"RewardOnComplete": "FirstStepsReward"})");
  StartQuests();
  Click("Done");
  Named("Hidden")->SetIsVisible(false);
  Named("Chore")->Category = EQuestCategory::Repeatable;
  Named("Chore")->SubCategory = EQuestSubCategory::Weekly;

  JournalMenu& journal = OpenJournal();
  EXPECT_EQ(Listed(journal, JournalStoryQuest), "Major Minor");
  // Tracked because of its AutoTracked cell, although Major stands above it.
  EXPECT_TRUE(Named("Minor")->IsTracked());
  EXPECT_EQ(Listed(journal, JournalDailyQuest), "") << "without headquarters";

  // The journal stays open meanwhile: both the new building and the quest that is visible again
  // must reach it within a few frames. The story tab then holds Major, Minor and Hidden, which
  // makes three.
  Place("Headquarters_1");
  Named("Hidden")->SetIsVisible(true);
  Frames();
  EXPECT_EQ(journal.QuestList->TotalCount(), 3);
  // A weekly quest is listed under the daily tab too, and its waiting claim makes the count of 1
  // on that tab.
  EXPECT_EQ(Listed(journal, JournalDailyQuest), "Chore");
  EXPECT_EQ(journal.MenuTabs->getTabByType(JournalDailyQuest)->NotificationCount->Amount(), 1);

  // What follows "JournalMenu_" is a quest ID, and the journal opens on the tab of that quest. An
  // ID that belongs to no quest falls back to the story tab.
  for (const auto& [quest, tab] : {std::pair("Test_Chore", JournalDailyQuest), {"Unknown", JournalStoryQuest}}) {
    RedirectionManager::Goto(std::string("JournalMenu_") + quest);
    EXPECT_EQ(Shown<JournalMenu>().MenuTabs->SelectedTab()->Type, tab) << quest;
  }
}

TEST_F(TheJournal, ScrollsToTheCardThatIsAskedFor) {
  for (int number = 0; number < 12; ++number) {
    // Priorities fall from 20 to 9, so quest 0 comes first and a quest's number is also its card's
    // index. The doubled braces are literal ones for Format.
    Define(Engine::ToText(number), WaitFor("Never"), Engine::Format(R"({{"Priority": {0}}})", 20 - number));
  }
  StartQuests();
  // One from the middle, then the last and the first, so that both ends of the list are asked for.
  for (const int number : {7, 11, 0}) {
    const JournalMenu& journal = OpenJournal(JournalMenuPushParam{{}, "Test_" + Engine::ToText(number)});
    const float x = Card(journal, number).titleTxt->Object().Transform.Position().x;
    EXPECT_TRUE(x > 150 && x < 1130) << number << " at " << x;
  }
}

TEST_F(TheJournal, AClaimIsMarkedPaidOnceAndEndsItsQuestWhenTheRewardsAreTaken) {
  Define("Other", WaitFor("Never"), R"({"Priority": 9})");
  DefineClaimable("Quest", R"({"RewardOnComplete": "FirstStepsReward", "AutoTracked": true})");
  StartQuests();
  Click("Done");
  JournalMenu& journal = OpenJournal();
  // Other has priority 9 and takes card 0, which leaves card 1 to the claimable quest. The
  // tutorial must therefore pass over the first card, whose claim button is disabled, to find its
  // target.
  QuestListItem& card = Card(journal, 1);
  EXPECT_EQ(Tutorial().FindTarget("journalmenu_claimbutton"), &card.ClaimReward_btn->Object());
  EXPECT_FALSE(Card(journal, 0).ClaimReward_btn->IsEnable());

  // Two clicks with no frame between them stand for a hasty double tap. The second must not bring
  // up another popup: the count of 2 is the bottom menu and one popup.
  card.claimReward_OnClick();
  card.claimReward_OnClick();
  Shown<ConfirmPurchasePopup>();
  EXPECT_EQ(Menus().Count(), 2u) << "the journal has gone";
  // The popup alone doesn't end the quest; that waits until the rewards have been taken.
  EXPECT_FALSE(Named("Quest")->IsCompleted());
  TakeQuestRewards();
  EXPECT_TRUE(Quests().IsQuestCompleted("Test_Quest"));
}

TEST_F(TheJournal, IsOpenAgainWhileAnotherRewardWaits) {
  for (const char* name : {"First", "Second"}) DefineClaimable(name, R"({"RewardOnComplete": "FirstStepsReward"})");
  StartQuests();
  Click("Done");
  Card(OpenJournal(), 0).claimReward_OnClick();
  Shown<ConfirmPurchasePopup>();
  TakeQuestRewards();
  EXPECT_TRUE(Menus().IsTopKey(UIManager::JournalMenu));
  // One of the two is completed and the other isn't. Which one had card 0 is left open, since both
  // have the same priority.
  EXPECT_NE(Named("First")->IsCompleted(), Named("Second")->IsCompleted());
}

TEST_F(TheJournal, ClaimsAllAtOnceButWhatSomebodyHasAWordAbout) {
  for (const char* name : {"First", "Second"}) DefineClaimable(name, R"({"RewardOnComplete": "DailyReward"})");
  DefineClaimable("Told", R"({"RewardOnComplete": "DailyReward", "DialogDisplayedToClaim": "Dialog_Hearth"})");
  StartQuests();
  Click("Done");
  OpenJournal();
  ASSERT_TRUE(TapControl("ClaimAllButton"));
  Engine::FrameLoop::StepThrough(5);

  std::vector<std::string> stacks;
  // Two quests pay the same reward, so anything not added together would appear in two slots. The
  // set drops repeated IDs: Wood, Hide, Wood would be 3 stacks but only 2 in the set. Items that
  // don't stack may rightly appear twice and are left out. Asking for more than two stacks keeps
  // the comparison from passing on an empty popup.
  for (const DisplaySlot* slot : Shown<RewardPopup>().Object().GetAllBelow<DisplaySlot>()) {
    if (slot->Item->ItemInstance()->IsStackable()) stacks.push_back(slot->Item->ID);
  }
  EXPECT_GT(stacks.size(), 2u);
  EXPECT_EQ(std::set(stacks.begin(), stacks.end()).size(), stacks.size()) << "also of what was in a box";
  TakeQuestRewards();
  EXPECT_TRUE(Quests().IsQuestCompleted("Test_First") && Quests().IsQuestCompleted("Test_Second"));
  // The quest with a dialogue is left for the player to claim by himself, so that its words aren't
  // skipped.
  EXPECT_TRUE(Named("Told")->IsReadyToClaim());
}

TEST_F(TheJournal, ADialogueComesBeforeItsClaim) {
  DefineClaimable("Quest", R"({"RewardOnComplete": "FirstStepsReward", "DialogDisplayedToClaim": "Dialog_Hearth"})");
  StartQuests();
  Click("Done");
  OpenJournal();
  ASSERT_TRUE(TapControl("ClaimButton"));
  Shown<DialogMenu>();
  // The tap has only opened the dialogue. The claim goes on once that menu is popped, and then
  // leads to the reward popup without another tap.
  EXPECT_TRUE(Named("Quest")->IsReadyToClaim());
  Menus().Pop();
  Frames(5);
  Shown<ConfirmPurchasePopup>();
  EXPECT_EQ(Menus().Count(), 2u);
}

TEST_F(TheJournal, OnTheMapTheWayToAnObjectiveLeadsHomeFirstIfItMust) {
  Define("Axe", R"({"action": "QuestObjectiveCraftItem", "UID": "craft", "ItemSubCategoryID": "Axe"})");
  Define("Well", R"({"action": "QuestObjectiveConstructBuilding", "UID": "build", "BuildingSubCategoryID": "Well"})");
  StartQuests();
  Profile().Map.IsInHomebase = false;
  int homecomings = 0;
  GlobalEventManager::Events().SwitchToHomebase.Subscribe(hub, [&] { ++homecomings; });

  // Crafting has a menu that opens on the map as well, so nobody is sent home for the axe.
  GoToObjectiveOf(Named("Axe"));
  Frames();
  EXPECT_EQ(Menus().TopKey(), UIManager::CraftingMenu);
  EXPECT_EQ(homecomings, 0);

  GoToObjectiveOf(Named("Well"));
  Frames();
  // Nothing can be built here: the crafting menu closes, the switch to the homebase is called for
  // once, and the building menu's address is kept pending instead of being opened now.
  EXPECT_EQ(Menus().Count(), 1);
  EXPECT_EQ(homecomings, 1);
  EXPECT_EQ(RedirectionManager::Pending().MetaHudIdleRedirectionString, "BuildingMenu_Well") << "for his arrival";
}

TEST_F(TheJournal, AwayFromHomeNothingIsClaimed) {
  DefineClaimable("Quest", R"({"RewardOnComplete": "FirstStepsReward"})");
  StartQuests();
  Click("Done");
  Profile().Map.IsInHomebase = false;
  OpenJournal();
  EXPECT_TRUE(Reads(LocalizationManager::Localize("UI_Txt_GoBackToClaim")));
  // TapControl answers false when there is nothing it can press, so this passes whether the button
  // is disabled or not shown.
  EXPECT_FALSE(TapControl("ClaimButton"));
  Profile().Map.IsInHomebase = true;  // he was on his way
  // The flag is set before the event is raised, so that whoever hears it already finds the player
  // at home. The open journal then has a second to change its text and its button.
  Event::HomeWorldEventDispatcher::RaiseEnterHomebase();
  Engine::FrameLoop::StepThrough(1);
  EXPECT_FALSE(Reads(LocalizationManager::Localize("UI_Txt_GoBackToClaim")));
  EXPECT_TRUE(TapControl("ClaimButton"));
}

TEST_F(TheJournal, TheKeyThatOpensAScreenClosesItToo) {
  using enum Engine::KeyCode;
  for (const auto& [screen, key] : {std::pair(UIManager::JournalMenu, J), {UIManager::BackpackMenu, B}}) {
    Menus().Push(screen);
    Settle();
    EXPECT_EQ(Menus().TopKey(), screen);
    // Press and release each get their own frames; sent together, a key that went down and up
    // between two frames could go unseen.
    for (const bool isDown : {true, false}) {
      Engine::InputFeed::SetKey(key, isDown);
      Frames();
    }
    Shown<EmptyHud>();
  }
}

TEST_F(TheJournal, TrackingClosesItAndUntrackingDoesNot) {
  const Quest quest = Begin(WaitFor("Never"));
  OpenJournal();
  // One button does both: the first tap tracks the quest and leaves the journal, the second stops
  // the tracking and stays.
  ASSERT_TRUE(TapControl("TrackQuestButton"));
  Shown<EmptyHud>();
  EXPECT_TRUE(quest->IsTracked());
  OpenJournal();
  ASSERT_TRUE(TapControl("TrackQuestButton"));
  Shown<JournalMenu>();
  EXPECT_FALSE(quest->IsTracked());
}

// Else the marker would lead him away again as soon as he is there.
TEST_F(TheJournal, WhoGoesToAnObjectiveTracksItsQuest) {
  const Quest quest = Begin(WaitFor("Never"));
  GoToObjectiveOf(quest);
  EXPECT_TRUE(quest->IsTracked());
}

TEST_F(TheJournal, ListsTheQuestsOfANewDayThatBeginsWhileItIsOpen) {
  Engine::Random::Shared() = Engine::Random(1);  // which doesn't choose the same three again
  Place("Headquarters_1");
  for (const char* name : {"A", "B", "C", "D", "E", "F"}) {
    // Without AutoStart these six wait to be drawn for the day, and three of them are.
    Define(name, WaitFor("Never"), R"({"AutoStart": false, "Category": "Repeatable", "SubCategory": "Daily"})");
  }
  Engine::Random::Shared() = Engine::Random(1);  // by chance, the second day could draw the same
  StartQuests();
  JournalMenu& journal = OpenJournal();
  journal.MenuTabs->SelectTab(JournalDailyQuest);
  const std::string yesterday = Listed(journal, JournalDailyQuest);
  PassSeconds(24 * 3600);
  // A whole day has gone by on the clock, but the open journal still needs some seconds of frames
  // to notice it and fill its list anew.
  Engine::FrameLoop::StepThrough(5.5);
  EXPECT_NE(Listed(journal, JournalDailyQuest), yesterday);
  ASSERT_EQ(journal.QuestList->TotalCount(), 3);
  // A card that still held one of yesterday's quests would fail here, even though the list has the
  // right length.
  for (int index = 0; index < 3; ++index) EXPECT_TRUE(Card(journal, index).QuestInstance()->IsInProgress());
}

TEST_F(TheJournal, AReusedCardForgetsItsBox) {
  Define("Box", WaitFor("Never"), R"({"RewardOnComplete": "HuntersChest", "Priority": 9})");
  Define("Nothing", WaitFor("Never"));
  StartQuests();
  // This reference is kept while the quest under it changes. Hiding Box moves Nothing up to index
  // 0, and the same card object must then show it, with the row of reward slots that the chest had
  // hidden.
  QuestListItem& card = Card(OpenJournal(), 0);
  EXPECT_FALSE(card.RewardItemsContainer->IsActiveSelf());
  Named("Box")->SetIsVisible(false);
  Frames();
  EXPECT_EQ(card.QuestInstance(), Named("Nothing"));
  EXPECT_TRUE(card.RewardItemsContainer->IsActiveSelf());
  EXPECT_EQ(card.RewardSlots.Row->Children().size(), 3u);
}

TEST_F(TheJournal, AnOfferingIsHandedOverOnceThePlayerHasEnough) {
  // The graph's own step is invisible, so the offering added below is the one the journal shows.
  const Quest quest = Begin(WaitFor("Never", R"("IsVisible": false)"));
  ObjectiveInstanceData record;
  record.ObjectiveKeyWordID = {"Wood"};
  record.IsVisible = true;
  AddStep<ObjectiveOfferingInstance>(quest, record, 5);
  Give(backpack, "Wood", 3);
  OpenJournal();
  // The spaces around the slash are non-breaking ones; ordinary spaces would not match.
  EXPECT_TRUE(Reads("(3\u00A0/\u00A05)"));
  EXPECT_FALSE(TapControl("OfferingButton"));
  // Now he has 3 + 4 = 7 of the 5 that are asked for, so only his being away can still hold the
  // offering back. Once it is handed over, 7 - 5 = 2 are left.
  Give(backpack, "Wood", 4);
  Profile().Map.IsInHomebase = false;
  OpenJournal();
  EXPECT_FALSE(TapControl("OfferingButton"));
  EXPECT_TRUE(Reads(LocalizationManager::Localize("UI_Txt_GoBackToHandOver")));
  Profile().Map.IsInHomebase = true;
  OpenJournal();
  ASSERT_TRUE(TapControl("OfferingButton"));
  EXPECT_EQ(Owned("Wood"), 2);
}

TEST_F(TheJournal, AFullPageJoinsStepsThatReadAlikeAndPutsTheLatestOnTop) {
  const Quest quest = Begin(WaitFor("Never", R"("IsVisible": false)"));
  int amount = 1;
  // The amounts run from 2 to 7: A2, A3, an invisible 4, A5, B6, A7. The invisible step doesn't
  // part its neighbours, so A2, A3 and A5 become one row with the latest amount, 5. B6 does part
  // them from A7, which keeps a row of its own. Newest first, that reads A7, B6, A5.
  for (const std::string description : {"A", "A", "", "A", "B", "A"}) {
    ObjectiveInstanceData record;
    record.DescriptionID = description;
    record.IsVisible = !description.empty();
    AddStep(quest, record, ++amount);
  }
  JournalMenu& journal = OpenJournal();
  const auto from = Engine::Catalogue::Find<Engine::Template>("UI/ObjectiveInfo");
  auto& page = *Engine::Instantiate(*from, &journal.Object()).Get<ObjectiveInfoContainer>();
  page.Setup(quest, &journal);
  std::vector<std::string> rows;
  for (const auto* row : page.ObjectivesList->GetAllBelow<JournalQuestObjectiveListItem>()) {
    rows.push_back(row->firstObjectiveTxt->Text() + row->objectiveProgressTxt->Text());
  }
  EXPECT_EQ(Engine::Join(rows, ", "), "A0 / 7, B0 / 6, A0 / 5");
  // The full page has a row of six reward slots where a card in the list has three.
  EXPECT_EQ(page.RewardSlots.Row->Children().size(), 6u);
}

}  // namespace
}  // namespace Game
