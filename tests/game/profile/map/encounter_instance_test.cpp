/*
 * Checks the record of one encounter: how it is named, what a run changes in it, when it expires
 * and what of it is saved. A run begins with Initiate and ends with Complete or Drop; in between
 * the record hears static event dispatchers, so the tests raise events where a level would. Since
 * those events name no encounter, the record has to stop listening when its run ends.
 */
#include "game/profile/map/encounter_instance.h"

#include "game/core/json/json_token_extentions.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/level_actors.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {
namespace {

// Characters and chests belong to the levels. Here, whoever is named at all is the player or a rare container.
struct NamedActors : Engine::Component, ILevelActors {
  // The pointer is compared with null and not followed, so an event without a container counts as
  // an ordinary one.
  bool IsRarityContainer(const ChestComponent* container) const override { return container != nullptr; }
};

class EncounterRecord : public PlayerStateFixture {
 protected:
  using Counters = Event::EncounterCompletionEventDispatcher;

  // The record isn't added to the profile; a test that saves it puts it into Places.Encounters
  // itself.
  static Encounter Make(const std::string& id, Quest quest = {}) {
    const auto encounter = std::make_shared<EncounterInstance>();
    encounter->Create(nullptr, *Data().Encounters.GetEncounter(id), "Saltreach", false, quest);
    return encounter;
  }
  static Engine::DateTime Now() { return ServerClock::GetServerTime(); }
  template <class T>
  T* Somebody() {
    // Gives a non-null address of the wished type. No T lives there, so it may be compared but
    // never read through.
    return reinterpret_cast<T*>(&actors_);
  }

