/*
 * Takes an encounter through one run. Initiate clears the last result, starts listening and makes
 * new counters; while it listens, the handlers note what is looted, spent and lost. Complete
 * settles the result and Drop does without one, but both finish in EndRun, which stops the
 * listening and lets go of the counters. TrackRun is given the beginning of the run, because
 * EndRun empties StartedOn.
 */
#include <algorithm>

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/loading_scene.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/level_actors.h"

namespace Game {

void EncounterInstance::Initiate(Engine::DateTime serverTimer, Players allies) {
  Success = false;
  LootedItems.Clear();
  BrokenItems.clear();
  ResetMinFps();
  Event::PlayerInventoryEventDispatcher::Register(*this);
  Event::EntityEventDispatcher::Register(*this);
  Event::SceneEventDispatcher::Register(*this);
  // The counters listen from their construction on, so they must be there before the level's
  // enemies and containers register, or those would be missing from the totals.
  EncounterCompletion = std::make_shared<Game::EncounterCompletion>();
  StartedOn = serverTimer;
  // An empty date means undecided. If the old one stayed, Complete would keep Success as it is and
  // Drop would leave the State alone.
  CompletedOn = {};
  State = EncounterState::inProgress;
  Allies = std::move(allies);
}

// Only the first scene after its beginning is its own, unless he was sent to the title on the way.
void EncounterInstance::SceneEventHandler_OnSceneLoaded(std::string scene) {
  if (WasNeverEntered() && scene != LoadingScene::SplashScene) LoadedOn = ServerClock::GetServerTime();
}

// By a battle or against a boss, not by the way on which the player leaves.
bool EncounterInstance::IsWonInside() const {
  return IsOfType(EncounterType::baseDefense) || IsOfType(EncounterType::boss);
}

// The date is what marks the battle as decided: from then on Complete no longer works out Success.
// The run itself goes on, with its listeners and counters.
void EncounterInstance::Decide(bool isWon, Engine::DateTime time) {
  State = EncounterState::inProgress;
  Success = isWon;
  CompletedOn = time;
}

void EncounterInstance::Complete(bool success, Engine::DateTime startTime) {
  // Who gets out of an ordinary place alive has won. At a boss or a base defense that isn't
  // enough: unless Success was set before, it stays false.
  if (!IsDecided()) Success = success && (Success || !IsWonInside());
  CompletedOn = startTime;
  // Needs the Success settled above, and StoreGoals needs the counters that EndRun lets go of.
  NoteHowHeFared(/*hasFallen=*/!success);
  StoreGoals();
  EndRun();
  MoveOnAfterRun();
}

// Getting out without a win changes neither number. A fall counts even if the battle had been
// decided as won before.
void EncounterInstance::NoteHowHeFared(bool hasFallen) {
  if (hasFallen) {
    ++Falls;
    OutingsSinceFall = 0;
  } else if (Success) {
    Falls = 0;
  }
}

// Without counters the share is 0 and the goals are not met, apart from a boss's, which follows
// Success. The three Had flags are then true, so the goals still show their stars.
void EncounterInstance::StoreGoals() {
  const Game::EncounterCompletion* counters = EncounterCompletion.get();
  Completion = counters ? counters->ComputeCompletion() : 0;
  // A boss is felled or stands, however many he has called.
  EnnemyGoalCompletion = IsOfType(EncounterType::boss) ? Success : counters && counters->IsEnnemiesGoalCompleted();
  HarvestableGoalCompletion = counters && counters->IsHarvestableGoalCompleted();
  RarityLootGoalCompletion = counters && counters->IsRarityLootGoalCompleted();
  HadEnemies = !counters || counters->HasEnemies();
  HadHarvestables = !counters || counters->HasHarvestables();
  HadRarityLoot = !counters || counters->HasRarityLoot();
}

// Outside of a run there are no counters, and the answer is false.
bool EncounterInstance::IsUntouched() const {
  return EncounterCompletion && EncounterCompletion->ComputeCompletion() == 0;
}

void EncounterInstance::Drop() {
  if (!IsDecided()) State = EncounterState::ready;
  EndRun();
}

void EncounterInstance::EndRun() {
  StartedOn = {};
  IsPaid = false;
  Event::PlayerInventoryEventDispatcher::Unregister(*this);
  Event::EntityEventDispatcher::Unregister(*this);
  Event::SceneEventDispatcher::Unregister(*this);
  EncounterCompletion = nullptr;
}

// Those of events, quests and deaths end with what has brought them about.
void EncounterInstance::MoveOnAfterRun() {
  // A fixed place that was won is completed, except a player's base or an outpost, which is ready
  // again. A random one is completed whether it was won or lost. Other kinds keep their State.
  const bool isFixed = IsGeneratedAs(EncounterGenerationType::fixedEncounter);
  // Who has fallen at a fixed place, or left its boss standing, may try again at once.
  if (isFixed && (!Success || IsOfType(EncounterType::playerBase) || IsOfType(EncounterType::outpost))) {
    State = EncounterState::ready;
  } else if (isFixed || IsGeneratedAs(EncounterGenerationType::randomEncounter)) {
    State = EncounterState::completed;
    IsCompleteSequenceReady = true;
  }
}

void EncounterInstance::TrackRun(Engine::DateTime startedOn, const std::string& weaponName) {
  const bool hasTraded = !productsSpent.empty() || !productsReceived.empty();
  if (auto* tracking = FindTracking()) {
    // LoadedOn may still be that of an earlier run, which would give a negative time. Loaded 12
    // seconds after the start gives 12; not loaded since then gives 0.
    const bool hasLoaded = startedOn != Engine::DateTime() && LoadedOn > startedOn;
    const double loadingSeconds = hasLoaded ? Engine::TotalSeconds(LoadedOn - startedOn) : 0;
    tracking->TrackEncounter(EncounterID() + "_" + RegionID + "_" + FromData(&EncounterData::GeneratedID),
                             ToText(GetDifficulty()), EnemiesKilled, ContainersOpenned, weaponName,
                             hasDied ? Engine::ToText(PlayerPosition) : "", loadingSeconds, minFps_);
    if (hasTraded) {
      tracking->TrackTransaction("TRADE", "encounterComplete", IsCustomLiveEncounter() ? EventID : EncounterID(),
                                 productsSpent, productsReceived);
    }
  }
  if (!hasTraded) return;
  hasDied = false;
  EnemiesKilled = 0;
  ContainersOpenned = 0;
  productsSpent.clear();
  productsReceived.clear();
  PlayerPosition = {0, 0, 0};
}

// The same item is listed once, however often it is reported.
void EncounterInstance::OnItemBroken(Item item) {
  if (item && std::ranges::count(BrokenItems, item) == 0) BrokenItems.push_back(std::move(item));
}

static Engine::Json ProductOfRun(const UsableItemInstance& item) {
  return TrackingManager::CreateTransactionProduct(item.Name(), ToText(item.ItemType()), item.Quantity());
}

void EncounterInstance::EntityEventHandler_OnLootItem(CharacterComponent* receiver, std::string itemID, int quantity) {
  // What allies or others pick up is not the player's loot.
  if (!LevelActors().IsMainCharacter(receiver)) return;
  LootedItems[itemID] += quantity;
  // An item without a row is still reported, with an empty type.
  const auto* data = MetaData().Database.GetObjectAs<UsableItemData>(itemID);
  productsReceived.push_back(
      TrackingManager::CreateTransactionProduct(itemID, data ? ToText(data->ItemType()) : "", quantity));
}

void EncounterInstance::PlayerInventoryEventHandler_OnCollectItem(Item item) {
  productsReceived.push_back(ProductOfRun(*item));
}

void EncounterInstance::PlayerInventoryEventHandler_OnItemSpent(Items items) {
  for (const Item& item : items) productsSpent.push_back(ProductOfRun(*item));
}

// Things he brought along are not in LootedItems, so their destruction isn't reported as spent
// here.
void EncounterInstance::PlayerInventoryEventHandler_OnDestoryItem(Item item) {
  if (LoseLoot(*item)) productsSpent.push_back(ProductOfRun(*item));
}

// The item's quantity counts as what is left of it.
bool EncounterInstance::LoseLoot(const UsableItemInstance& item) {
  // Of 5 looted with 3 left, 3 still count. If he looted 2 and holds 10, it stays 2, since the
  // rest was his before. At 0 the entry goes.
  int* looted = LootedItems.Find(item.ID());
  if (!looted) return false;
  *looted = std::min(*looted, item.Quantity());
  if (*looted == 0) LootedItems.Remove(item.ID());
  return true;
}

}  // namespace Game
