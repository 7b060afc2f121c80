// The encounter that is being played, from its price to its result.
#include "game/profile/map/player_outing.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/network/players/public_player_data.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/debug_player_profile_component.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/encounter_stars.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

PlayerOuting::PlayerOuting(ProfileChanges& changes, PlayerInventories& inventories, PlayerResources& resources,
                           PlayerStock& stock, PlayerEquipment& equipment, PlayerQuests& quests, PlayerMap& map,
                           PlayerPlaces& places, PlayerPeople& people)
    : ProfilePart(changes),
      inventories_(inventories),
      resources_(resources),
      stock_(stock),
      equipment_(equipment),
      quests_(quests),
      map_(map),
      places_(places),
      people_(people) {}

// May put a default encounter in place, and still gives null where none can be made. Methods that
// only want to look read currentEncounter_ instead.
Encounter PlayerOuting::CurrentEncounter() {
  GenerateDefaultEncounter();
  return currentEncounter_;
}

void PlayerOuting::SetCurrentEncounter(Encounter encounter) {
  // A run that is replaced has to be ended first. Setting the same encounter again ends nothing.
  if (currentEncounter_ && currentEncounter_ != encounter) {
    const bool isLeftInTime = encounter && currentEncounter_->IsUntouched();
    // Undone gives the price back, BrokenOff doesn't. Changing to another encounter while this one
    // is untouched is Undone; setting null is so only if the run was never entered.
    EndRun(isLeftInTime || currentEncounter_->WasNeverEntered() ? RunEnding::Undone : RunEnding::BrokenOff);
  }
  currentEncounter_ = std::move(encounter);
  IsGenerateDefaultEncounter = false;
}

// Whatever has ended it: its price, its place, what he has won and what he finds if he comes back are settled here.
void PlayerOuting::EndRun(RunEnding ending, Engine::DateTime time) {
  // There must be a current run, as it is used below without a check. It is taken out first, so
  // that whatever is called from here no longer finds it as the current one.
  const Encounter run = std::exchange(currentEncounter_, nullptr);
  IsGenerateDefaultEncounter = false;
  SetTellsOfBrokenItems(*run, /*tells=*/false);
  // Lost and Left are final: the progress in the room is reset, the shared fight ends and the run
  // is concluded. The other two endings skip Conclude, so they bring no completion and no
  // LastEncounter.
  if (ending == RunEnding::Lost || ending == RunEnding::Left) {
    Fights.NoteProgress(run->Room, {});
    Fights.EndIn(run->Room);
    return Conclude(run, ending == RunEnding::Left, time);
  }
  // What has been met and won so far is noted for InitiateAsGuest, which goes on from it. This
  // comes before GiveBackPriceOf, whose Forget must have the last word about the room.
  if (const auto& counters = run->EncounterCompletion) {
    Fights.NoteProgress(run->Room, {counters->TotalEnemies, run->Success});
  }
  if (ending == RunEnding::Undone) GiveBackPriceOf(*run);
  run->Drop();
  MarkProfileAsChanged(-1);
}

void PlayerOuting::GiveBackPriceOf(EncounterInstance& encounter) {
  // Clearing the flag while reading it means that a price is given back once at most, and never if
  // it wasn't paid.
  if (!std::exchange(encounter.IsPaid, false)) return;
  Fights.Forget(encounter.Room);
  stock_.Deliver(CreateItems(encounter.GetExplorationCost()));
}

Encounter PlayerOuting::BattleBeforeHim(const std::string& encounterID) const {
  return Engine::FirstOrNone(places_.Encounters, [&](const Encounter& place) {
    return place->EncounterID() == encounterID && place->AwaitsItsTry();
  });
}

// Also who has only helped a friend has won the battle of that name that is still before him.
void PlayerOuting::DecideBattle(bool isWon) {
  const Engine::DateTime now = ServerClock::GetServerTime();
  // Needs a current run. TakePartInWin calls this only when the player is in that room.
  currentEncounter_->Decide(isWon, now);
  // A loss stays with the current run; only a win is carried over to his own battle with the same
  // encounter ID.
  const Encounter own = isWon ? BattleBeforeHim(currentEncounter_->EncounterID()) : nullptr;
  if (own) own->Decide(isWon, now);
  MarkProfileAsChanged(-1);
}