  NamedActors& actors_ = global_->Add<NamedActors>();
};

TEST_F(EncounterRecord, IsKnownByItsMarkerOrByItsTime) {
  const auto encounter = Make("AlderGrove");
  EXPECT_EQ(encounter->ID, "AlderGrove-639028656000000000");
  EXPECT_EQ(encounter->RegionID, "Saltreach");
  EXPECT_EQ(Make("OldMill")->RegionID, "Alderfold");
  Engine::GameObject& marker = global_->AddChild("Marker");
  marker.Transform.SetLocalPosition({1, 2.5f, -3});
  encounter->SetUIPlacement(&marker);
  encounter->SetUIPlacement(nullptr);
  EXPECT_EQ(encounter->ID, "(1.0, 2.5, -3.0)");
}

TEST_F(EncounterRecord, ItsKindDecidesWhatIsRevealedAndWhatFollowsARun) {
  using enum EncounterState;
  // The columns are ID, revealed at creation, state after a won run, and revealed after Reset.
  // BurntFarm starts hidden, is still inProgress after Complete and comes out of Reset revealed.
  const std::tuple<const char*, bool, EncounterState, bool> kinds[] = {{"AlderGrove", false, completed, false},
                                                                       {"OldMill", false, completed, false},
                                                                       {"TollBridge", true, ready, true},
                                                                       {"BurntFarm", false, inProgress, true}};
  for (const auto& [id, revealed, afterRun, revealedByReset] : kinds) {
    const auto encounter = Make(id);
    EXPECT_EQ(encounter->IsRevealed, revealed) << id;
    encounter->Initiate(Now(), {});
    encounter->Complete(true, Now());
    EXPECT_EQ(encounter->State, afterRun) << id;
    EXPECT_EQ(encounter->IsCompleteSequenceReady, afterRun == completed) << id;
    encounter->Reset();
    EXPECT_EQ(encounter->IsRevealed, revealedByReset) << id;
  }
}

TEST_F(EncounterRecord, OfABossIsCompletedOnceHeIsFelled) {
  const auto hollow = Make("OldKnotsHollow");
  // The round without a kill has to come first: it leaves the record ready for another run.
  for (const bool isFelled : {false, true}) {
    hollow->Initiate(Now(), {});
    Counters::RaiseEnemyRegister(nullptr);
    // Success is set while the run lasts and decides here; Complete gets true in both rounds. One
    // enemy registers and none is reported dead, yet the goal follows the boss.
    hollow->Success = isFelled;
    hollow->Complete(/*success=*/true, Now());
    EXPECT_EQ(hollow->State, isFelled ? EncounterState::completed : EncounterState::ready);
    EXPECT_EQ(hollow->EnnemyGoalCompletion, isFelled);
    EXPECT_TRUE(hollow->HadEnemies && !hollow->HadHarvestables && !hollow->HadRarityLoot);
  }
}

TEST_F(EncounterRecord, ExpiresByItsOwnTimerOrFollowsItsQuest) {
  JsonTokenExtentions::Populate({{"EncounterTimeExpire", "20h"}}, *Data().Encounters.GetEncounter("NightRaid"));
  const auto raid = Make("NightRaid");
  const auto quest = QuestInstance::Create(*Data().Quests.GetQuestData("Daily_NightRaid"));
  const auto ofQuest = Make("NightRaid", quest);
  quest->CooldownTimer = TimerInstance(TimerType::QuestCooldown, Now(), 60);
  // After 60 seconds the quest's timer is over, but the raid's own still has 20 hours less a
  // minute to go.
  PassSeconds(60);
  EXPECT_TRUE(ofQuest->IsExpired(Now()));
  EXPECT_FALSE(raid->IsExpired(Now()));
  PassSeconds(20 * 3600);
  EXPECT_TRUE(raid->IsExpired(Now()) && !raid->IsCooldownElapsed(Now()));
  // The state decides how the elapsed time is read: in cooldown the record is no longer expired,
  // its cooldown is over instead.
  raid->State = EncounterState::inCooldown;
  EXPECT_TRUE(!raid->IsExpired(Now()) && raid->IsCooldownElapsed(Now()));
}

TEST_F(EncounterRecord, GoalsAskForMoreThanThreeQuarters) {
  const auto encounter = Make("OldMill");
  encounter->Initiate(Now(), {});
  // 3 of 4 enemies is exactly 0.75 and not enough. The single harvestable makes 1 of 1, the rare
  // containers 1 of 2.
  for (int each = 0; each < 4; ++each) Counters::RaiseEnemyRegister(nullptr);
  for (int each = 0; each < 3; ++each) Counters::RaiseEnemyDead(nullptr);
  Counters::RaiseHarvestableRegister(nullptr);
  Counters::RaiseContainerRegister(nullptr);
  Counters::RaiseHarvestableCollected(nullptr);
  Counters::RaiseContainerCollected(nullptr);
  for (int each = 0; each < 2; ++each) Counters::RaiseContainerRegister(Somebody<ChestComponent>());
  Counters::RaiseContainerCollected(Somebody<ChestComponent>());
  encounter->Complete(true, Now());
  EXPECT_EQ(encounter->Completion, 0.75f);
  EXPECT_TRUE(!encounter->EnnemyGoalCompletion && encounter->HarvestableGoalCompletion &&
              !encounter->RarityLootGoalCompletion);

  // A new run counts afresh. With nothing registered, completion is 0, yet the goals checked below
  // count as reached.
  encounter->Initiate(Now(), {});
  encounter->Complete(true, Now());
  EXPECT_EQ(encounter->Completion, 0) << "of an empty level";
  EXPECT_TRUE(encounter->EnnemyGoalCompletion && encounter->RarityLootGoalCompletion);
  encounter->Complete(true, Now());
  EXPECT_FALSE(encounter->HarvestableGoalCompletion) << "without a run";
}

TEST_F(EncounterRecord, NotesThePlayersLootOnlyDuringARun) {
  const auto encounter = Make("OldMill");
  const auto loot = [](CharacterComponent* receiver) {
    Event::EntityEventDispatcher::RaiseLootItem(receiver, "Wood", 5);
  };
  encounter->Initiate(Now(), {});
  loot(Somebody<CharacterComponent>());
  loot(nullptr);
  EXPECT_EQ(encounter->LootedItems.ValueOr("Wood", 0), 5);
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Destroy, MakeItem("Wood", 3));
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Destroy, MakeItem("Stone", 3));
  encounter->Drop();
  // After Drop the record no longer listens, so this loot must not be added.
  loot(Somebody<CharacterComponent>());
  EXPECT_EQ(encounter->LootedItems.ValueOr("Wood", 0), 3);
  EXPECT_EQ(encounter->productsReceived.size(), 1u);
  EXPECT_EQ(encounter->productsSpent.size(), 1u);
}

