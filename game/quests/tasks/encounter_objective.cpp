/*
 * Ties an objective to one world-map encounter and answers whether a given encounter, or the one
 * the player is in, counts for it. With IsRandomEncounter set, the nearest playable random
 * encounter is picked at Initialize and again whenever a new random one is created, and its ID is
 * written back into EncounterID. Otherwise the ID from the graph stands, and FindEncounter looks
 * it up in the profile on demand. Both ways keep their result in encounter_. The free functions at
 * the end work on the whole map and need no objective.
 */
#include "game/quests/tasks/encounter_objective.h"

#include <algorithm>
#include <limits>

#include "engine/reflect/description.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static const Engine::Described<EncounterObjective> encounterObjectiveClass("Game.EncounterObjective");

void EncounterObjective::Describe(Engine::ClassDescription<EncounterObjective>& about) {
  about.Base<HighlightingObjective>()
      .Field<&EncounterObjective::EncounterID>("EncounterID")
      .Field<&EncounterObjective::IsRandomEncounter>("IsRandomEncounter");
}

static bool IsRandom(const EncounterInstance& encounter) {
  return encounter.IsGeneratedAs(EncounterGenerationType::randomEncounter);
}

// The pick comes first, so EncounterID already holds the picked encounter when the base's
// Initialize runs.
void EncounterObjective::Initialize() {
  if (IsRandomEncounter.Get()) GetRandomEncounter();
  HighlightingObjective::Initialize();
}

// When no encounter qualifies, the earlier pick and EncounterID both stay as they were.
void EncounterObjective::GetRandomEncounter() {
  if (const Encounter nearest = NearestRandomEncounter()) {
    encounter_ = nearest;
    EncounterID.Set(nearest->EncounterID());
  }
}

void EncounterObjective::EncounterEventHandler_NewEncounterCreated(Encounter encounter) {
  if (!IsRandomEncounter.Get() || !encounter || !IsRandom(*encounter)) return;
  GetRandomEncounter();
  // The marker of the former pick must go first: the PointAt methods overwrite the stored
  // withdrawal without running it, so the old marker could no longer be taken back.
  Highlight(false);
  FollowTracking();
}

// An encounter once kept is returned without looking at EncounterID again. A miss is not
// remembered, so each later call searches, and warns, anew until the profile has the encounter.
const Encounter& EncounterObjective::FindEncounter() {
  const std::string id = EncounterID.Get();
  if (encounter_ || id.empty()) return encounter_;
  const auto found = std::ranges::find(Profile().Places.Encounters, id, &EncounterInstance::EncounterID);
  if (found != Profile().Places.Encounters.end()) {
    encounter_ = *found;
  } else {
    Engine::Log::Warning("[QuestObjectiveEncounter] Encounter with ID:[{0}] not found !", id);
  }
  return encounter_;
}

bool EncounterObjective::IsNamed(const std::string& encounterID) const {
  return EncounterID.Get().empty() || EncounterID.Get() == encounterID;
}

bool EncounterObjective::Qualifies(const EncounterInstance& encounter) const {
  return IsRandomEncounter.Get() ? IsRandom(encounter) : IsNamed(encounter.EncounterID());
}

// An empty EncounterID is no wildcard here, unlike in IsNamed: the current encounter must have
// that very ID.
bool EncounterObjective::IsPlayerInIt() const {
  if (!Profile().Outing.HasEncounter()) return false;
  const Encounter current = Profile().Outing.CurrentEncounter();
  return IsRandomEncounter.Get() ? IsRandom(*current) : current->Data() && current->EncounterID() == EncounterID.Get();
}

Engine::GameObject* MarkerOf(const Encounter& encounter) {
  return encounter ? encounter->UIPlacement.Get() : nullptr;
}

static bool IsInUnlockedRegion(const EncounterInstance& encounter) {
  return std::ranges::any_of(Profile().Map.Regions, [&](const auto& region) {
    return region->ID() == encounter.RegionID && region->State() == RegionState::unlocked;
  });
}

Encounter NearestRandomEncounter() {
  Encounter nearest;
  float least = std::numeric_limits<float>::max();
  for (const auto& encounter : Profile().Places.Encounters) {
    if (!IsRandom(*encounter) || encounter->State != EncounterState::ready || !encounter->UIPlacement) continue;
    const float distance = glm::distance(encounter->UIPlacement->Transform.Position(), Profile().Map.WorldMapPosition);
    // The scan of the regions comes last, so it runs only for encounters at least as near as the
    // best so far. Equal distances pass: of 5, 3 and 3, all in unlocked regions, the third is
    // taken.
    if (distance > least || !IsInUnlockedRegion(*encounter)) continue;
    nearest = encounter;
    least = distance;
  }
  return nearest;
}

// A region that is locked at the time of the call is passed over, so one that unlocks later gets
// nothing from it.
void ChangeRandomEncounterSpawnChancePercent(float percent) {
  for (const auto& region : Profile().Map.Regions) {
    if (region->State() == RegionState::unlocked && region->Data()) {
      region->Data()->SetEncounterChancePercentOverride(percent);
    }
  }
}

}  // namespace Game
