// Encounters that chance decides.
#include <algorithm>

#include "engine/base/random.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/encounters/encounter_hint_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

static bool IsRandomIn(const EncounterInstance& encounter, const std::string& regionID) {
  return encounter.IsGeneratedAs(EncounterGenerationType::randomEncounter) && encounter.RegionID == regionID;
}

static std::vector<Encounter> WaitingIn(const MapRegionComponent& region) {
  return EncountersWhere([&](const EncounterInstance& encounter) {
    return IsRandomIn(encounter, region.RegionID()) && encounter.State == EncounterState::ready;
  });
}

bool EncounterGenerator::IsFull(const MapRegionComponent& region) {
  const int cheated = Cheats().DebugNewNumberOfMaxEncounters;
  // A cheat of 1 or more replaces the region's limit; 0 or less leaves it. With a limit of 3 and a
  // cheat of 5, the region is full at five waiting encounters.
  return std::ssize(WaitingIn(region)) >= (cheated >= 1 ? cheated : region.Data()->MaximumEncounters());
}

static bool PassesChanceOf(const MapRegionData& region) {
  // A negative override means that there is none. Zero counts as one: with an override of 0 and a
  // regional chance of 30, the draw is held against 0.
  const float byQuest = region.EncounterChancePercentOverride();
  return (byQuest >= 0 ? byQuest : region.EncounterChancePercent()) >=
         static_cast<float>(RewardContext().Random().Next(0, 100));
}

bool EncounterGenerator::CheckForNewEncounter(Engine::Vector3 position) {
  const MapRegionComponent* region = map_.MapPlayer().CurrentRegion.Get();
  if (!EnableNewEncounter || !region) return false;
  // Comes before the tests of the region, so that what is already there is revealed even where the
  // region is locked or full.
  if (RevealSurroundings()) return true;
  if (!region->IsUnlocked() || !region->CanSpawnEncounters() || IsFull(*region)) return false;

  EncounterHintComponent* hint = FindHintAhead(*region, position);
  if (!hint) return false;
  // Remembered before the chance is drawn: a hint that fails the draw, or finds no record or room,
  // is not tried again while it stays in this list.
  previousFoundPOI_.emplace_back(hint);
  if (!PassesChanceOf(*region->Data()) || !DrawEncounterAt(*hint, *region)) return false;
  map_.AdjustFakePlayerState();
  return true;
}

bool EncounterGenerator::RevealSurroundings() {
  const auto hidden = EncountersWhere([this](const EncounterInstance& encounter) {
    return encounter.IsActive() && !encounter.IsRevealed && encounter.UIPlacement &&
           map_.MapPlayer().IsNear(*encounter.UIPlacement);
  });
  for (const auto& encounter : hidden) encounter->IsRevealed = true;
  return !hidden.empty();
}

// Takes the first match in the region's order, which need not be the nearest.
EncounterHintComponent* EncounterGenerator::FindHintAhead(const MapRegionComponent& region,
                                                          Engine::Vector3 position) const {
  constexpr float cosineOf45Degrees = 0.7071f;
  const Engine::Vector3 heading = map_.PlayerObject().Transform.Forward();
  for (const auto& hint : region.EncounterHint()) {
    if (!hint || std::ranges::count(previousFoundPOI_, hint) > 0) continue;
    const Engine::Vector3 way = hint->Object().Transform.Position() - position;
    if (glm::length(way) >= MetaData().WorldMap.WorldMapTravelData->EncounterSpawnDistance()) continue;
    // Both are directions, so the product is the cosine of the angle between them. A hint 30
    // degrees off the heading gives about 0.87 and passes; one 60 degrees off gives 0.5 and does
    // not.
    if (glm::dot(heading, DirectionOf(way)) > cosineOf45Degrees) return hint.Get();
  }
  return nullptr;
}

// What can fail is settled before the marker is placed, so that a refusal leaves nothing behind on
// the map or in the profile.
bool EncounterGenerator::DrawEncounterAt(const EncounterHintComponent& hint, const MapRegionComponent& region) {
  EncounterData* record = DrawRecord(hint);
  if (!record) return false;
  const Engine::Vector3 position = map_.NearestWalkablePoint(hint.Object().Transform.Position());
  if (!HasRoomAt(position)) return false;

  MapMarkers& markers = map_.Markers();
  // The marker comes first because the encounter is created with it as its placement; Bind needs
  // both.
  Engine::GameObject& marker = markers.Place(record->ID(), markers.RandomEncountersParent(), position);
  const auto encounter = Profile().Places.CreateEncounter(*record, &marker, region.RegionID(), /*forceDataID=*/false,
                                                          GetRandomEncounterLevel(Profile().Homebase, region.Data()));
  encounter->IsRevealed = true;
  markers.Bind(marker, encounter);
  Profile().MarkProfileAsChanged();
  return true;
}

