// Encounters that the tables and the clock decide.
#include "game/worldmap/encounters/encounter_generator.h"

#include <algorithm>

#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Keeps each region once and skips null, so that GenerateEncounters raises one event per region
// however many of its encounters changed.
static void NoteRegion(std::vector<Engine::Ref<MapRegionComponent>>& changed, Engine::Ref<MapRegionComponent> region) {
  if (region && std::ranges::count(changed, region) == 0) changed.push_back(region);
}

static bool IsResting(const EncounterInstance& encounter) {
  if (!encounter.IsCompleted() || !encounter.IsGeneratedAs(EncounterGenerationType::fixedEncounter)) return false;
  return !encounter.UIPlacement;  // else its marker is being used up
}

// Counts from the completion and includes the last second: with a cooldown of 3600 seconds, an
// encounter completed at 12:00:00 is ready at 13:00:00.
static bool HasRestedEnough(const EncounterInstance& encounter, Engine::DateTime now) {
  return IsResting(encounter) && Engine::TotalSeconds(now - encounter.CompletedOn) >=
                                     MetaData().WorldMap.WorldMapTravelData->FixedEncounterCooldownSeconds();
}

// Where he has been before, he finds a match again. The markers tell the level, so it waits for the next one.
static void GrowWithHall(EncounterInstance& encounter, const MapRegionComponent& region) {
  if (!encounter.IsGeneratedAs(EncounterGenerationType::fixedEncounter)) return;
  // Leaves out encounters that have a marker and those that were never completed, whose
  // CompletedOn still has its default value.
  if (encounter.UIPlacement || encounter.CompletedOn == Engine::DateTime()) return;
  const int most =
      region.Data()->MaxEncounterLevel() + MetaData().WorldMap.WorldMapTravelData->FixedEncounterLevelLead();
  // The level follows the player up to the region's limit and never drops. With a region maximum
  // of 6 and a lead of 1, an encounter of level 4 becomes 7 for a player at 9, and stays at 4 for
  // a player at 3.
  encounter.Level = std::max(encounter.Level, std::min(PlayerFacts().HQLevel(), most));
}

void EncounterGenerator::GenerateEncounters(EncounterGenerationType type, MapRegionComponent* fromRegion,
                                            MapStateChangedReason reason) {
  const Engine::DateTime now = ServerClock::GetServerTime();
  Regions changed;
  // Noted even if none of its encounters changes, so that the unlocking is announced in any case.
  if (reason == MapStateChangedReason::regionUnlocked) NoteRegion(changed, fromRegion);
  const auto isOfThisType = [type](const EncounterInstance& encounter) { return encounter.IsGeneratedAs(type); };
  // Collected before CreateNewRecords runs, so the loop below deals only with encounters that
  // existed before and not with those just made.
  const auto known = EncountersWhere(isOfThisType);
  if (type != EncounterGenerationType::randomEncounter) CreateNewRecords(type, changed);

  for (const auto& encounter : known) {
    MapRegionComponent* region = map_.FindRegion(encounter->RegionID);
    // Comes before the branches that create markers, because GrowWithHall passes over an encounter
    // that has one.
    if (region && region->Data()) GrowWithHall(*encounter, *region);
    if (region && (encounter->IsCooldownElapsed(now) || HasRestedEnough(*encounter, now))) {
      // The encounter goes on to the checks below, so it can get its marker back in this same
      // pass.
      encounter->Reset();
      NoteRegion(changed, region);
    }
    const auto point = encounter->HasChanged() ? map_.FindPOI(encounter->Data()->Position()) : std::nullopt;
    // Expiry goes before a changed row: an expired encounter is removed and not built again from
    // its new data. A changed one is replaced only if there is a point at its new position;
    // otherwise it is treated like an unchanged one.
    if (region && encounter->IsExpired(now)) {
      map_.RemoveEncounter(encounter);
      NoteRegion(changed, region);
    } else if (point) {
      map_.RemoveEncounter(encounter);
      CreateEncounter(*encounter->Data(), *point->Point);
      NoteRegion(changed, point->Region);
    } else if (encounter->IsActive() && !encounter->IsOnCooldown()) {  // also one whose run was broken off
      map_.CreateEncounterComponent(encounter);
    }
  }
  // Raised after the loop, when the encounters of all regions are settled. Only fromRegion gets
  // the caller's reason; if it is null, each region hears encounterAvailable.
  for (const auto& region : changed) {
    map_.MapRegionStateChanged.Raise(*region,
                                     region == fromRegion ? reason : MapStateChangedReason::encounterAvailable);
  }
}

void EncounterGenerator::CreateNewRecords(EncounterGenerationType type, Regions& changed) {
  for (EncounterData* record : MetaData().Encounters.GetEncounters()) {
    if (record->EncounterGeneration() != type) continue;
    // One encounter per row, in whatever state: a completed one also blocks a new one, and comes
    // back through Reset instead.
    if (std::ranges::count(Profile().Places.Encounters, record, &EncounterInstance::Data) > 0) continue;
    const auto point = map_.FindPOI(record->Position());
    // A row without a point, or in a locked region, is passed over without a trace, so a later
    // call tries it again.
    if (!point || !point->Region->IsUnlocked()) continue;
    CreateEncounter(*record, *point->Point);
    NoteRegion(changed, point->Region);
  }
}

