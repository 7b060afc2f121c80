/*
 * Holds the settings of a building that produces resources, as a menu item that can also be
 * spawned. The record just stores values: choosing between the two productions, collecting and
 * refilling are left to the code that reads it.
 */
#pragma once

#include "game/data/records/items/item_data.h"

namespace Game {

// A building that brings in resources by itself.
// Waiting: for designers.
class ScavengerData : public MenuItemData, public virtual ISpawnableItem {
 public:
  const std::string& SpawnPrefab() const override { return spawnPrefab_; }
  // Overrides the interface, so code that knows the record merely as an ISpawnableItem can still
  // replace the prefab.
  void SetSpawnPrefab(const std::string& prefab) override { spawnPrefab_ = prefab; }
  const std::string& DescriptionOnEnter() const { return descriptionOnEnter_; }
  const std::string& DescriptionOnSelect() const { return descriptionOnSelect_; }
  int NormalProduction() const { return normalProduction_; }
  int BoostedProduction() const { return boostedProduction_; }
  bool AutoCollect() const { return autoCollect_; }
  bool RefillOnUpgrade() const { return refillOnUpgrade_; }

  static void Describe(Engine::ClassDescription<ScavengerData>& about);

 private:
  std::string spawnPrefab_;
  std::string descriptionOnEnter_;
  std::string descriptionOnSelect_;
  // Both amounts are whole numbers and start at 0.
  int normalProduction_ = 0;
  int boostedProduction_ = 0;
  bool autoCollect_ = false;
  bool refillOnUpgrade_ = false;
};

}  // namespace Game
