// The shipped quests that follow the first hour, each from its requirements to its claim.
#include "content/figures/neighbour.h"
#include "fight_fixture.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_offering_instance.h"
#include "game/screens/journal/journal_menu.h"
#include "game/tutorial/dialog_menu.h"
#include "game/ui/popups/chapter_popup.h"
#include "quest_fixture.h"

namespace Game {
namespace {

// Each entry given to Play pairs a quest ID with one deed for each objective, in the order in
// which the quest asks for them. Meet repeats a deed until the current objective is met, and Claim
// then collects the reward. A list that is too short, too long or out of order therefore fails at
// the first objective that it does not fit.
class LaterQuests : public QuestManagerFixture, public Arena {
 protected:
  using Deed = std::function<void()>;

  // Runs before any test body, so each test begins at home with the first hour behind it.
  LaterQuests() {
    Profile().Map.IsInHomebase = true;
    HaveCompleted("FTUE");
    HaveCompleted("Onboarding01");
  }
  // Matches by prefix: "Onboarding02" covers each row whose ID begins so, while a full ID picks
  // out a single quest. The state is set directly, without playing the quest. Call it before
  // StartQuests, and with prefixes that don't overlap, so that no row is entered twice.
  static void HaveCompleted(std::string_view prefix) {
    for (QuestData* row : Data().Quests.GetGrimoire()) {
      if (row->ID().starts_with(prefix)) Profile().Quests.CreateGrimoire(*row)->State = EQuestState::Completed;
    }
  }
  // Preparing comes first, as starting needs the prepared quests. The frames give the graphs time
  // to reach their first objectives.
  static void StartQuests() {
    Quests().PrepareQuests();
    Quests().StartQuestFSM();
    Frames(4);
  }
  // Takes a member function such as &QuestInstance::IsDaily. std::invoke is needed because the
  // book holds pointers to quests, which it dereferences for the call.
  static int ActiveOfKind(bool (QuestInstance::*isOfKind)() const) {
    return static_cast<int>(std::ranges::count_if(Profile().Quests.Grimoire, [&](const Quest& quest) {
      return std::invoke(isOfKind, quest) && quest->IsActive();
    }));
  }

