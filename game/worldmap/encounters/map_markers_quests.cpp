// Where the encounters stand that quests ask for.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/random.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

static void FollowCooldown(EncounterInstance& encounter) {
  // An encounter in progress keeps its state when the timer runs out. While the timer still runs
  // the state is set to cooldown; with no timer and nothing elapsed it stays as it was.
  if (encounter.IsTimerElapsed(ServerClock::GetServerTime())) {
    if (encounter.State != EncounterState::inProgress) encounter.State = EncounterState::ready;
  } else if (encounter.Timer()) {
    encounter.State = EncounterState::inCooldown;
  }
}

void MapMarkers::UpdateQuestEncounter() {
  if (!map_.Generator().EnableNewEncounter) return;
  const auto encounters = EncountersWhere([](EncounterInstance& encounter) {
    // A completed one is still taken while it has a timer, because it can become ready again.
    return encounter.IsGeneratedAs(EncounterGenerationType::questEncounter) &&
           (!encounter.IsCompleted() || encounter.Timer());
  });
  for (const Encounter& encounter : encounters) {
    FollowCooldown(*encounter);
    EnableQuestEncounter(encounter);
  }
  if (!encounters.empty()) map_.TriggerAllRegionsUpdated();
}

void MapMarkers::EnableQuestEncounter(const std::string& id) {
  const Encounter encounter = id.empty() ? nullptr : map_.GetEncounter(id);
  if (!encounter) return;
  FollowCooldown(*encounter);  // a raid is back on the map as soon as the last one is over
  EnableQuestEncounter(encounter);
  if (EncounterComponent* marker = MarkerOf(*encounter)) marker->OnUIInit();  // it may have got another level
}

void MapMarkers::EnableQuestEncounter(const Encounter& encounter) {
  // When the link to the quest is missing it is found again by ID. If the quest is no longer in
  // the book, the encounter is removed for good.
  if (!encounter->QuestInstance && !encounter->QuestID.empty()) {
    const auto quest = Engine::FirstOrNone(Profile().Quests.Grimoire, encounter->QuestID, &QuestInstance::QuestID);
    if (!quest) return RemoveEncounter(encounter);
    encounter->SetQuestInstance(quest);
  }
  EncounterData* data = encounter->Data();
  // An encounter with a marker stays where it is, so repeated calls do not move it or clear its
  // surroundings again.
  if (encounter->UIPlacement || !data) return;
  // A position of "." leaves the choice open; any other is the key of a named point, which is
  // cleared for the encounter.
  const auto point =
      data->Position() == "." ? ChooseFreePoint(data->EncounterType()) : ClearNamedPoint(data->Position());
  // The row and the encounter are not touched until a point is found; without one, a later call
  // can try again.
  if (!point) return;
  data->SetEnabled(true);
  encounter->IsRevealed = true;
  encounter->RegionID = point->Region->RegionID();
  Bind(Place(data->ID(), *point->Point, point->Position()), encounter);
}

// Random encounters around it go for good; others only lose their markers.
std::optional<PointOfInterest> MapMarkers::ClearNamedPoint(const std::string& key) {
  const auto point = map_.FindPOI(key);
  if (!point) return {};
  if (!point->IsFree()) Engine::DestroyNow(*point->Point->Children().front());
  const auto isInTheWay = [&](const EncounterInstance& other) {
    return other.UIPlacement && !other.IsGeneratedAs(EncounterGenerationType::questEncounter) &&
           glm::distance(other.UIPlacement->Transform.Position(), point->Position()) <=
               MetaData().WorldMap.WorldMapTravelData->EncounterSpawnDistance();
  };
  for (const Encounter& other : EncountersWhere(isInTheWay)) {
    if (other->IsGeneratedAs(EncounterGenerationType::randomEncounter)) {
      RemoveEncounter(other);
    } else {
      TakeOff(*other);
    }
  }
  return point;
}

// The marker of a random encounter stands on a point without being its child. It may still have to be made.
static Encounter FindRandomEncounterOn(const PointOfInterest& point) {
  // Closer than 1 unit counts as on the point. The match need not be exact, since such a marker is
  // put at the nearest walkable spot.
  const auto found = EncountersWhere([&](const EncounterInstance& other) {
    return other.IsGeneratedAs(EncounterGenerationType::randomEncounter) && other.IsActive() &&
           glm::distance(other.EncounterPosition, point.Position()) < 1;
  });
  return found.empty() ? nullptr : found.front();
}

// And a fixed encounter can stand nowhere else.
static bool IsKeptForARow(const PointOfInterest& point) {
  for (const EncounterData* row : MetaData().Encounters.GetEncounters(/*force=*/true)) {
    if (row->Position() == point.Key) return true;
  }
  return false;
}

std::optional<PointOfInterest> MapMarkers::ChooseFreePoint(EncounterType type) {
  // Without a home base a raid is placed like any other, which also ensures that the base exists
  // where the distance is measured below.
  const bool isRaid = type == EncounterType::baseDefense && map_.Homebase();
  std::vector<PointOfInterest> points = map_.AvailablePOI();
  // The marker of a random encounter is not a child of the point, hence the extra test. A raid
  // skips it, because the encounter on its chosen point is removed at the end.
  std::erase_if(points, [=](const PointOfInterest& point) {
    return !point.Region->IsUnlocked() || !point.IsFree() || IsKeptForARow(point) ||
           (!isRaid && FindRandomEncounterOn(point));
  });
  if (points.empty()) return {};
  if (!isRaid) {
    return points[Engine::Random::Shared().Range(0, static_cast<int>(points.size()))];
  }
  // A raid gathers as near to the base as there is room, and drives a random encounter away for it.
  const auto fromHome = [home = map_.Homebase()->Transform.Position()](const PointOfInterest& point) {
    return glm::distance(point.Position(), home);
  };
  // lower_bound needs the points in order of distance. With points at 10, 30 and 60 and a setting
  // of 25 it gives the one at 30. With a setting of 100 it gives the end, and the nearest point is
  // taken.
  std::ranges::stable_sort(points, {}, fromHome);
  const auto clear =
      std::ranges::lower_bound(points, MetaData().WorldMap.WorldMapTravelData->EncounterSpawnDistance(), {}, fromHome);
  const PointOfInterest chosen = clear == points.end() ? points.front() : *clear;
  // Nothing happens if the point has no random encounter: RemoveEncounter returns on null.
  RemoveEncounter(FindRandomEncounterOn(chosen));
  return chosen;
}

}  // namespace Game
