#pragma once

#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/weapon_class.h"
#include "game/data/records/overridable_data.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/typed_collections.h"
#include "game/effects/tags/gameplay_tag_collection.h"

namespace Game {

class LootTableGroup;

// A module from which levels are put together: what it looks like, where it fits, and which populations live in it.
class EncounterTypeData : public OverridableData {
 public:
  const std::string& Name() const { return name_; }
  const ResourcePath& Template() const { return template_; }
  void SetTemplate(const ResourcePath& path) { template_ = path; }
  EncounterSpawnType Type() const { return type_; }  // of the places that it fills
  const std::string& Size() const { return size_; }
  EncounterDifficulty Difficulty() const { return difficulty_; }
  BiomeType Biome() const { return biome_; }
  int Weight() const { return weight_; }
  const NamedQuantityList& Tags() const { return tags_; }  // a map's difficulty limits the modules of each tag
  std::string TagsString() const;
  const GameplayEffects::GameplayTagCollection& GameplayTags() const { return gameplayTags_; }
  const std::shared_ptr<LootTableGroup>& LootTable() const { return lootTable_; }
  const std::vector<EClass>& CharacterClasses() const { return characterClasses_; }  // what those in it fight with
  bool HasRarityChest() const { return hasRarityChest_; }
  void SetHasRarityChest(bool has) { hasRarityChest_ = has; }  // each level gives one to a landmark

  // Identifiers of populations
  const std::string& HarvestablePopulation() const { return harvestablePopulation_; }
  void SetHarvestablePopulation(const std::string& id) { harvestablePopulation_ = id; }
  const std::string& EnemyPopulation() const { return enemyPopulation_; }
  void SetEnemyPopulation(const std::string& id) { enemyPopulation_ = id; }
  const std::string& ContainerPopulation() const { return containerPopulation_; }
  void SetContainerPopulation(const std::string& id) { containerPopulation_ = id; }
  const std::string& RarityContainerPopulation() const { return rarityContainerPopulation_; }
  void SetRarityContainerPopulation(const std::string& id) { rarityContainerPopulation_ = id; }

  static void Describe(Engine::ClassDescription<EncounterTypeData>& about);

 private:
  std::string name_;
  ResourcePath template_;
  EncounterSpawnType type_ = EncounterSpawnType::none;
  std::string size_;
  EncounterDifficulty difficulty_ = EncounterDifficulty::none;
  BiomeType biome_ = BiomeType::Tundra;
  int weight_ = 0;
  NamedQuantityList tags_;
  GameplayEffects::GameplayTagCollection gameplayTags_;
  std::shared_ptr<LootTableGroup> lootTable_;
  std::vector<EClass> characterClasses_;
  bool hasRarityChest_ = false;
  std::string harvestablePopulation_;
  std::string enemyPopulation_;
  std::string containerPopulation_;
  std::string rarityContainerPopulation_;
};

}  // namespace Game
