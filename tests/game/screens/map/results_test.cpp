/*
 * Checks the screens that follow an encounter: the completion menu with its stars and loot, the
 * result popups, and the popup of a player who asks to join. The completion menu draws on the
 * profile's last encounter, so goals and loot are written into that before the menu opens. While
 * its show runs, a blocker lies over the menu and a tap merely ends the show; after that a button
 * leads to the loot page, or straight out if there is no loot.
 */
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/screens/results/battle_join.h"
#include "game/screens/results/encounter_completion_menu.h"
#include "game/screens/results/result_popups.h"
#include "game/screens/results/ui_item_list.h"
#include "game/ui/navigation/screen_params.h"
#include "menu_fixture.h"
#include "sound_calls.h"

namespace Game {
namespace {

struct Results : MenuFixture {
  // Use the reference only until the next call, which puts another encounter in its place.
  EncounterInstance& Completed(const char* row) {
    Profile().Outing.LastEncounter = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(row));
    return *Profile().Outing.LastEncounter;
  }
  static EncounterCompletionMenu& OpenCompletion() {
    return Open<EncounterCompletionMenu>(UIManager::EncounterCompletionMenu);
  }
  // A star counts as landed once something has been put beneath its fill, so this can be watched
  // from frame to frame, whatever the fill amount is.
  static int Bursts(const EncounterCompletionMenu& menu) {
    return static_cast<int>(
        std::ranges::count_if(menu.Stars, [](const auto& star) { return !star.Fill->Object().Children().empty(); }));
  }
};

TEST_F(Results, EarnedStarsLandOneByOneAndAnEmptyHaulHasNoSecondScreen) {
  EncounterInstance& run = Completed("AlderGrove");
  run.EnnemyGoalCompletion = run.RarityLootGoalCompletion = true;
  const auto& menu = OpenCompletion();
  std::set<int> seen;
  // The limit of 600 frames makes a show that does not end fail the test instead of hanging it.
  // Collecting the counts frame by frame proves the order: had two stars landed together, 1 would
  // be missing from the set.
  for (int frame = 0; frame < 600 && menu.TapToSkipBlocker->IsActiveSelf(); ++frame) {
    Frames();
    seen.insert(Bursts(menu));
  }
  EXPECT_EQ(seen, (std::set{0, 1, 2}));
  // Stars fill by the number of goals met, while goals keep their places: two are met, so the
  // third star stays empty, yet the failed mark is on the second goal.
  EXPECT_EQ(menu.Stars[2].Fill->FillAmount(), 0);
  EXPECT_TRUE(menu.Stars[1].Goal->GoalFailedIcon->IsActiveSelf());

  Engine::FrameLoop::StepThrough(0.3);
  TapControl("Continue");
  Shown<EmptyHud>();
}

TEST_F(Results, WhatAPlaceDoesNotHaveEarnsNoStar) {
  EncounterInstance& run = Completed("OldKnotsHollow");
  run.HadHarvestables = run.HadRarityLoot = false;
  // Both goals are marked as met although the place had neither thing. They must not count, which
  // leaves the enemies' goal alone, shown by the middle star.
  run.HarvestableGoalCompletion = run.RarityLootGoalCompletion = true;
  const auto read = [&](bool isFelled) {
    run.EnnemyGoalCompletion = isFelled;
    auto& menu = OpenCompletion();
    menu.InputBlockerOnClick();
    Frames();
    EXPECT_TRUE(!menu.Stars[0].Whole->IsActive() && menu.Stars[1].Whole->IsActive());
    // The flag is compared as a number: 0 for an empty star, 1 for a full one.
    EXPECT_EQ(menu.Stars[1].Fill->FillAmount(), isFelled);
    EXPECT_FALSE(Reads("Rare chests"));
    const std::string title = menu.Title->Text();
    // The menu has to be left here, as the next call opens it anew.
    menu.OnActionButtonClick();
    Frames();
    return title;
  };
  EXPECT_EQ(read(false), "You are out again");
  EXPECT_EQ(read(true), "Encounter completed");
}

TEST_F(Results, ATapAtAnyMomentLeadsOnAndLeavesEverythingInPlace) {
  EncounterInstance& run = Completed("AlderGrove");
  run.LootedItems["Wood"] = 12;
  // An item that no table knows must be left out. The 12 wood make one entry and the broken stone
  // another, hence the 2 expected below.
  run.LootedItems["NoSuchThing"] = 1;
  run.BrokenItems = {CreateItem(MetaData().GetItemByID("Stone"))};
  // The moments run from the instant of opening to 6 seconds later, so the show is cut at
  // different stages, on both pages.
  for (const double seconds : {0.0, 0.45, 0.8, 1.3, 3.3, 6.0}) {
    auto& menu = OpenCompletion();
    const auto waitOrSkip = [&] {
      Engine::FrameLoop::StepThrough(seconds);
      // If the show has already ended by itself, there is no blocker left to tap.
      if (menu.TapToSkipBlocker->IsActiveSelf()) menu.InputBlockerOnClick();
      Engine::FrameLoop::StepThrough(0.3);
    };
    waitOrSkip();
    TapControl("Next");
    waitOrSkip();
    EXPECT_EQ(menu.LootedItems->ItemCount() + menu.BrokenItems->ItemCount(), 2);
    // These are the resting values of the animated parts. A show that was cut without being
    // brought to its end would leave them somewhere in between.
    EXPECT_EQ(menu.BrokenItems->RewardsGroup->Alpha, 1);
    EXPECT_EQ(menu.Stars[0].Goal->Group->Alpha, 0);
    EXPECT_EQ(menu.StarContainer->AnchoredPosition().y, 45);
    TapControl("Continue");
    Shown<EmptyHud>();
  }
}

TEST_F(Results, AnArrowLeadsToTheLootThatFindsNoRoom) {
  EncounterInstance& run = Completed("AlderGrove");
  // Eight kinds of loot are more than the page shows at once, so the second round must find an
  // arrow to press.
  for (const char* item : {"Wood", "Stone", "Fibre", "Hide", "Food", "Plank", "HealthPack_01", "Torch_01"}) {
    run.LootedItems[item] = 1;
  }
  auto& menu = OpenCompletion();
  for (const char* button : {"Next", "MoreButton"}) {
    menu.InputBlockerOnClick();
    Engine::FrameLoop::StepThrough(0.5);
    EXPECT_TRUE(TapControl(button)) << button;
  }
}

TEST_F(Results, AKeyLeadsOnAsATapDoes) {
  const auto press = [](Engine::KeyCode key) {
    // The key is released again, with a frame for either state, so that the next press counts as a
    // new one.
    for (const bool isDown : {true, false}) {
      Engine::InputFeed::SetKey(key, isDown);
      Frames();
    }
  };
  Completed("AlderGrove").LootedItems["Wood"] = 1;
  auto& menu = OpenCompletion();
  press(Engine::KeyCode::Space);
  EXPECT_FALSE(menu.Screen2->IsActive()) << "it has only ended the stars' flight";
  press(Engine::KeyCode::Return);
  EXPECT_TRUE(menu.Screen2->IsActive() && menu.TapToSkipBlocker->IsActive());
  // Two presses are needed: the blocker is back on the second page, so the first ends its show and
  // the second leaves.
  press(Engine::KeyCode::Escape);
  press(Engine::KeyCode::Escape);
  Shown<EmptyHud>();

  Menus().Push(UIManager::GenericPopup, GenericPopupData{.dialogText = "Read this", .buttonLabel = "OK"});
  Settle();
  press(Engine::KeyCode::Return);
  Shown<EmptyHud>();
}

TEST_F(Results, TheFirstLevelEarnsAllStarsAndNoEncounterNoScreen) {
  // Nothing has been completed yet, so asking for the menu must end on the bare HUD, hence the
  // unlike type and key.
  Open<EmptyHud>(UIManager::EncounterCompletionMenu);
  Completed("OnboardingStartLevel").HadRarityLoot = false;
  auto& menu = OpenCompletion();
  menu.InputBlockerOnClick();
  Frames();
  // No goal was set, yet even the third star is full; the level earns it without.
  EXPECT_EQ(menu.Stars[2].Fill->FillAmount(), 1);
  EXPECT_TRUE(Reads("Most enemies") && !Reads("Rare chests"));
}

TEST_F(Results, LeavingAliveClosesOnlyItsOwnPopup) {
  Open<BattleJoinPopup>(UIManager::BattleJoinPopup);
  Open<ResultScreenPopup>(UIManager::ResultScreenPopup, ResultPopupPushParam());
  EXPECT_TRUE(Reads("empty hands"));
  TapControl("ActionButton");
  // The join popup was opened first and lay beneath, so it must still be there.
  Shown<BattleJoinPopup>();
}

TEST_F(Results, SoundAsSadOrGladAsTheyAre) {
  global_->Add<SoundManager>();
  // The recorder has to exist before a popup opens, since the checks read the last lines it took
  // down.
  const SoundCalls calls;
  Open<ResultScreenPopup>(UIManager::ResultScreenPopup, ResultPopupPushParam{.IsDead = true});
  EXPECT_EQ(calls.lines.back(), "Play_ui_defeat_popup on Global");
  Menus().Pop();
  Settle();
  Open<BaseDefenceResultScreenPopup>(UIManager::BaseDefenceResultScreenPopup,
                                     BaseDefenseResultPopupPushParam{.BattleWon = true});
  EXPECT_EQ(std::vector(calls.lines.end() - 2, calls.lines.end()),
            (std::vector<std::string>{"Play_ui_victory_popup on Global", "Set_Parameters_Death on Global"}))
      << "the drums end with the battle";
}

TEST_F(Results, OnlyWhoHasTheQuestOfAPlaceIsSentToHisJournal) {
  Profile().Outing.SetCurrentEncounter(
      Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("LongNight")));
  const auto isSent = [] {
    Open<BaseDefenceResultScreenPopup>(UIManager::BaseDefenceResultScreenPopup,
                                       BaseDefenseResultPopupPushParam{.BattleWon = true});
    const bool reads = Reads("Claim your reward in the journal.");
    Menus().Pop();
    Settle();
    return reads;
  };
  EXPECT_FALSE(isSent());
  // The quest is tied to the place by hand, then moved through its states: without a quest there
  // is no hint, in progress there is, completed there is none again.
  QuestInstance& quest = *Profile().Quests.CreateGrimoire(*MetaData().Quests.GetQuestData("Weekly_LongNight"));
  quest.EncounterID = "LongNight";
  quest.State = EQuestState::InProgress;
  EXPECT_TRUE(isSent());
  quest.State = EQuestState::Completed;
  EXPECT_FALSE(isSent()) << "he has taken his own, and helps a friend";
}

TEST_F(Results, WhoAsksToJoinShowsHisFace) {
  auto& popup =
      Open<BattleJoinPopup>(UIManager::BattleJoinPopup,
                            BattleJoinPushParam{.Callback = {}, .Player = MetaData().WorldMap.GetFakePlayer("1")});
  Frames(2);
  EXPECT_TRUE(popup.avatar->OverrideSprite);
}

TEST_F(Results, ARequestToJoinGetsItsAnswer) {
  std::vector<bool> answers;
  for (const char* button : {"AcceptButton", "DeclineButton"}) {
    Open<BattleJoinPopup>(UIManager::BattleJoinPopup,
                          BattleJoinPushParam{.Callback = [&](bool accepts) { answers.push_back(accepts); }});
    TapControl(button);
    Shown<EmptyHud>();
  }
  // A refusal is reported as false, not by silence.
  EXPECT_EQ(answers, (std::vector{true, false}));
}

}  // namespace
}  // namespace Game
