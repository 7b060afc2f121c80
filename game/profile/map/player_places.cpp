// Which encounters the player's map has.
#include "game/profile/map/player_places.h"

#include <algorithm>

#include "engine/scene/scene.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/data/cells/value_cells.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/items/timer_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

// Creates, finds, completes and removes the encounters in the shared list Encounters. A quest
// finds its encounter by identifier or has it made by CreateEncounter, which names it, sets its
// level, puts it in the list and then raises an event. Removal by RemoveEncounter also destroys
// the marker on the map. Random encounters are cleared together when EncounterResetTime has
// elapsed, and a new period starts from the server's time.
template <class Test>
static Encounter FindEncounter(const SavedPlaces& places, const std::string& encounterID, Test isWanted) {
  for (const auto& encounter : places.Encounters) {
    if (encounter->EncounterID() == encounterID && isWanted(*encounter)) return encounter;
  }
  return nullptr;
}

// Serves as the test for FindEncounter, so that an encounter with the same identifier but of
// another origin isn't taken for the quest's.
static bool IsOfAQuest(const EncounterInstance& encounter) {
  return encounter.IsGeneratedAs(EncounterGenerationType::questEncounter);
}

// Two of a kind are told apart by their names, as long as the row has enough.
static void DrawName(EncounterInstance& encounter, EncounterData& data, const SavedPlaces& places) {
  // Must run before the encounter is in the list, or it would find its own name taken. After the
  // draw the names are tried in the order of the row: with A, B and C, where A and B are taken, a
  // draw of A ends at C. When all are taken, the last one stays.
  encounter.NameID = data.DrawName();
  for (const std::string& name : data.Names()) {
    const auto hasName = [&](const auto& other) { return other->Name() == encounter.Name(); };
    if (std::ranges::none_of(places.Encounters, hasName)) return;
    encounter.NameID = name;
  }
}

PlayerPlaces::PlayerPlaces(ProfileChanges& changes, const PlayerHomebase& homebase)
    : ProfilePart(changes), homebase_(homebase) {}

Encounter PlayerPlaces::CreateEncounter(EncounterData& data, Engine::GameObject* placement, const std::string& regionID,
                                        bool forceDataID, int level, Quest questInstance) {
  // For a unique row that is already there, only the marker changes: level, region and quest are
  // ignored and no event is raised. An invalid one doesn't count, so a new one is made beside it.
  if (data.Unique()) {
    if (auto known = FindEncounter(*this, data.ID(), [](const auto& encounter) { return !encounter.IsInvalid(); })) {
      known->SetUIPlacement(placement);
      return known;
    }
  }
  const auto encounter = std::make_shared<EncounterInstance>();
  DrawName(*encounter, data, *this);
  encounter->Create(placement, data, regionID, forceDataID, std::move(questInstance));
  // A level of 5 stays 5; with 0 or -1 the headquarters decides, and even there the result is at
  // least 1.
  encounter->Level = level >= 1 ? level : std::max(1, homebase_.HQLevel());
  Encounters.push_back(encounter);
  // Raised after the encounter has joined the list, so that listeners can find it there.
  Event::EncounterEventDispatcher::RaiseNewEncounterCreated(encounter);
  return encounter;
}

// False only means that there was no quest. The result is true, and the spawn event is raised,
// even when no encounter was found or could be made.
bool PlayerPlaces::CreateOrEnableQuestEncounter(Quest questInstance) {
  if (!questInstance) return false;
  const std::string id = questInstance->EncounterID;
  Encounter encounter = FindEncounter(*this, id, IsOfAQuest);
  EncounterData* data = MetaData().Encounters.GetEncounter(id);
  // A row of another kind is refused, as IsOfAQuest wouldn't find its encounter the next time.
  if (!encounter && data && data->EncounterGeneration() == EncounterGenerationType::questEncounter) {
    data->SetEnabled(true);
    encounter = CreateEncounter(*data, nullptr, "", /*forceDataID=*/false, -1, questInstance);
  }
  // Applies to a found encounter as well as a new one, so a repeated quest takes over the old
  // encounter with its current level.
  if (encounter) {
    if (encounter->IsCompleted()) encounter->Reset();     // by an earlier round that ended away from the map
    encounter->Level = std::max(1, homebase_.HQLevel());  // he may have grown since a repeatable quest last led there
    encounter->QuestInstance = questInstance;
    encounter->IsRevealed = true;
  }
  Event::EncounterEventDispatcher::RaiseSpawnEncounter(id, questInstance);
  return true;
}