  // What the player does. Each is one event, which the test repeats until the objective is met.
  static Deed Hear() {
    return [] {
      // The quest opens the dialogue by itself, so the deed only waits for the menu and closes it.
      ASSERT_TRUE(ComesTo([] { return Menus().GetMenu<DialogMenu>() != nullptr; }));
      Settle();
      Menus().Pop();
      Settle();
    };
  }
  // Needs no menu: it reports the first dialogue that the person has to offer as completed. The
  // check keeps front() from being called on an empty list.
  static Deed SpeakTo(const char* person) {
    return [=] {
      ASSERT_FALSE(Dialogues().GetDialogue(person).empty());
      Event::DialogueEventDispatcher::RaiseDialogueCompleted(Dialogues().GetDialogue(person).front());
    };
  }
  // As with Hear, the quest opens the popup, but this one is closed by its own button.
  static Deed ReadCard() {
    return [] {
      ASSERT_TRUE(ComesTo([] { return Menus().GetMenu<ChapterPopup>() != nullptr; }));
      Settle();
      EXPECT_TRUE(TapControl("ContinueButton"));
      Settle();
    };
  }
  // The lists of deeds are built before Play has spawned the player. Capturing this rather than
  // the player means that player_ is read only when the deed runs.
  Deed Loot(const char* id) {
    return [=, this] { Event::EntityEventDispatcher::RaiseLootItem(player_.Get(), id, 10); };
  }
  // One real death; it is told again for the others.
  Deed Defeat(std::string kind) {
    return [=, this] {
      // From the second call on, the recorded death is raised again, so an objective that asks for
      // many kills needs just one enemy in the arena.
      if (deaths_.contains(kind)) return Event::EntityEventDispatcher::RaiseDead(deaths_.at(kind));
      const auto& enemy = Spawn("Enemies/" + kind, {15, 0, 15});
      // The handler keeps a copy of the hit, which is what the repeats pass on. As emplace leaves
      // an existing entry alone, the first death of a kind is the one that stays.
      enemy.Health()->DeathEvent.Subscribe(
          *global_, [=, this](HealthComponent&, const DamageReceivedEventArgs& hit) { deaths_.emplace(kind, hit); });
      // The comma expression strikes first and then asks whether the enemy is dead, so it is
      // struck again at each check until it falls.
      ASSERT_TRUE(ComesTo([&] { return Hurt(enemy, 1e6f, &player_->Object()), enemy.IsDead(); })) << kind;
      // The body is kept until the objective is met. Play destroys it afterwards.
      bodies_.emplace_back(enemy.Object());
    };
  }
  static Deed Work(ItemOperation operation, const char* id) {
    return [=] { Event::PlayerInventoryEventDispatcher::RaiseItemOperation(operation, MakeItem(id)); };
  }
  // Place runs inside the deed, so the building stands only once its objective has come up, not
  // when the list is written.
  static Deed Build(const char* id) {
    return [=] { Event::BuildingEventDispatcher::RaiseBuildingConstructed(Place(id)); };
  }
  // Puts down the building of the named level instead of raising an earlier one. The event is what
  // makes it an upgrade.
  static Deed Upgrade(const char* id) {
    return [=] { Event::BuildingEventDispatcher::RaiseBuildingUpgraded(Place(id)); };
  }
  // Also called on the spot, as Unlock(region)(), where a test needs the region open beforehand.
  static Deed Unlock(const char* region) {
    return [=] { Profile().Map.ApplyUnlockMapRegion(Profile().Map.GetMapRegion(region)); };
  }
  static Deed Enter(const char* id) {
    return [=] {
      // An encounter that is already on the map is entered as it is. A new one is created only if
      // none with this ID is there.
      const auto spawned = std::ranges::find(Profile().Places.Encounters, id, &EncounterInstance::EncounterID);
      const auto encounter = spawned == Profile().Places.Encounters.end()
                                 ? Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id))
                                 : *spawned;
      // The outing takes the encounter before its start is announced. HoldTheGate later reads it
      // from there.
      Profile().Outing.ApplyInitiateEncounter(encounter, {});
      Event::EncounterEventDispatcher::RaiseEncounterStarted(id, encounter);
    };
  }
  // Reports a new grove as completed on each call, without the player entering it. Both goals are
  // set before the event, so that whoever hears it finds the place fully explored.
  static Deed Explore() {
    return [] {
      const auto encounter = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("AlderGrove"));
      encounter->EnnemyGoalCompletion = encounter->HarvestableGoalCompletion = true;
      Event::EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
    };
  }
  // A plain function rather than a maker of deeds, so the lists name it without parentheses.
  static void ComeHome() {
    Profile().Outing.ApplyReturnToHomebase(/*success=*/true);
    Event::HomeWorldEventDispatcher::RaiseEnterHomebase();
  }
  // The order matters: the current encounter has to be read from the outing before ComeHome ends
  // that outing.
  static Deed HoldTheGate() {
    return [] {
      Event::EncounterEventDispatcher::RaiseEncounterStatusUpdate(Profile().Outing.CurrentEncounter(), true);
      ComeHome();
    };
  }
  static Deed HandOver(const char* questID) {
    return [=] {
      // The cast to a reference throws if the current objective is of another kind, so a misplaced
      // HandOver can't pass unnoticed. The backpack then gets exactly the amount that the
      // objective asks for.
      auto& offering = dynamic_cast<ObjectiveOfferingInstance&>(*Quests().GetQuest(questID)->Objective());
      Give(backpack, offering.ObjectiveKeyWordID.front(), offering.AmountRequired);
      offering.TryCompleteObjective();
    };
  }

  // The lot need not have fallen on it. All else starts by its requirements.
  static void Draw(const Quest& quest) {
    // A quest that isn't repeatable gets no help here. If its requirements haven't started it,
    // Meet fails.
    if (!quest->IsRepeatable() || quest->IsActive()) return;
    Await(Quests().CheckForQuestCooldown());
    quest->StartQuestProgress(/*force=*/false);
  }
  // The player leaves the game before each step.
  static void Meet(const Quest& quest, const Deed& deed) {
    Quests().StopAllFSM(/*destroy=*/true);
    Quests().StartQuestFSM();
    // It is not enough that the objective counts as started. Its task must be attached as well, or
    // the deed's event could come before anyone listens.
    ASSERT_TRUE(ComesTo([&] {
      return quest->Objective() && quest->Objective()->IsStarted() && quest->Objective()->ActionTaskObjective;
    }));
    // Held in a variable because quest->Objective() may already give the next one once this is
    // completed.
    const auto objective = quest->Objective();
    ASSERT_TRUE(quest->IsInProgress());
    // The limit ends a deed that has no effect. With Loot, which brings 10 at a time, it allows
    // for up to 600 of an item.
    for (int times = 0; times < 60 && objective->IsStarted(); ++times) deed();
    ASSERT_TRUE(objective->IsCompleted()) << objective->ObjectiveID;
  }
  static void Claim(const Quest& quest) {
    Frames(6);
    ASSERT_TRUE(quest->IsReadyToClaim()) << quest->Objective()->ObjectiveID;
    // The quest has to be listed in at least one of the three tabs while its reward is waiting.
    const JournalMenu& journal = Open<JournalMenu>(UIManager::JournalMenu);
    using enum TabsType;
    EXPECT_TRUE(std::ranges::any_of(std::array{JournalStoryQuest, JournalDailyQuest, JournalRepeatable},
                                    [&](TabsType tab) { return std::ranges::count(journal.QuestsOf(tab), quest); }));
    Menus().Pop();
    EXPECT_FALSE(Await(Profile().Quests.CompleteQuestTask(Profile().CancellationToken(), quest)).Loots.empty());
    // Fetched before the popup closes, because a repeatable quest then drops its objectives and
    // could no longer be asked for this one.
    const auto claim = quest->GetObjective("claim");
    Event::MenuEventDispatcher::RaiseQuestRewardPopupClosed(quest);
    Frames(4);
    // A repeatable quest never rests as completed: its claim is done and gone from it. Any other
    // quest ends here for good.
    EXPECT_TRUE(quest->IsBeingRepeatable() ? claim->IsCompleted() && !quest->HasObjective("claim")
                                           : quest->IsCompleted());
  }
  // Plays the quests in the given order in one profile, so whatever an entry builds or unlocks is
  // there for those after it.
  void Play(const std::vector<std::pair<std::string, std::vector<Deed>>>& plays) {
    Profile().Equipment.BackpackEquip(Give(backpack, "Revolver_01"));
    player_ = SpawnPlayer();
    StartQuests();
    for (const auto& [id, deeds] : plays) {
      SCOPED_TRACE(id);
      const Quest quest = Quests().GetQuest(id);
      Draw(quest);
      for (const Deed& deed : deeds) {
        // An ASSERT only leaves the function that it stands in. The wrapper makes a failure within
        // Meet end the whole test.
        ASSERT_NO_FATAL_FAILURE(Meet(quest, deed));
        // The recorded deaths go before the bodies do, so that no later deed can report an enemy
        // that has been destroyed. The exchange leaves bodies_ empty for the next deed.
        deaths_.clear();
        for (const auto& body : std::exchange(bodies_, {})) Engine::Destroy(*body);
      }
      ASSERT_NO_FATAL_FAILURE(Claim(quest));
      // Clears away the loot, so that a long list of quests doesn't fill the bags. Emptying one
      // inventory takes out all its items at once.
      for (const Item& reward : Profile().Equipment.GetNonEquippedItems()) {
        if (reward->Inventory()) reward->Inventory()->Empty();  // else it has gone with an earlier one
      }
    }
  }

 private:
  // Set by Play. Tests that don't use Play must not use Loot or Defeat, which read it.
  Engine::Ref<PlayerComponent> player_;
  // The first death of each kind, kept for the length of one deed.
  std::map<std::string, DamageReceivedEventArgs> deaths_;
  std::vector<Engine::Ref<Engine::GameObject>> bodies_;
};

