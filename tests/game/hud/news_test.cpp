/*
 * Checks what the action HUD tells the player: health, goals, levels, quests, loot, bosses, raids
 * and the result after death. The tests raise the game's own events or change the profile, let
 * frames or seconds pass, and read labels, images and the menu stack. Whatever the HUD must find
 * at its start, such as an encounter, a boss or a battle, is put in place before the hub loads.
 * Waiting times are part of the checks, since banners queue and the result comes with a delay.
 */
#include "engine/base/find.h"
#include "game/characters/bosses/boss_component.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/hud/action/ui_loot.h"
#include "game/hud/encounter/action_notifications.h"
#include "game/hud/encounter/base_defence_ui_container.h"
#include "game/hud/encounter/boss_ui_container.h"
#include "game/hud/encounter/hud_star_container.h"
#include "game/hud/minimap/mini_map.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player/player_instance.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/stand_in_screens.h"
#include "hud_fixture.h"
#include "sound_calls.h"

namespace Game {
namespace {

class HudNews : public HudFixture {
 protected:
  static std::string Said(std::string_view key) { return LocalizationManager::Localize(key); }

  // It is in progress, and wants three of something.
  static Quest StartSomeQuest() {
    // Takes the first quest in the tables that has a title in the current language, so the banners
    // have words to show.
    const auto quest = QuestInstance::Create(
        *FindRow(MetaData().Quests.questData, [](const QuestData& row) { return !row.TitleLocalized().empty(); }));
    quest->State = EQuestState::InProgress;
    ObjectiveInstanceData gathering;
    gathering.ObjectiveID = gathering.DescriptionID = "Gather";
    gathering.QuestID = quest->QuestID;
    gathering.AmountRequired = 3;
    quest->AddObjective(std::make_shared<ObjectiveInstance>(gathering));
    // The objective is added and started before the event goes out, so listeners meet a quest that
    // already has a running step.
    quest->Objectives().front()->StartObjective(0);
    Event::QuestEventDispatcher::RaiseQuestStarted(quest);
    return quest;
  }
};

TEST_F(HudNews, TheHealthBarWidensItsPiecesAndPreviewsGear) {
  Begin();
  HealthBarPlayer& bar = *PlayerVitals().healthBar;
  Profile().Outing.SetPlayerMaxHealthWithPerks(100);
  Profile().Outing.PlayerHealthPercent = 0.5f;
  // The preview adds 20 to the maximum of 100 and keeps the share of health: half of 120 gives
  // "60/120". The perks image fills what lies beyond the 100, 1 - 100/120, about a sixth.
  PlayerVitals().UpdateHealthbar(/*maxChanged=*/false, /*showPreview=*/true, 20);
  EXPECT_EQ(bar.HealthCountTxt->Text(), "60/120");
  EXPECT_FLOAT_EQ(bar.PerksFillImage->FillAmount(), 1 - 100.f / 120);

  // The order of these cases matters, as one bar goes through them all: 100 gives five separators
  // at first, but two once the bar has been at 300.
  for (const auto [health, separators] : {std::pair(100.f, 5), {300, 7}, {100, 2}}) {
    bar.UpdateBarContainer(health);
    EXPECT_EQ(std::ssize(bar.BarContainer->Children()), separators);
  }
}

TEST_F(HudNews, GoalsAndLevelsAreAnnouncedInTurnAndOnce) {
  const auto encounter = std::make_shared<EncounterInstance>();
  encounter->EncounterCompletion = std::make_shared<EncounterCompletion>();
  EncounterCompletion& goals = *encounter->EncounterCompletion;
  // With one of each to reach, a single event completes a goal. The second dead enemy below goes
  // past the total and must not be announced again.
  goals.TotalEnemies = goals.TotalHarvestables = goals.TotalRarityContainers = 1;
  Await(party.SpawnCharacters());
  Profile().Outing.SetCurrentEncounter(encounter);
  ShowHud();

  Event::EncounterCompletionEventDispatcher::RaiseEnemyDead(nullptr);
  Event::EncounterCompletionEventDispatcher::RaiseEnemyDead(nullptr);
  Profile().Experience.OnPlayerLevelUp.Raise({.PlayerLevel = 55, .LevelHP = 20});
  const auto& stars = ActionHud().HUDStars->StarList;
  // One of the first two stars is full and the other empty. The level-up was raised in the same
  // moment but has to wait until the goal's banner is done, hence no HP text yet.
  EXPECT_EQ(stars[0]->FillAmount() + stars[1]->FillAmount(), 1);
  EXPECT_EQ(CountShown(Said("UI_EncounterStarGoalComplete_Ennemy")), 1);
  EXPECT_EQ(CountShown("+20 HP GAIN"), 0);

  ASSERT_TRUE(ComesTo([] { return CountShown("+20 HP GAIN") == 1; }, 4));
  EXPECT_TRUE(stars[2]->Object().IsActive());
  // Taking a goal away leaves two, so the third star has to go. The HUD takes in the new total
  // with the next completion event, which is why one more is raised.
  goals.TotalHarvestables = 0;
  Event::EncounterCompletionEventDispatcher::RaiseEnemyDead(nullptr);
  Frames();
  EXPECT_TRUE(stars[1]->FillAmount() == 0 && !stars[2]->Object().IsActive()) << "no star for what isn't there";
  // The notification starts from the level before, 54, and changes to the new one while it is on
  // screen.
  EXPECT_EQ(The<LevelUpActionNotification>().levelTxt->Text(), "54");
  RunFor(1.2);
  EXPECT_EQ(The<LevelUpActionNotification>().levelTxt->Text(), "55");
  RunFor(3.5);
  // FindFirst is called directly because The() is for objects that must exist, and here none may
  // be left.
  EXPECT_EQ(Engine::Scenes::FindFirst<ActionNotification>(), nullptr);
}

TEST_F(HudNews, ARaidHasNoStarsToAnnounce) {
  const auto raid = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("NightRaid"));
  raid->EncounterCompletion = std::make_shared<EncounterCompletion>();
  raid->EncounterCompletion->TotalEnemies = 1;
  Await(party.SpawnCharacters());
  Profile().Outing.SetCurrentEncounter(raid);
  ShowHud();
  Event::EncounterCompletionEventDispatcher::RaiseEnemyDead(nullptr);
  // Shows that the event did count towards the goal. Without this, the missing banner could just
  // mean that nothing had been completed.
  EXPECT_TRUE(raid->EncounterCompletion->IsEnnemiesGoalCompleted());
  EXPECT_EQ(CountShown(Said("UI_EncounterStarGoalComplete_Ennemy")), 0);
}

TEST_F(HudNews, APlaceIsCalledAsOnTheMap) {
  const auto grove = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("AlderGrove"));
  grove->EncounterCompletion = std::make_shared<EncounterCompletion>();
  // The encounter's own NameID decides the label. It has to be set before ShowHud(), as no event
  // follows that would tell the HUD of a change.
  grove->NameID = "Encounter_AlderGrove_CrowName";
  Await(party.SpawnCharacters());
  Profile().Outing.SetCurrentEncounter(grove);
  ShowHud();
  EXPECT_EQ(ActionHud().PlaceName->Text(), "Crow grove");
}

