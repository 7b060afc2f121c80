#pragma once

#include <string>

#include "engine/base/handle.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/rarity.h"

namespace Game {

// Something in a level that was placed after an EncounterSpawnableEntityData row: an enemy, a container, a harvestable.
class IEncounterSpawnableEntityInfo : public virtual Engine::Referable {
 public:
  virtual std::string EncounterSpawnableEntityID() const = 0;
  virtual BiomeType EncounterSpawnableEntityBiome() const = 0;
  virtual Rarity EncounterSpawnableEntityRarity() const = 0;
};

}  // namespace Game
