#pragma once

#include "game/profile/map/encounter_instance.h"

namespace Game {

// Those that the last run has brought, one for each goal. What wasn't there earns none.
inline int StarsEarned(const EncounterInstance& encounter) {
  return (encounter.HadEnemies && encounter.EnnemyGoalCompletion) +
         (encounter.HadHarvestables && encounter.HarvestableGoalCompletion) +
         (encounter.HadRarityLoot && encounter.RarityLootGoalCompletion);
}

}  // namespace Game
