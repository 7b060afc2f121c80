#pragma once

#include <vector>

#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/records/overridable_data.h"
#include "game/data/values/resource_path.h"

namespace Game {

// An enemy, a container or something to harvest that can populate a level. Rows share an identifier: there is one for
// each rarity and biome.
class EncounterSpawnableEntityData : public OverridableData {
 public:
  const std::vector<std::string>& Templates() const { return templates_; }
  ResourcePath GetRandomTemplate() const;
  EncounterSpawnCategory Category() const { return category_; }
  int Level() const { return level_; }
  Game::Rarity Rarity() const { return rarity_; }
  BiomeType Biome() const { return biome_; }
  const std::string& LootTable() const { return lootTable_; }

  static void Describe(Engine::ClassDescription<EncounterSpawnableEntityData>& about);

 private:
  std::vector<std::string> templates_;
  EncounterSpawnCategory category_ = EncounterSpawnCategory::none;
  int level_ = 0;
  Game::Rarity rarity_ = Game::Rarity::None;
  BiomeType biome_ = BiomeType::Any;
  std::string lootTable_;
};

}  // namespace Game