// He may have fallen in it, or his line or game has failed.
void PlayerOuting::TakePartInWin(const std::string& room) {
  const SharedFights::Fight* fight = Fights.FindBrokenOff();
  // Only a win in the very room of the fight he broke off counts for him.
  if (!fight || fight->Room != room) return;
  const bool isThere = currentEncounter_ && currentEncounter_->Room == room;
  // Read before the fight is ended in the next step, since fight is a pointer got from Fights.
  const Encounter battle = isThere ? currentEncounter_ : BattleBeforeHim(fight->EncounterID);
  Fights.EndIn(room);
  if (isThere) DecideBattle(/*isWon=*/true);
  // DecideBattle works on the current run, which is not this battle, so his own place is decided
  // directly.
  if (!isThere && battle) battle->Decide(/*isWon=*/true, ServerClock::GetServerTime());
  MarkProfileAsChanged(-1);
  // He may have no such battle of his own, as when he only helped; then there is nothing to tell
  // of.
  if (battle) Event::EncounterEventDispatcher::RaiseEncounterStatusUpdate(battle, true);
}

void PlayerOuting::SetTellsOfBrokenItems(EncounterInstance& encounter, bool tells) {
  for (InventoryBase* equipped :
       std::initializer_list<InventoryBase*>{inventories_.EquippedGears.get(), inventories_.EquippedWeapons.get()}) {
    if (!equipped) continue;
    // Unsubscribes in either case, so that turning it on twice still leaves a single subscription
    // and a broken item is reported once.
    equipped->onItemBroken.Unsubscribe<&EncounterInstance::OnItemBroken>(encounter);
    if (tells) equipped->onItemBroken.Subscribe<&EncounterInstance::OnItemBroken>(encounter);
  }
}

std::string PlayerOuting::EncounterID() const {
  // Without a run this is empty, and the level below is -1; neither call makes a default
  // encounter.
  return currentEncounter_ && currentEncounter_->Data() ? currentEncounter_->Data()->ID() : "";
}

int PlayerOuting::EncounterLevel() const {
  return currentEncounter_ ? currentEncounter_->Level : -1;
}

void PlayerOuting::GenerateDefaultEncounter() {
  if (currentEncounter_) return;
  Engine::Log::Warning("Current encounter is null. Generating default stuff!");
  const auto* debug = Engine::Scenes::FindFirst<DebugPlayerProfileComponent>();
  EncounterData* data =
      FindRow(MetaData().Encounters.encounterData, [](const EncounterData& row) { return row.Enabled(); });
  // Needs both the debug component in the scene and an enabled row. Otherwise the current
  // encounter stays null, which callers of CurrentEncounter have to expect.
  if (!debug || !data) return;
  EncounterFields weather;
  weather.CameraWeathers = debug->CameraWeathers;
  weather.SceneWeathers = debug->SceneWeathers;
  weather.FootStepWeathers = debug->FootStepWeather;
  weather.FlashLight = debug->FlashLight;
  // This writes to the table's own row, not to a copy, and comes before the encounter is created
  // from it.
  data->SetWeather(weather);
  currentEncounter_ = std::make_shared<EncounterInstance>();
  // No price is involved: the encounter doesn't go through ApplyInitiateEncounter, so PayFor is
  // never called for it here.
  currentEncounter_->Create(nullptr, *data, "", /*forceDataID=*/false, nullptr);
  currentEncounter_->Initiate(ServerClock::GetServerTime(), {});
  IsGenerateDefaultEncounter = true;
}

void PlayerOuting::ReportFrameRate() {
  const float seconds = Engine::Time::UnscaledDelta();
  // A frame without duration is left out, as it would divide by zero. A frame of 0.02 seconds
  // reports 50.
  if (currentEncounter_ && seconds > 0) {
    currentEncounter_->SetMinFps(static_cast<uint32_t>(Engine::ToInteger(1 / seconds)));
  }
}

void PlayerOuting::SetCurrentSpecificEncounter(const std::string& id) {
  currentSpecificEncounter_ = id;
  MarkProfileAsChanged();
}

void PlayerOuting::SetPlayerMaxHealthWithPerks(float health) {
  playerMaxHealthWithPerks_ = health;
  updateMaxHealth.Raise();
}