TEST_F(HudNews, ThePanelFollowsAnObjectiveAndStaysShutUntilTheLastBannerHasGone) {
  Begin();
  const HudObjectiveNotification& panel = *ActionHud().HudObjectiveNotification;
  EXPECT_FALSE(panel.IsOpen());
  const auto quest = StartSomeQuest();
  // Amounts add up: 2 of 3 now, and the 1 at the end of the test completes the objective. This
  // first progress also opens the panel and makes the quest the tracked one.
  quest->Objectives().front()->UpdateObjective(2, /*success=*/true, /*autoComplete=*/true);
  EXPECT_TRUE(panel.IsOpen() && quest->IsTracked());
  EXPECT_EQ(CountShown("2 / 3"), 1);

  // Both banners are asked for at once and play one after the other. At 7.5 seconds the second is
  // showing and the panel is still shut; at 15 both have gone and it opens again.
  ActionHud().ShowQuestNotification(quest, /*completed=*/false);
  ActionHud().ShowQuestNotification(quest, /*completed=*/true);
  RunFor(7.5);
  EXPECT_EQ(CountShown(Said("UI_Txt_QuestCompleteNotification")), 1);
  EXPECT_FALSE(panel.IsOpen());
  RunFor(7.5);
  EXPECT_TRUE(panel.IsOpen());

  quest->Objectives().front()->UpdateObjective(1, /*success=*/true, /*autoComplete=*/true);
  EXPECT_TRUE(ComesTo([&] { return panel.ObjectiveItem->CompletedObjective->IsActive(); }, 2));
  EXPECT_TRUE(ComesTo([&] { return panel.QuestDot->IsActiveSelf(); }, 1));
}

