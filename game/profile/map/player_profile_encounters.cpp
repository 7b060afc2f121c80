// Which encounters the player's map has.
#include <algorithm>

#include "engine/scene/scene.h"
#include "game/data/cells/value_cells.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/items/timer_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"

namespace Game {

// Scans the list in order and returns the first encounter whose ID matches and which the predicate
// accepts, or null. Several instances may share an ID, because CreateEncounter reuses one only for
// unique data, so the predicate decides which of them counts.
template <class Test>
static std::shared_ptr<EncounterInstance> FindEncounter(const SavedProfile& profile, const std::string& encounterID,
                                                        Test isWanted) {
  for (const auto& encounter : profile.Encounters) {
    if (encounter->EncounterID() == encounterID && isWanted(*encounter)) return encounter;
  }
  return nullptr;
}

static bool IsOfAQuest(const EncounterInstance& encounter) {
  return encounter.IsGeneratedAs(EncounterGenerationType::questEncounter);
}

// For unique data, a valid instance with the same ID is reused: it only gets the new placement,
// while region, level and quest of this call are ignored and no event is raised. Otherwise each
// call adds a new instance.
std::shared_ptr<EncounterInstance> PlayerProfileComponent::CreateEncounter(
    EncounterData& data, Engine::GameObject* placement, const std::string& regionID, bool forceDataID, int level,
    std::shared_ptr<QuestInstance> questInstance) {
  if (data.Unique()) {
    if (auto known = FindEncounter(*this, data.ID(), [](const auto& encounter) { return !encounter.IsInvalid(); })) {
      known->SetUIPlacement(placement);
      return known;
    }
  }
  const auto encounter = std::make_shared<EncounterInstance>();
  encounter->Create(placement, data, regionID, forceDataID, std::move(questInstance));
  // A level below 1 means the level of the HQ, but at least 1: with -1 an HQ level of 7 gives 7,
  // and an HQ level of 0 gives 1.
  encounter->Level = level >= 1 ? level : std::max(1, HQLevel());
  // Listed before the event is raised, so that a listener already finds it in Encounters.
  Encounters.push_back(encounter);
  Event::EncounterEventDispatcher::RaiseNewEncounterCreated(encounter);
  return encounter;
}

// The result only tells whether there was a quest. True is returned and the spawn event raised
// even if no encounter was found or could be created for its ID.
bool PlayerProfileComponent::CreateOrEnableQuestEncounter(std::shared_ptr<QuestInstance> questInstance) {
  if (!questInstance) return false;
  const std::string id = questInstance->EncounterID;
  std::shared_ptr<EncounterInstance> encounter = FindEncounter(*this, id, IsOfAQuest);
  EncounterData* data = MetaData().GetEncounter(id);
  if (!encounter && data && data->EncounterGeneration() == EncounterGenerationType::questEncounter) {
    data->SetEnabled(true);
    encounter = CreateEncounter(*data, nullptr, "", /*forceDataID=*/false, -1, questInstance);
  }
  if (encounter) {
    encounter->Level = std::max(1, HQLevel());  // he may have grown since a repeatable quest last led there
    encounter->QuestInstance = questInstance;
    encounter->IsRevealed = true;
  }
  Event::EncounterEventDispatcher::RaiseSpawnEncounter(id, questInstance);
  return true;
}

// An encounter with a marker leaves the list here; one without stays in it as completed. The local
// pointer keeps a removed one alive for the event at the end.
void PlayerProfileComponent::EncounterQuestCompleted(const std::string& encounterID) {
  const auto encounter = FindEncounter(*this, encounterID, IsOfAQuest);
  if (!encounter) return;
  encounter->State = EncounterState::completed;
  encounter->IsCompleteSequenceReady = true;
  if (encounter->UIPlacement) RemoveEncounter(encounter);
  MarkProfileAsChanged();
  Event::EncounterEventDispatcher::RaiseEncounterCompleted(encounter);
}

// Taken by value, so the instance outlives its erasure from the list and its marker can still be
// reached. Clearing UIPlacement keeps a second call from destroying the marker again.
void PlayerProfileComponent::RemoveEncounter(std::shared_ptr<EncounterInstance> encounter) {
  if (!encounter) return;
  std::erase(Encounters, encounter);
  if (encounter->UIPlacement) Engine::Destroy(*encounter->UIPlacement);
  encounter->UIPlacement = nullptr;
}

// Removes the first encounter with this ID, however it was generated. An ID that isn't found ends
// as null in the overload above, which ignores it.
void PlayerProfileComponent::RemoveEncounter(const std::string& encounterID) {
  if (!encounterID.empty()) RemoveEncounter(FindEncounter(*this, encounterID, [](const auto&) { return true; }));
}

void PlayerProfileComponent::CleanupDeadEncounters() {
  const size_t count = std::erase_if(Encounters, [](const auto& encounter) { return encounter->IsInvalid(); });
  Engine::Log::Warning("Found {0} dead encounters.", count);
}

static int SecondsBetweenEncounterResets() {
  const WorldMapTravelData* travel = MetaData().WorldMapTravelData;
  if (travel && !travel->ResetRandomEncounterInterval().empty()) {
    return StringToTimerDurationConverter::ConvertDurationToSec(travel->ResetRandomEncounterInterval());
  }
  Engine::Log::Error("EncounterResetStartTime is empty so by default reset random encounter every 24h");
  return StringToTimerDurationConverter::ConvertDurationToSec("24h");
}

// Without a timer, the first call only starts one and leaves the encounters alone. While it runs,
// nothing happens and the result is false. Once it has elapsed, the random encounters go and the
// next interval counts from now, not from the end of the last.
bool PlayerProfileComponent::ResetRandomEncounters() {
  if (EncounterResetTime) {
    if (!EncounterResetTime->IsElapsed(GetServerTime())) return false;
    // Goes through a copy, because RemoveEncounter erases from Encounters and would invalidate the
    // iterators of a loop over it.
    for (const auto& encounter : List<EncounterInstance>(Encounters)) {
      if (encounter->IsGeneratedAs(EncounterGenerationType::randomEncounter)) RemoveEncounter(encounter);
    }
  }
  EncounterResetTime = TimerInstance(TimerType::ResetEncounter, GetServerTime(), SecondsBetweenEncounterResets());
  MarkProfileAsChanged();
  return true;
}

std::optional<TimerInstance> PlayerProfileComponent::CreateCooldownTimer(int durationSec,
                                                                         Engine::DateTime startTime) const {
  return CreateTimer(TimerType::Producing, durationSec, /*instant=*/false, startTime);
}

}  // namespace Game