void PlayerPlaces::EncounterQuestCompleted(const std::string& encounterID) {
  const auto encounter = FindEncounter(*this, encounterID, IsOfAQuest);
  if (!encounter) return;
  encounter->State = EncounterState::completed;
  encounter->IsCompleteSequenceReady = true;
  // Without a marker it stays in the list as completed, and CreateOrEnableQuestEncounter resets it
  // when the quest comes again. The local pointer keeps a removed one alive for the event below.
  if (encounter->UIPlacement) RemoveEncounter(encounter);
  MarkProfileAsChanged();
  Event::EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
}

// The pointer is taken by value, so the encounter outlives its erasure from the list, even if the
// caller passed the list's own element. Marking the profile is left to callers such as
// ResetRandomEncounters.
void PlayerPlaces::RemoveEncounter(Encounter encounter) {
  if (!encounter) return;
  std::erase(Encounters, encounter);
  if (encounter->UIPlacement) Engine::Destroy(*encounter->UIPlacement);
  // Others may still hold the encounter and mustn't reach the destroyed marker through it.
  encounter->UIPlacement = nullptr;
}

void PlayerPlaces::RemoveEncounter(const std::string& encounterID) {
  // Takes the first with this identifier, whatever its origin. If there is none, the other
  // overload gets null and returns.
  if (!encounterID.empty()) RemoveEncounter(FindEncounter(*this, encounterID, [](const auto&) { return true; }));
}

void PlayerPlaces::CleanupDeadEncounters() {
  const size_t count = std::erase_if(Encounters, [](const auto& encounter) { return encounter->IsInvalid(); });
  Engine::Log::Warning("Found {0} dead encounters.", count);
}

static int SecondsBetweenEncounterResets() {
  const WorldMapTravelData* travel = MetaData().WorldMap.WorldMapTravelData;
  if (travel && !travel->ResetRandomEncounterInterval().empty()) {
    return StringToTimerDurationConverter::ConvertDurationToSec(travel->ResetRandomEncounterInterval());
  }
  Engine::Log::Error("EncounterResetStartTime is empty so by default reset random encounter every 24h");
  return StringToTimerDurationConverter::ConvertDurationToSec("24h");
}

// Without a timer, as on the first call, nothing is removed and only the period begins. While the
// timer runs, nothing changes and the result is false.
bool PlayerPlaces::ResetRandomEncounters() {
  if (EncounterResetTime) {
    if (!EncounterResetTime->IsElapsed(ServerClock::GetServerTime())) return false;
    // Goes through a copy, since RemoveEncounter erases from Encounters and would invalidate the
    // loop's iterators.
    for (const auto& encounter : List<EncounterInstance>(Encounters)) {
      if (encounter->IsGeneratedAs(EncounterGenerationType::randomEncounter)) RemoveEncounter(encounter);
    }
  }
  // Counts from now and not from the end of the old period, so missed periods don't pile up: with
  // an interval of 24 hours, a call after three days resets once, and the next reset is due 24
  // hours later.
  EncounterResetTime =
      TimerInstance(TimerType::ResetEncounter, ServerClock::GetServerTime(), SecondsBetweenEncounterResets());
  MarkProfileAsChanged();
  return true;
}

// Only hands the timer back; nothing here keeps it, so the caller has to store it.
std::optional<TimerInstance> PlayerPlaces::CreateCooldownTimer(int durationSec, Engine::DateTime startTime) const {
  return CreateTimer(TimerType::Producing, durationSec, /*instant=*/false, startTime);
}

}  // namespace Game