TEST_F(EncounterRecord, ComesBackFromTheSave) {
  JsonTokenExtentions::Populate({{"EncounterTimeExpire", "20h"}}, *Data().Encounters.GetEncounter("NightRaid"));
  // The shared pointer keeps the first object alive over the reload, for comparison with the
  // loaded one.
  const auto encounter = Profile().Places.Encounters.emplace_back(Make("NightRaid"));
  encounter->Initiate(Now(), {});
  encounter->SetMinFps(40);
  // The lowest value is kept: 50 doesn't replace 40.
  encounter->SetMinFps(50);
  encounter->OnItemBroken(MakeItem("Billhook_01"));
  Event::EntityEventDispatcher::RaiseLootItem(Somebody<CharacterComponent>(), "Wood", 5);
  const Engine::Json saved = Saved(encounter);
  // The list is compared in full, so a field added to or taken from the save has to be changed
  // here too.
  EXPECT_EQ(KeysOf(saved),
            "$id id regionID encounterPosition CompletedOn ChiefFelledOn LoadedOn StartedOn IsPaid Success State "
            "CooldownTimer "
            "IsRevealed ID EventID Level productsSpent productsReceived BrokenItems EnemiesKilled ContainersOpenned "
            "PlayerPosition hasDied Falls OutingsSinceFall NameID Completion EnnemyGoalCompletion "
            "HarvestableGoalCompletion RarityLootGoalCompletion QuestID MinFps");
  SaveAndReload();
  EXPECT_EQ(Saved(Profile().Places.Encounters.at(0)), saved);
  EXPECT_EQ(Profile().Places.Encounters[0]->Data(), encounter->Data());
  EXPECT_EQ(Profile().Places.Encounters[0]->MinFps(), 40u);
}

TEST_F(EncounterRecord, IsCalledByItsNameInThePlayersLanguage) {
  const auto encounter = Make("OldMill");
  const std::string inEnglish = encounter->Name();
  ASSERT_TRUE(Languages::SetCurrent("FR"));
  // The save holds the name's key rather than its text, so the loaded record speaks the language
  // set now.
  EXPECT_EQ(Loaded<EncounterInstance>(Saved(encounter))->Name(),
            LocalizationManager::Localize("Encounter_OldMill_Name"));
  EXPECT_NE(encounter->Name(), inEnglish);
  EXPECT_EQ(Loaded<EncounterInstance>({{"NameID", "The lower mill"}})->Name(), "The lower mill");
}

TEST_F(EncounterRecord, FindsItsRowByTheWholeIdentifierThenByItsBeginning) {
  // Two rows now begin with OldMill. The whole identifier is tried first, or OldMill-Winter would
  // end at OldMill; OldMill-2026 has no row and falls back to its beginning, and Gone-2026 matches
  // neither way and stays as it was.
  Data().Encounters.GetEncounter("SaltPans")->SetID("OldMill-Winter");
  const auto rowOf = [](const char* id) { return Loaded<EncounterInstance>({{"id", id}})->EncounterID(); };
  EXPECT_EQ(rowOf("OldMill-Winter"), "OldMill-Winter");
  EXPECT_EQ(rowOf("OldMill-2026"), "OldMill");
  EXPECT_EQ(rowOf("Gone-2026"), "Gone-2026");
}

}  // namespace
}  // namespace Game
