#pragma once

#include "game/data/item_contracts.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// One look that gear can take. Other menu entries translate their texts; these show them as they stand.
class GearVariantData : public OverridableData, public virtual ISpawnableItem, public virtual IMenuItem {
 public:
  GameplayEffects::GameplayTag GameplayTag() const;  // is named like the row
  const std::string& SpawnPrefab() const override { return spawnPrefab_; }
  void SetSpawnPrefab(const std::string& prefab) override { spawnPrefab_ = prefab; }
  std::string Name() const override { return name_; }
  std::string Description() const override { return description_; }
  std::string Overview() const override { return overview_; }
  std::string Location() const override { return location_; }
  ResourcePath Image() const override { return image_; }

  static void Describe(Engine::ClassDescription<GearVariantData>& about);

 private:
  std::string spawnPrefab_;
  std::string name_;
  std::string description_;
  std::string overview_;
  std::string location_;
  ResourcePath image_;
};

}  // namespace Game