// The order of the list counts, since Draw starts only repeatable quests: the others have to open
// through what the earlier entries have done. The hall rises from 1 to 4 along the way.
TEST_F(LaterQuests, TheSettlementGrowsToItsFourthLevel) {
  using ItemOperation::Collect, ItemOperation::Transform;
  Place("Headquarters_1");
  HaveCompleted("Story");  // whose dialogues would mingle with these
  Play({
      {"Onboarding02_UpgradeGrimoireLevel2",
       {Hear(), Loot("Wood"), Loot("Stone"), Build("Stash_1"), Build("Sawpit_1"), Hear(), Work(Transform, "Plank"),
        Loot("Wood"), Loot("Stone"), Loot("Fibre"), Build("Garden_1"), Build("Gunsmith_1"), Hear(), Loot("Wood"),
        Loot("Stone"), Build("Armory_1"), Hear(), Upgrade("Headquarters_2")}},
      {"Onboarding02_OldMill", {Hear(), Enter("OldMill"), Defeat("Stillwalker")}},
      {"Onboarding02_FirstIron",
       {Hear(), Upgrade("Well_2"), Unlock("Rimeheath"), Loot("IronOre"), Build("Furnace_1"), Work(Collect, "IronBar")}},
      {"Onboarding02_UpgradeGrimoireLevel3", {Hear(), Upgrade("Headquarters_3")}},
      {"Onboarding02_UpgradeGrimoireLevel4",
       {Hear(), Upgrade("Well_3"), Unlock("Sunkenmere"), Loot("Resin"), Upgrade("Headquarters_4")}},
  });
}