TEST_F(HudNews, AQuestThatBeginsAnewIsTrackedAgain) {
  Begin();
  auto& quests = Profile().Quests;
  const auto evenings = quests.CreateGrimoire(*MetaData().Quests.GetQuestData("Evenings"));
  // The state is changed before the event is raised, so that listeners already see a quest in
  // progress.
  const auto beginAnew = [&] {
    evenings->State = EQuestState::InProgress;
    Event::QuestEventDispatcher::RaiseQuestAdvance(evenings);
  };
  beginAnew();
  EXPECT_TRUE(evenings->IsTracked() && ActionHud().HudObjectiveNotification->IsOpen());
  evenings->State = EQuestState::ReadyToClaimReward;
  quests.ApplyCompleteQuest(evenings, /*forceInbox=*/true);
  EXPECT_FALSE(evenings->IsTracked());
  // This is the same quest object that was completed just now, so having been tracked and finished
  // once must not keep it from being tracked again.
  beginAnew();
  EXPECT_TRUE(evenings->IsTracked());
}

TEST_F(HudNews, LootLandsOnTheBackpack) {
  Begin();
  CollectibleComponent::OnCollected().Raise(Player().Object(), "2d/Items/Wood", {});
  // Held as a Ref because the loot destroys itself on arrival, and the loop below asks whether it
  // is still there.
  const Engine::Ref<UILoot> loot = The<UILoot>();
  Engine::Vector2 lastSeen{0, 0};
  // The comma stores the position and then yields false, so the wait goes on until the loot is
  // gone and lastSeen keeps the last place where it was found.
  ASSERT_TRUE(ComesTo([&] { return !loot || (lastSeen = loot->Object().Transform.Position(), false); }, 0.7));
  EXPECT_LT(distance(lastSeen, MiddleOf(*ActionHud().btn_backpack)), 34);
  EXPECT_TRUE(ActionHud().backpackVFX->IsActive());
}

TEST_F(HudNews, DeathLeadsToTheResultWithWhatWasLost) {
  // One more than a stack holds, so the wood takes up two stacks and the result has to list both
  // for the sum to be right.
  Give(backpack, "Wood", Record("Wood")->MaximumStack() + 1);
  Give(backpack, "Axe_01", 1);
  WearDown(Give(backpack, "Billhook_01"), 7);
  Begin();
  const StandInScreens screens;
  Player().Health()->Kill(/*forceKill=*/true);
  RunFor(2.9);
  // The one menu is the hub's own: 2.9 seconds after death the result has not been pushed yet.
  EXPECT_EQ(Menus().Count(), 1);
  ASSERT_TRUE(ComesTo([] { return Menus().IsTopKey(UIManager::ResultScreenPopup); }, 5));
  const auto& result = *Menus().GetMenu<RecordingMenu>()->Pushed.As<ResultPopupPushParam>();
  EXPECT_TRUE(result.IsDead);
  EXPECT_EQ(UnitsOf("Wood", result.Items), Record("Wood")->MaximumStack() + 1);
  EXPECT_EQ(UnitsOf("Axe_01", result.Items), 1) << "also what nobody brings back";
  EXPECT_EQ(Engine::FirstOrNone(result.Items, "Billhook_01", &UsableItemInstance::ID)->Durability(), 7);
}