// The marker is placed first, because the profile's encounter is created with it, and the two are
// bound at the end. A parent outside any region gives an empty region ID. The level is the higher
// of two: a player at 3 and a row that asks for 8 make 8.
void EncounterGenerator::CreateEncounter(EncounterData& record, Engine::GameObject& parent) {
  const auto* region = parent.GetAbove<MapRegionComponent>();
  Engine::GameObject& marker = map_.Markers().Place(record.ID(), parent, parent.Transform.Position());
  // A place for veterans isn't a beginner's because a beginner saw it first.
  const int level = std::max(PlayerFacts().HQLevel(), record.MinimumPlayerLevel());
  const auto encounter =
      Profile().Places.CreateEncounter(record, &marker, region ? region->RegionID() : "", /*forceDataID=*/false, level);
  encounter->IsRevealed = true;  // as it is when its marker is restored: what can be seen can be tapped
  map_.Markers().Bind(marker, encounter);
  Profile().MarkProfileAsChanged();
}

// Removes first and searches again afterwards, so the second search starts from what the removals
// left. Encounters that are reset get no marker here; GenerateEncounters sees to that.
void EncounterGenerator::CheckForExpireEncounters() {
  const auto isExpired = [now = ServerClock::GetServerTime()](EncounterInstance& encounter) {
    return encounter.IsGeneratedAs(EncounterGenerationType::questEncounter) && encounter.IsExpired(now);
  };
  for (const auto& encounter : EncountersWhere(isExpired)) map_.RemoveEncounter(encounter);
  const auto hasCooledDown = [now = ServerClock::GetServerTime()](EncounterInstance& encounter) {
    return encounter.IsGeneratedAs(EncounterGenerationType::questEncounter) && encounter.IsCooldownElapsed(now);
  };
  for (const auto& encounter : EncountersWhere(hasCooledDown)) encounter->Reset();
}

static bool IsWhereAQuestSendsHim(const EncounterInstance& encounter) {
  return std::ranges::any_of(Profile().Quests.Grimoire, [&](const auto& quest) {
    // Only the current objective of an active quest counts, and only once it has started; later
    // objectives don't wake an encounter early.
    const auto objective = quest->IsActive() ? quest->Objective() : nullptr;
    return objective && objective->IsStarted() && objective->ObjectiveType == EObjectiveType::EncounterStarted &&
           std::ranges::count(objective->ObjectiveKeyWordID, encounter.EncounterID()) > 0;
  });
}

void EncounterGenerator::CheckForSoughtEncounters() {
  // The list is complete before the first Reset, which may change what the search would find. The
  // resets must precede GenerateEncounters, which then gives the encounters their markers without
  // waiting for the cooldown.
  const auto sought = EncountersWhere(
      [](const EncounterInstance& encounter) { return IsResting(encounter) && IsWhereAQuestSendsHim(encounter); });
  for (const auto& encounter : sought) encounter->Reset();
  if (!sought.empty()) GenerateEncounters(EncounterGenerationType::fixedEncounter);
}

void EncounterGenerator::CheckEncounterReset() {
  // False means that nothing was reset, and then no region is refilled, no event raised and no
  // change marked.
  if (!Profile().Places.ResetRandomEncounters()) return;
  GenerateEncountersInLockedRegion();
  map_.TriggerAllRegionsUpdated();
  map_.LiveEventChanged.Raise();
  Profile().MarkProfileAsChanged();
}

void EncounterGenerator::ClearRandomEncounters() {
  std::erase_if(Profile().Places.Encounters, [](const auto& encounter) {
    // Those on cooldown stay in the profile.
    return encounter->IsGeneratedAs(EncounterGenerationType::randomEncounter) && !encounter->IsOnCooldown();
  });
  Profile().MarkProfileAsChanged();
}

void EncounterGenerator::GenerateDebugEncounters() {
  for (EncounterData* record : MetaData().Encounters.GetEncounters()) {
    // Compares IDs, where CreateNewRecords compares the rows themselves, and so also finds an
    // encounter that no longer points to this row.
    const auto known = EncountersWhere([&](const auto& encounter) { return encounter.EncounterID() == record->ID(); });
    if (known.empty()) Profile().Places.CreateEncounter(*record);
    for (const auto& encounter : known) {
      if (encounter->IsCooldownElapsed(ServerClock::GetServerTime())) continue;
      if (encounter->HasChanged() || encounter->IsInvalid()) {
        // Fills the existing encounter anew from the row, so the profile gets no second one. Those
        // whose cooldown has elapsed were skipped above.
        encounter->Create(nullptr, *record, "", /*forceDataID=*/false, nullptr);
      }
    }
  }
}

}  // namespace Game