TEST_F(LaterQuests, TheStoryAndAllErrandsReachTheirRewards) {
  Place("Headquarters_5");
  HaveCompleted("Onboarding02");
  HaveCompleted("Side");  // whose dialogues would mingle with these
  // Saltreach is left out because unlocking it is one of the objectives of Story03_Saltreach.
  for (const char* region : {"Rimeheath", "Sunkenmere"}) Unlock(region)();
  Play({
      {"Story01_Rimeheath", {ReadCard(), Hear(), Enter("TollBridge"), Defeat("Tollman")}},
      {"Story02_Sunkenmere", {ReadCard(), Hear(), Enter("DrownedChapel"), Defeat("Sexton"), Loot("Resin")}},
      {"Story03_Saltreach",
       {ReadCard(), Hear(), Upgrade("Well_4"), Unlock("Saltreach"), Enter("SaltWorks"), Defeat("TollHook"),
        Loot("Saltpetre")}},
      {"Story04_OldKnot", {ReadCard(), Hear(), Enter("OldKnotsHollow"), Defeat("OldKnot"), ComeHome}},
      {"Faction01_Tokens", {Explore(), HandOver("Faction01_Tokens")}},
      {"Daily_Woodcutter", {Loot("Wood")}},
      {"Daily_Hunter", {Defeat("Thornback")}},
      {"Daily_Scavenger", {Loot("Cloth")}},
      {"Daily_Crafter", {Work(ItemOperation::Craft, "Torch_01")}},
      {"Daily_Mender", {Work(ItemOperation::Repair, "Billhook_01")}},
      {"Daily_Salvager", {Work(ItemOperation::Recycle, "Billhook_01")}},
      {"Weekly_Stillfolk", {Defeat("Stillwalker")}},
      {"Weekly_Explorer", {Explore()}},
      {"Daily_NightRaid", {Enter("NightRaid"), HoldTheGate()}},
      {"Weekly_LongNight", {Enter("LongNight"), HoldTheGate()}},
      {"Repeat_MarensList", {HandOver("Repeat_MarensList")}},
      {"Repeat_Radios", {HandOver("Repeat_Radios")}},
      {"Repeat_OldKnot", {Enter("OldKnotsHollow"), Defeat("OldKnot")}},
  });
}

// The same errand is reported each time, so the quest has to count completions and not different
// quests.
TEST_F(LaterQuests, ThirtyEveningsAreFollowedByThirtyMore) {
  Place("Headquarters_5");
  for (const char* earlier : {"Onboarding02", "Side", "Story"}) HaveCompleted(earlier);
  const Deed doErrand = [] { Event::QuestEventDispatcher::RaiseQuestCompleted(Quests().GetQuest("Daily_Hunter")); };
  StartQuests();
  const Quest evenings = Quests().GetQuest("Evenings");
  for (int month = 0; month < 2; ++month) {
    // In the second round this waits for the objective to come back after the claim.
    ASSERT_TRUE(ComesTo([&] { return evenings->HasObjective("errands"); })) << month;
    for (int errand = 0; errand < 30; ++errand) {
      // Checked before each errand, so the quest would be caught if it were done after 29 or
      // fewer.
      EXPECT_TRUE(evenings->IsInProgress()) << errand;
      doErrand();
    }
    ASSERT_NO_FATAL_FAILURE(Claim(evenings));
  }
}