TEST_F(HudNews, TheResultGoesWhenAFriendHelpsTheFallenUp) {
  Begin();
  const auto isShown = [] { return Menus().IsTopKey(UIManager::ResultScreenPopup); };
  for (const double late : {4., 6.}) {  // before it comes, and behind it
    Player().Health()->Kill(/*forceKill=*/true);
    RunFor(late);
    // The result comes about five seconds after death. Helped up at 4, the player must not get it
    // later, and the two seconds that follow reach 6, past the time it was due. Helped up at 6, it
    // is open already and has to close.
    EXPECT_EQ(isShown(), late > 5);
    Player().Revive(/*reviveHealth=*/50);
    RunFor(2);
    EXPECT_FALSE(isShown());
    EXPECT_EQ(Menus().Count(), 1);
  }
}

TEST_F(HudNews, NoResultFollowsWhoHasLeftThePlaceMeanwhile) {
  Begin();
  const StandInScreens screens;
  Player().Health()->Kill(/*forceKill=*/true);
  RunFor(4);
  // The player and hub go at 4 seconds, before the result is due. DestroyNow takes effect at once,
  // so the new hub is loaded with the old one gone, and the next wait runs to 8 seconds to catch a
  // late result.
  Engine::DestroyNow(*party.LocalPlayer());
  Engine::DestroyNow(hub->Object());
  ShowHud();  // of the next scene
  RunFor(4);
  EXPECT_EQ(Menus().Count(), 1);
}

TEST_F(HudNews, ABossWhoIsThereAlreadyHasHisNameAndTakesTheMapsPlace) {
  // The boss is there before the HUD, which therefore has to look for him at its start and can't
  // rely on hearing him arrive.
  auto& boss = Spawn<BossComponent>("Enemies/OldKnot", {15, 0, 15});
  Begin();
  const BossUiContainer& bar = The<BossUiContainer>();
  EXPECT_EQ(bar.BossNameTxt->Text(), boss.Data()->Name());
  EXPECT_FALSE(ActionHud().miniMap->IsActive());
  Hurt(boss, boss.Health()->Max() / 2);
  EXPECT_FLOAT_EQ(bar.BossHealthBar->FillBar->FillAmount(), boss.Health()->HealthRatio());
}

// A base defence driven by hand: the tests raise its inherited events, set isCleared to allow or
// forbid skipping, and read in skips how often the HUD asked for it. It is added before Begin() so
// that the HUD finds it.
struct Battle : Engine::Component, IBaseDefense {
  int skips = 0;
  bool isCleared = true;
  void SkipCurrentWaveTimer() override { ++skips; }
  bool CanSkipWaveTimer() const override { return isCleared; }
};

TEST_F(HudNews, WhoFallsInARaidIsToldInItsResultWhatHeHasLost) {
  auto& battle = party.Object().Add<Battle>();
  Give(backpack, "Wood", 3);
  Begin();
  const StandInScreens screens;
  Player().Health()->Kill(/*forceKill=*/true);
  battle.BaseDefenseEvent.Raise({.BattleWon = false});
  RunFor(5);
  ASSERT_TRUE(Menus().IsTopKey(UIManager::BaseDefenceResultScreenPopup));
  // The hub and one result: the raid's own result takes the place of the usual one after death,
  // and doesn't come on top of it.
  EXPECT_EQ(Menus().Count(), 2);
  const auto& result = *Menus().GetMenu<RecordingMenu>()->Pushed.As<BaseDefenseResultPopupPushParam>();
  EXPECT_EQ(UnitsOf("Wood", result.Items), 3);
}

