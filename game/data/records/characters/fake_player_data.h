#pragma once

#include "game/data/enumerations/world_map_enumerations.h"
#include "game/data/records/items/item_data.h"

namespace Game {

// A simulated player, who is seen on the map and met in encounters.
class FakePlayerData : public MenuItemData, public virtual ISpawnableItem {
 public:
  int Level() const { return level_; }
  const std::string& Faction() const { return faction_; }
  CategoryData* Weapon() const { return weapon_; }  // a subcategory
  const ResourcePath& WeaponImage() const { return weaponImage_; }
  int WeaponLevel() const { return weaponLevel_; }
  const std::string& Gender() const { return gender_; }
  const std::string& AIProfile() const { return aiProfile_; }
  const std::string& GuildName() const { return guildName_; }
  const ResourcePath& PlayerImageOnMap() const { return playerImageOnMap_; }
  const ResourcePath& Template() const { return template_; }
  const std::string& BackendID() const { return backendID_; }  // of the real player who is simulated
  const std::string& SpawnPrefab() const override { return spawnPrefab_; }
  void SetSpawnPrefab(const std::string& prefab) override { spawnPrefab_ = prefab; }

  static void Describe(Engine::ClassDescription<FakePlayerData>& about);

 private:
  int level_ = 0;
  std::string faction_;
  CategoryData* weapon_ = nullptr;
  ResourcePath weaponImage_;
  int weaponLevel_ = 0;
  std::string gender_;
  std::string aiProfile_;
  std::string guildName_;
  ResourcePath playerImageOnMap_;
  ResourcePath template_;
  std::string backendID_;
  std::string spawnPrefab_;
};

std::string ToText(const FakePlayerData& player);

// The range of one duration or share that simulated players draw from. Its identifier is the name of the option.
class FakePlayerConfigData : public OverridableData {
 public:
  FakePlayerConfigOption Option() const { return option_; }
  float Minimum() const { return minimum_; }
  float Maximum() const { return maximum_; }
  std::string GeneratedID() const override { return ToText(option_); }

  static void Describe(Engine::ClassDescription<FakePlayerConfigData>& about);

 private:
  FakePlayerConfigOption option_ = FakePlayerConfigOption::PlayerEncounterRatio;
  float minimum_ = 0;
  float maximum_ = 0;
};

}  // namespace Game