static bool IsOutOfRange(const EncounterInstance& encounter, Engine::Vector3 playerPosition) {
  const WorldMapTravelData* travel = MetaData().WorldMap.WorldMapTravelData;
  // Without travel data there is no limit. A place at the origin counts as having no position, and
  // a player's base can be entered from anywhere.
  if (!travel || encounter.EncounterPosition == Engine::Vector3(0) || encounter.IsOfType(EncounterType::playerBase)) {
    return false;
  }
  const Engine::Vector3 way = encounter.EncounterPosition - playerPosition;
  // Compares squares and so needs no root. A way of (3, 4, 0) gives 25: with a radius of 5 that is
  // still in range, as only more than 25 is too far.
  return glm::dot(way, way) > travel->VisibilityRadius() * travel->VisibilityRadius();
}

// A quest's place opens and rests with the quest.
static bool IsOpenNow(EncounterInstance& encounter) {
  if (encounter.QuestInstance && !encounter.QuestInstance->IsInProgress()) return false;
  // A running timer closes the place, unless the encounter is one that can expire.
  return !encounter.Timer() || encounter.Timer()->IsElapsed(ServerClock::GetServerTime()) || encounter.CanExpire();
}

ResponseStatus PlayerOuting::EntryTo(const Encounter& encounter) const {
  const ResponseStatus status = CheckEntry(encounter);
  // A null encounter has to be kept from IsOpenNow, which dereferences it, and a locked region is
  // the more telling answer.
  const bool isKnown = status != ResponseStatus::InvalidEncounter && status != ResponseStatus::InvalidRegion;
  // Being closed outranks missing resources and distance: a place that is both too dear and
  // resting gives InvalidEncounterState.
  return isKnown && !IsOpenNow(*encounter) ? ResponseStatus::InvalidEncounterState : status;
}

ResponseStatus PlayerOuting::ValidateInitiateEncounter(const Encounter& encounter) const {
  const ResponseStatus status = CheckEntry(encounter);
  // This status is never given for null, so the encounter can be read here.
  if (status == ResponseStatus::InvalidEncounterState) {
    Engine::Log::Warning("Encounter is not in a ready state! State is {0}", encounter->State);
  }
  return status;
}

ResponseStatus PlayerOuting::CheckEntry(const Encounter& encounter) const {
  if (!encounter) return ResponseStatus::InvalidEncounter;
  // An encounter without a region is bound to none and skips this check.
  if (!encounter->RegionID.empty()) {
    const auto region = map_.GetMapRegion(encounter->RegionID);
    if (!region || region->State() != RegionState::unlocked) return ResponseStatus::InvalidRegion;
  }
  if (encounter->IsOnCooldown() || encounter->IsCompleted()) return ResponseStatus::InvalidEncounterState;
  // Until the FTUE is completed neither price nor distance counts, but region and state already
  // do.
  if (!quests_.IsFTUECompleted) return ResponseStatus::Success;
  if (!resources_.HasEnoughResources(encounter->GetExplorationCost())) return ResponseStatus::NotEnoughResources;
  // Distance is checked last, so someone who is too far away and also lacks the price hears of the
  // price.
  return IsOutOfRange(*encounter, map_.WorldMapPosition) ? ResponseStatus::OutOfRange : ResponseStatus::Success;
}

Engine::DateTime PlayerOuting::ApplyInitiateEncounter(Encounter encounter, List<PublicPlayerData> allies,
                                                      Engine::DateTime startTime) {
  const auto trace = SLog::ScopeTrace(LogCat::Quest, *this);
  // Ends the former run before the new one is paid for, so that a price given back can already be
  // used for this one.
  SetCurrentEncounter(encounter);
  LastEncounter = nullptr;
  // A default time stands for now. The time really used is read back from StartedOn at the end.
  encounter->Initiate(startTime == Engine::DateTime() ? ServerClock::GetServerTime() : startTime, std::move(allies));
  // That of an invitation or a visit stands nowhere on this map.
  if (encounter->EncounterPosition != Engine::Vector3(0)) map_.WorldMapPosition = encounter->EncounterPosition;
  SetTellsOfBrokenItems(*encounter, /*tells=*/true);
  PayFor(*encounter);
  return encounter->StartedOn;
}

void PlayerOuting::PayFor(EncounterInstance& encounter) {
  // What the removal returns is what it couldn't take, so the price counts as paid only if nothing
  // is left over. GiveBackPriceOf relies on this flag.
  encounter.IsPaid = stock_.TryRemoveItemFromBackpackAndStash(encounter.GetExplorationCost()).empty();
  MarkProfileAsChanged(-1);
}