EncounterData* EncounterGenerator::DrawRecord(const EncounterHintComponent& hint) const {
  if (!map_.Fog()) return nullptr;
  const BiomeType biome = map_.Fog()->GetFactionBiomeAtPoint(hint.Object().Transform.Position());
  std::vector<EncounterData*> candidates;
  int totalWeight = 0;
  for (EncounterData* record : MetaData().Encounters.GetEncountersForLevel(PlayerFacts().HQLevel())) {
    if (record->EncounterGeneration() != EncounterGenerationType::randomEncounter || record->Unique()) continue;
    if (record->Biome() != biome || std::ranges::find_first_of(hint.Tags, record->Tags()) == hint.Tags.end()) continue;
    candidates.push_back(record);
    totalWeight += record->Weight();
  }
  if (totalWeight <= 0) return nullptr;
  // A candidate covers a stretch of the range as long as its weight. With weights 2, 3 and 5 the
  // total is 10; a draw of 4 passes the first, becomes 2 and falls to the second, as 3 is more
  // than 2.
  int draw = RewardContext().Random().Next(0, totalWeight);
  for (EncounterData* record : candidates) {
    if (record->Weight() > draw) return record;
    draw -= record->Weight();
  }
  return nullptr;
}

bool EncounterGenerator::HasRoomAt(Engine::Vector3 position) const {
  const auto isInTheWay = [&](const Engine::GameObject* object) {
    return object && glm::distance(object->Transform.Position(), position) <=
                         MetaData().WorldMap.WorldMapTravelData->MinimumDistanceBetweenEncounters();
  };
  // A marker that is switched off does not block the place. isInTheWay refuses a missing one
  // first, so the call after it has an object.
  return !isInTheWay(map_.Homebase()) && std::ranges::none_of(Profile().Places.Encounters, [&](const auto& other) {
    return other->IsActive() && isInTheWay(other->UIPlacement.Get()) && other->UIPlacement->IsActiveSelf();
  });
}

int EncounterGenerator::GetRandomEncounterLevel(const PlayerHomebase& homebase, const MapRegionData* region) {
  if (!region) return homebase.HQLevel();
  const int least = region->MinEncounterLevel(), most = region->MaxEncounterLevel();
  // Range leaves out its upper end, hence the 1. Should the region's bounds be crossed, say 5 and
  // 3, the range becomes 5 to 6 and gives 5.
  const int level = Engine::Random::Shared().Range(least, std::max(least, most) + 1);
  Engine::Log::Information("[GetRandomEncounterLevel] RandLevel  = {0} MinEncounterLevel:{1} MaxEncounterLevel:{2}",
                           level, least, most);
  return level;
}

void EncounterGenerator::GenerateEncountersInLockedRegion() {
  for (const auto& region : map_.Regions()) {
    if (!region->Data() || region->IsUnlocked()) continue;
    const auto drawn =
        EncountersWhere([&](const auto& encounter) { return IsRandomIn(encounter, region->RegionID()); });
    // Counts those in any state, unlike the count of waiting ones below, so an encounter in
    // cooldown still fills its place. A region gets at most one more per call.
    if (std::ssize(drawn) < region->Data()->RevealedEncounters()) GenerateRandomEncountersInRegion(*region);
  }
}

void EncounterGenerator::GenerateRandomEncountersInRegion(const MapRegionComponent& region) {
  if (!EnableNewEncounter || !region.CanSpawnEncounters()) return;
  const auto existing = WaitingIn(region);
  // With a maximum of 5, 3 to be revealed and 2 waiting, 1 is wanted. The result may be negative
  // and is tested below.
  const int wanted = std::min(region.Data()->MaximumEncounters(),
                              region.Data()->RevealedEncounters() - static_cast<int>(existing.size()));
  auto hints = region.EncounterHint();
  std::erase_if(hints, [&](const auto& hint) {
    return !hint || std::ranges::any_of(existing, [&](const auto& encounter) {
      return glm::distance(encounter->EncounterPosition, hint->Object().Transform.Position()) <
             MetaData().WorldMap.WorldMapTravelData->EncounterSpawnDistance();
    });
  });
  if (wanted <= 0 || hints.empty()) return;
  // With none waiting, all remaining hints take part. Otherwise the draw is among the first of
  // them, as many as are wanted: 1 wanted means the first.
  const int choice =
      existing.empty() ? static_cast<int>(hints.size()) : std::min(wanted, static_cast<int>(hints.size()));
  DrawEncounterAt(*hints[Engine::Random::Shared().Range(0, choice)], region);
}

}  // namespace Game
