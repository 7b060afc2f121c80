/*
 * Brings the map's event encounters into line with the live events on offer. LoadEventEncounter
 * first drops custom encounters whose event is gone, then makes or refreshes those on offer, and
 * last validates the uncompleted ones in the profile. That order matters, because Validate reads
 * the row that generation assigns. Encounters live in the profile's shared list, and their markers
 * are placed through the map.
 */
#include "game/worldmap/encounters/live_encounters.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/live/live_event_utils.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

static bool IsOpenToThePlayer(const LiveEvent& event) {
  const auto isHisTier = [](const EventTier& tier) { return tier.IsEventTierForLevel(PlayerFacts().HQLevel()); };
  return LiveEventUtils::IsEventActive(event, Profile(), ServerClock::GetServerTime()) &&
         std::ranges::any_of(event.EventTiers, isHisTier);
}

void LiveEncounters::LoadEventEncounter() {
  if (map_.CaravanMode() || !map_.IsInitialized() || !FindNet()) return;
  CleanLiveEventsEncounters();
  GenerateLiveEventsEncounters();
  const auto isOfAnEvent = [](const EncounterInstance& encounter) {
    return encounter.IsGeneratedAs(EncounterGenerationType::eventEncounter) && !encounter.IsCompleted();
  };
  bool hasChanged = false;
  for (const Encounter& encounter : EncountersWhere(isOfAnEvent)) hasChanged |= Validate(encounter);
  // Listeners are told once after the loop, however many markers came into sight.
  if (hasChanged) {
    map_.LiveEventChanged.Raise();
    map_.TriggerAllRegionsUpdated();
  }
  Profile().MarkProfileAsChanged();
}

// One that was read from the save has no row until its event has brought that again.
void LiveEncounters::CleanLiveEventsEncounters() {
  const NetLiveContent::LiveEvents offered = Net().LiveContent.WorldMapCustomEncounters();
  // Goes by the event's ID alone, as the row may still be missing.
  const auto isStale = [&](const EncounterInstance& encounter) {
    return encounter.IsCustomLiveEncounter() && std::ranges::count(offered, encounter.EventID, &LiveEvent::ID) == 0;
  };
  for (const Encounter& encounter : EncountersWhere(isStale)) map_.RemoveEncounter(encounter);
}

void LiveEncounters::GenerateLiveEventsEncounters() {
  for (const auto& event : Net().LiveContent.WorldMapCustomEncounters()) {
    const std::shared_ptr<EncounterData> record = event->GetConvertedEncounterData();
    if (!record) {
      return Engine::Log::Error("[WorldMapComponent] GenerateLiveEventsEncounters - encounterData does NOT exist !");
    }
    Generate(*event, record);
  }
}

void LiveEncounters::Generate(const LiveEvent& event, const std::shared_ptr<EncounterData>& record) {
  Profile().Places.EventChests.FillAnewSince(event.ID, Engine::ParseDate(event.From).value_or(Engine::DateTime()));
  Encounter encounter = Engine::FirstOrNone(Profile().Places.Encounters, event.ID, &EncounterInstance::EventID);
  // An encounter with a marker keeps its place and takes the fresh row, or goes if it is no longer
  // active. The event's tiers and dates are not tested here but in Validate.
  if (encounter && encounter->UIPlacement) {
    return encounter->IsActive() ? encounter->AssignData(record) : map_.RemoveEncounter(encounter);
  }

  const auto point = map_.FindPOI(record->Position());
  // The point must be free before the marker is placed, since the marker becomes its child. An
  // encounter from the save that finds no place, or whose event is closed to the player, leaves
  // the profile.
  if (!point || !point->IsFree() || !IsOpenToThePlayer(event)) return map_.RemoveEncounter(encounter);
  Engine::GameObject& marker = map_.Markers().Place(event.ID, *point->Point, point->Position());
  // One from the save is reused rather than made anew; AssignData then gives it the row that it
  // lacks.
  if (!encounter) encounter = Profile().Places.CreateEncounter(*record, &marker);
  encounter->AssignData(record);
  encounter->EventID = event.ID;
  map_.Markers().Bind(marker, encounter);
}

bool LiveEncounters::MayBeShown(const EncounterInstance& encounter) {
  const NetLiveContent::LiveEvents events = Net().LiveContent.WorldMapEvents();
  // Without events the row's own switch decides. As soon as there are some, one of them must name
  // the encounter, even if its row is enabled.
  if (events.empty()) return encounter.Data()->Enabled();
  const auto own = std::ranges::find_if(events, [&](const auto& event) {
    return event->EncounterID == encounter.EncounterID() ||
           (encounter.IsCustomLiveEncounter() && event->ID == encounter.EventID);
  });
  return own != events.end() && IsOpenToThePlayer(**own);
}

bool LiveEncounters::Validate(const Encounter& encounter) {
  const auto point = map_.FindPOI(encounter->Data()->Position());
  if (!point) return false;
  if (!MayBeShown(*encounter)) {
    map_.RemoveEncounter(encounter);
    return false;
  }
  if (EncounterComponent* marker = MarkerOf(*encounter)) {
    // The bird's-eye view and the tutorial hide all markers, and bring them back themselves.
    if (marker->Object().IsActiveSelf() || map_.HidesMarkers()) return false;
    marker->SetVisible(true);
    encounter->State = EncounterState::ready;
    marker->Object().SetActive(true);
  } else {
    const Engine::Vector3 position = map_.NearestWalkablePoint(encounter->EncounterPosition);
    map_.Markers().Bind(map_.Markers().Place(encounter->EncounterID(), *point->Point, position), encounter);
  }
  // Reached just by encounters that have newly come into sight. It may remove this one again.
  CheckOverlappingEncounter(encounter);
  return true;
}

void LiveEncounters::CheckOverlappingEncounter(const Encounter& encounter) {
  if (!encounter->UIPlacement) return;
  const auto overlaps = [place = encounter->UIPlacement->Transform.Position()](const EncounterInstance& other) {
    // The root is not taken: with a setting of 9, a way of (0, 0, 3) gives 9 and still overlaps,
    // while one of (0, 0, 4) gives 16 and does not.
    const Engine::Vector3 way = other.EncounterPosition - place;
    // The setting counts as a squared distance here.
    return other.Data() && !other.IsGeneratedAs(EncounterGenerationType::eventEncounter) && other.UIPlacement &&
           other.IsActive() && !other.IsOnCooldown() &&
           glm::dot(way, way) <= MetaData().WorldMap.WorldMapTravelData->MinimumDistanceBetweenEncounters();
  };
  for (const Encounter& other : EncountersWhere(overlaps)) {
    if (other->IsGeneratedAs(EncounterGenerationType::randomEncounter)) map_.RemoveEncounter(other);
  }
  // Asked anew, because the first pass has changed the list: what overlaps now was not driven
  // away, so the event's own encounter goes.
  if (!EncountersWhere(overlaps).empty()) map_.RemoveEncounter(encounter);
}

}  // namespace Game