TEST_F(HudNews, AClearedWaveCanBeFollowedAtOnce) {
  auto& battle = party.Object().Add<Battle>();
  // Subscribed before Begin(), because the HUD reports ready while it starts up. The answer
  // announces wave 0 of 2, the pause before the first wave.
  battle.UIReady.Subscribe(battle, [&] { battle.WaveEvent.Raise({0, 2}); });
  Begin();
  const BaseDefenceUiContainer& panel = The<BaseDefenceUiContainer>();
  EXPECT_TRUE(TapControl(Said("UI_Text_StartWave")));
  battle.UpdateWaveTime.Raise(5.9f);
  // The countdown drops the fraction, so 5.9 seconds read as 5.
  EXPECT_EQ(panel.bigCountDownTxt->Text(), "5");

  for (const int wave : {1, 2}) {
    battle.isCleared = false;
    battle.WaveEvent.Raise({wave, 2});
    EXPECT_FALSE(panel.skipWaveButton->IsActive());
    // Wave 1 of 2 ends cleared and offers the next one. Wave 2 is the last and can't be skipped,
    // so the tap has to find no button.
    battle.isCleared = wave == 1;
    battle.WaveComplete.Raise();
    RunFrames(1);
    EXPECT_EQ(TapControl(Said("UI_Text_NextWave")), wave == 1);
  }
  // One skip from starting the first wave and one from following wave 1 at once.
  EXPECT_EQ(battle.skips, 2);
  EXPECT_EQ(CountShown(Said("UI_Text_FinalWave")), 1);

  battle.isCleared = true;  // the player has taken over from a master who left
  // No WaveComplete is raised here: a time update alone has to bring the button back once skipping
  // is allowed.
  battle.UpdateWaveTime.Raise(20);
  EXPECT_TRUE(panel.skipWaveButton->IsActive());
}

TEST_F(HudNews, WhoCannotSeeHisGateBeingBeatenHearsAndReadsIt) {
  auto& battle = party.Object().Add<Battle>();
  global_->Add<SoundManager>();
  Begin();
  const SoundCalls sounds;
  const auto alarms = [&] {
    return std::ranges::count_if(sounds.lines,
                                 [](const auto& line) { return line.starts_with("Play_ui_gate_struck"); });
  };
  // A blow right beside the player needs no alarm, as he can see it.
  battle.GateStruck.Raise(Player().Position(), 0.9f);
  EXPECT_EQ(alarms(), 0);
  for (const float health : {0.8f, 0.7f})
    battle.GateStruck.Raise(Player().Position() + Engine::Vector3(60, 0, 0), health);
  EXPECT_EQ(alarms(), 1) << "not at each blow";
  // The title still tells of the first distant blow, at 0.8; the one at 0.7 came too soon after it
  // to be announced.
  EXPECT_EQ(The<BaseDefenceUiContainer>().bigTitleTxt->Text(), "Your gate is down to 80%");
}

// As at the map, where he has no character.
TEST_F(HudNews, ClothesCountAtOnceWhereverTheyArePutOn) {
  Profile().Outing.PlayerMaxHealth = 100;
  // No characters are spawned, so the new maximum has to come from the profile and not from a
  // player component.
  ShowHud();
  The<Vitals>().Show();
  Inventory& worn = *Profile().Inventories.EquippedGears;
  worn.TryAdd(MakeItem("HideJerkin_01"));
  // The jerkin adds 14 to the 100. No frame runs between putting it on and reading, so the sum has
  // to be updated within TryAdd itself, and within Empty on the way back.
  EXPECT_EQ(Profile().Outing.PlayerMaxHealthWithPerks(), 114);
  worn.Empty();
  EXPECT_EQ(Profile().Outing.PlayerMaxHealthWithPerks(), 100);
}

}  // namespace
}  // namespace Game