TEST_F(LaterQuests, TheStoryTakesTheMarkerButNotFromAQuestThatThePlayerHasChosen) {
  Place("Headquarters_2");
  HaveCompleted("Onboarding02_UpgradeGrimoireLevel2");
  StartQuests();
  const Quest mill = Quests().GetQuest("Onboarding02_OldMill"), friendly = Quests().GetQuest("Side_Runa"),
              story = Quests().GetQuest("Story01_Rimeheath");
  EXPECT_TRUE(mill->IsTracked());
  // Leaves the game and returns, upon which the marker may be given out anew.
  const auto comeBack = [] {
    Quests().StopAllFSM(/*destroy=*/true);
    Quests().StartQuestFSM();
    Frames(6);
  };
  Profile().Quests.TrackQuest(friendly, /*byChoice=*/true);
  comeBack();
  EXPECT_TRUE(friendly->IsTracked());
  // Opening the region starts the story quest, yet the marker stays where the player has put it.
  Unlock("Rimeheath")();
  comeBack();
  EXPECT_TRUE(story->IsInProgress() && friendly->IsTracked());

  // Tracked again without byChoice, so the marker is free to move at the next return. Either of
  // the other two quests may get it.
  Profile().Quests.TrackQuest(friendly);
  comeBack();
  EXPECT_TRUE(story->IsTracked() || mill->IsTracked());
}

// Joss has to be spoken to before he is defeated, and the last dialogue comes only after the
// return home.
TEST_F(LaterQuests, JossHoltIsSpokenToAndCrossedOut) {
  Place("Headquarters_4");
  HaveCompleted("Onboarding02");
  HaveCompleted("Story");
  Play({{"Side_Nails", {Hear(), Enter("BurntFarmNight"), SpeakTo("Joss"), Defeat("Joss"), ComeHome, Hear()}}});
}

TEST_F(LaterQuests, WhoeverIsFoundOutThereIsThankful) {
  Place("Headquarters_4");
  HaveCompleted("Onboarding02");
  HaveCompleted("Story");
  HaveCompleted("Side_Nails");
  for (const char* region : {"Rimeheath", "Saltreach"}) Unlock(region)();
  // The event is raised without a player object, as the objective only waits for someone to join.
  const Deed takeAlong = [] { Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(nullptr); };
  Play({{"Side_Runa", {Enter("RunasCamp"), SpeakTo("Runa"), takeAlong}},
        {"Side_Osk", {Enter("OsksTrain"), SpeakTo("Osk")}},
        {"Side_Lio", {Enter("LiosRoof"), SpeakTo("Lio")}}});
}

// At hall 3 the words for halls 2 and 3 are both due, and they come one after the other.
TEST_F(LaterQuests, NeighboursHaveWordsForEachHall) {
  Place("Headquarters_3");
  StartQuests();
  Figures::AddNeighbour(*global_, "Maren", {{1, 0, 0}});
  PlayerComponent& player = SpawnPlayer();
  // The player stands still during these frames, which must not open a dialogue.
  Frames(10);
  EXPECT_EQ(Menus().GetMenu<DialogMenu>(), nullptr) << "he has only been put there";
  // Once the player moves, the meeting counts. This is set just once, for both dialogues.
  player.IsMoving = true;
  for (const char* words : {"Dialog_Maren_Hall2", "Dialog_Maren_Hall3"}) {  // he needn't walk off in between
    EXPECT_EQ(Dialogues().GetDialogue("Maren").front(), words);
    Hear()();
  }
  EXPECT_TRUE(Dialogues().GetDialogue("Maren").empty());
  EXPECT_FALSE(Quests().GetQuest("Hearthside02")->IsVisible());
}

// Holds whether or not the draw has picked this quest. The state is read without a frame in
// between.
TEST_F(LaterQuests, OneOfAPoolCanBeForcedToStart) {
  StartQuests();
  Quests().ForceStartQuest("Weekly_Explorer");
  EXPECT_TRUE(Quests().GetQuest("Weekly_Explorer")->IsInProgress());
}

TEST_F(LaterQuests, EveryWeekBringsFullPoolsAlsoWhenTheLastWereLeftUndone) {
  Place("Headquarters_3");
  StartQuests();
  for (int week = 0; week < 3; ++week) {
    // Long enough for the manager's recurring check to draw the pools.
    Engine::FrameLoop::StepThrough(5.1);
    EXPECT_EQ(ActiveOfKind(&QuestInstance::IsDaily), 3) << week;
    EXPECT_EQ(ActiveOfKind(&QuestInstance::IsWeekly), 2) << week;
    // None of the quests is played, so each draw has to replace a set that ran out undone.
    PassSeconds(7 * 24 * 3600);
  }
}

}  // namespace
}  // namespace Game
