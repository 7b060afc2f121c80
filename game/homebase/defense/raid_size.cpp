/*
 * Scales the numbers in a raid's wave rows by the raid's level. RaidersOf adds up the same rounded
 * counts from which the waves are filled, so a total shown for a raid agrees with what it sends.
 */
#include "game/homebase/defense/raid_size.h"

#include <cmath>
#include <numeric>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

static float GrowthOf(const EncounterInstance* raid) {
  const BaseDefenseData* row = raid ? FindRow(&MetaData().Encounters.GetBaseDefenseListData(),
                                              [&](const auto& any) { return any.ID() == raid->EncounterID(); })
                                    : nullptr;
  if (!row) return 1;
  // With a growth of 0.1, a minimum level of 3 and a raid of level 5, the factor is 1.2. Below the
  // minimum it stays 1.
  return 1 + row->GrowthPerLevel() * static_cast<float>(std::max(0, raid->Level - row->MinRequiredLevel()));
}

std::vector<int> RaidersOfWave(const BaseDefenseWaveData& wave, const EncounterInstance* raid) {
  std::vector<int> counts;
  for (const int count : wave.EnemyCount()) {
    // Each kind is rounded by itself: at 1.2, 4 become 5, but 1 stays 1. The order is kept, as
    // SetData pairs counts with enemies by place.
    counts.push_back(static_cast<int>(std::lround(static_cast<float>(std::max(0, count)) * GrowthOf(raid))));
  }
  return counts;
}

int RaidersOf(const EncounterInstance& raid) {
  int raiders = 0;
  if (const auto* waves = MetaData().Encounters.GetBaseDefenseWaves(raid.EncounterID())) {
    for (const BaseDefenseWaveData* wave : *waves) {
      const std::vector<int> counts = RaidersOfWave(*wave, &raid);
      raiders = std::accumulate(counts.begin(), counts.end(), raiders);
    }
  }
  return raiders;
}

int WavesOf(const EncounterInstance& raid) {
  const auto* waves = MetaData().Encounters.GetBaseDefenseWaves(raid.EncounterID());
  return waves ? static_cast<int>(waves->size()) : 0;
}

}  // namespace Game