Engine::Task<DateTimeServerResponse> PlayerOuting::InitiateEncounterRequest(Token, Encounter encounter,
                                                                            std::vector<std::string> allyIDs) {
  const auto trace = SLog::ScopeTrace(LogCat::Quest, *this);
  DateTimeServerResponse response{{ValidateInitiateEncounter(encounter)}};
  // A refused start changes nothing and posts no transaction.
  if (response.Status != ResponseStatus::Success) co_return response;
  List<PublicPlayerData> allies = people_.Players;
  // Works on a copy, so the known players stay as they are. IDs that belong to none of them are
  // dropped without an error.
  std::erase_if(allies, [&](const auto& player) { return std::ranges::count(allyIDs, player->BackendID) == 0; });
  response.Time = ApplyInitiateEncounter(encounter, std::move(allies));
  co_await PostTransaction();
  co_return response;
}

Engine::Task<DateTimeServerResponse> PlayerOuting::InitiateEncounterTask(Token token, Encounter encounter,
                                                                         List<PublicPlayerData> selectedAllies) {
  const auto trace = SLog::ScopeTrace(LogCat::Quest, *this);
  std::vector<std::string> allyIDs;
  for (const auto& ally : selectedAllies) allyIDs.push_back(ally->BackendID);
  // Awaits the task instead of just returning it, so that the trace lasts until the request is
  // done.
  co_return co_await PassThroughTask(token, InitiateEncounterRequest(token, encounter, allyIDs));
}

// Unless his run begins, it counts nothing and never ends.
void PlayerOuting::InitiateAsGuest(EncounterInstance& encounter) {
  // Initiate comes first, because the counters are used right after it without a check. A guest
  // pays nothing, and the encounter isn't made the current one here.
  encounter.Initiate(ServerClock::GetServerTime(), {});
  const SharedFights::Progress earlier = Fights.ProgressIn(encounter.Room);
  // If 7 enemies were met in this room before, the count goes on after those 7.
  encounter.EncounterCompletion->GoOnAfter(earlier.EnemiesMet);
  encounter.Success = earlier.IsWon;
  SetTellsOfBrokenItems(encounter, /*tells=*/true);
}

ResponseStatus PlayerOuting::ValidateCompleteEncounter() {
  const auto encounter = CurrentEncounter();
  if (!encounter) return ResponseStatus::InvalidEncounter;
  // A run in which nothing has been explored yet can't be completed.
  return encounter->IsUnexplored() ? ResponseStatus::InvalidEncounterState : ResponseStatus::Success;
}

Engine::DateTime PlayerOuting::ApplyCompleteEncounter(bool success, Engine::DateTime startTime) {
  if (startTime == Engine::DateTime()) startTime = ServerClock::GetServerTime();
  // EndRun needs a current run, and this call may still supply the default one.
  if (!CurrentEncounter()) throw Engine::MissingReference();
  // Both endings lead to Conclude, which gets success back as whether the ending is Left.
  EndRun(success ? RunEnding::Left : RunEnding::Lost, startTime);
  return startTime;
}

void PlayerOuting::Conclude(const Encounter& run, bool success, Engine::DateTime time) {
  // Read before anything is completed, so that the tracked duration doesn't depend on what
  // Complete does to the start time.
  const Engine::DateTime startedOn = run->StartedOn;
  List<EncounterInstance> ending = places_.Encounters;
  // Keeps the player's own places with the ID of this run; they are completed in its stead.
  std::erase_if(ending, [&](const auto& encounter) { return encounter->ID != run->ID; });
  if (ending.empty()) ending.push_back(run);  // a guest's is none of his own
  // Every place counts the outing, and does so before Complete is called, so that the place just
  // played has counted it too.
  for (const auto& encounter : places_.Encounters) ++encounter->OutingsSinceFall;
  for (const auto& encounter : ending) CompleteAndTrack(*encounter, success, time);
  if (auto* tracking = FindTracking()) {
    tracking->TrackTimeInEncounter(Engine::TotalSeconds(time - startedOn), run->EncounterID(), success);
  }
  LastEncounter = run;
  // Only a successful run with loot sets the flag. A lost or empty one leaves it as it was.
  if (success && !run->LootedItems.empty()) map_.IsBackpackTransfered = true;
  Engine::Log::Information("Completed encounter: {0}:{1} {2} {3}", run->ID, run->EncounterID(), run->State,
                           run->IsCompleted());
  // A random encounter is gone after one outing, won or lost. run still holds it for the lines
  // below.
  if (run->IsGeneratedAs(EncounterGenerationType::randomEncounter)) places_.RemoveEncounter(run);
  MarkProfileAsChanged();
  // That of an event stays open until the event ends, but its quest waits for a win.
  const bool isWonAtEvent =
      run->Success && StarsEarned(*run) > 0 && run->IsGeneratedAs(EncounterGenerationType::eventEncounter);
  // Raised last, so that handlers find the places, LastEncounter and the backpack flag settled. An
  // event's run that was won without a single star doesn't count as won here.
  if (run->IsCompleted() || isWonAtEvent) Event::EncounterEventDispatcher::RaiseEncounterCompleted(run);
}

void PlayerOuting::CompleteAndTrack(EncounterInstance& encounter, bool success, Engine::DateTime time) {
  // Kept from before Complete, for the same reason as in Conclude.
  const Engine::DateTime startedOn = encounter.StartedOn;
  encounter.Complete(success, time);
  const auto weapons = equipment_.GetEquippedWeapons();
  encounter.TrackRun(startedOn, weapons.empty() ? "" : weapons.front()->Name());
}

// Friends may hold the gate until he is back.
static bool IsOpenBattle(const EncounterInstance& run) {
  // Once decided, such a battle is concluded like any other run.
  return run.IsOfType(EncounterType::baseDefense) && run.Data()->OnlineEncounter() && !run.IsDecided();
}

// Of one whose line has dropped nothing is known to have begun. That of a friend is none of his places.
void PlayerOuting::EndBrokenOffRun() {
  const auto isRunning = [](const Encounter& encounter) {
    // The state alone isn't enough: a run without a start time has never begun.
    return encounter->State == EncounterState::inProgress && encounter->StartedOn != Engine::DateTime();
  };
  // The current run comes first, as a friend's can't be found among the places. Otherwise the
  // first running place is taken.
  const Encounter run = currentEncounter_ ? currentEncounter_ : Engine::FirstOrNone(places_.Encounters, isRunning);
  if (!run || !quests_.IsFTUECompleted) return;
  // EndRun and ApplyCompleteEncounter work on the current run, so one found among the places has
  // to become it first.
  currentEncounter_ = run;
  if (run->WasNeverEntered()) return EndRun(RunEnding::Undone);
  const bool hasFallen = PlayerHealthPercent <= 0;
  if (hasFallen) {
    // Settled before the battle is looked at, so that whoever has fallen bears the loss even if
    // the fight stays open.
    inventories_.LoseByFall(PlayerInventories::AmongThese(inventories_.TakeByFall(), /*tools=*/false));
  }
  if (IsOpenBattle(*run)) return EndRun(RunEnding::BrokenOff);
  // Whoever was still alive is treated as having left by himself, which counts as success.
  ApplyCompleteEncounter(!hasFallen);
  // Conclude has just set it; a run that was broken off isn't kept as the last one played.
  LastEncounter = nullptr;
}

Engine::Task<DateTimeServerResponse> PlayerOuting::CompleteEncounterRequest(Token) {
  DateTimeServerResponse response{{ValidateCompleteEncounter()}};
  co_await ApplyIfValid(response.Status, [&] { response.Time = ApplyCompleteEncounter(true); });
  co_return response;
}

Engine::Task<DateTimeServerResponse> PlayerOuting::CompleteEncounterTask(Token token) {
  return PassThroughTask(token, CompleteEncounterRequest(token));
}

Engine::DateTime PlayerOuting::ApplyReturnToHomebase(bool success, Engine::DateTime startTime) {
  // Asks for the field and not for CurrentEncounter(), so that going home never makes a default
  // encounter. Without a run the given time is returned unchanged.
  if (currentEncounter_) startTime = ApplyCompleteEncounter(success, startTime);
  map_.CurrentViewMode = CameraViewMode::homebase;
  MarkProfileAsChanged();
  return startTime;
}

Engine::Task<DateTimeServerResponse> PlayerOuting::ReturnToHomebaseRequest(Token, bool success) {
  // Values in braces are evaluated from left to right, so the check sees the state from before the
  // return.
  const DateTimeServerResponse response{{ValidateReturnToHomebase(success)}, ApplyReturnToHomebase(success)};
  co_await PostTransaction();
  co_return response;
}

Engine::Task<DateTimeServerResponse> PlayerOuting::ReturnToHomebaseTask(Token token, bool success) {
  return PassThroughTask(token, ReturnToHomebaseRequest(token, success));
}

}  // namespace Game
