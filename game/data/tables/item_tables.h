#pragma once

#include "engine/base/ordered_map.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

class BackPackData;
class CategoryData;
class GearData;
class GearVariantData;
class PerkData;
class UsableItemData;
class WeaponClassData;
class WeaponData;

// Weapons, tools, consumables and gear.
class ItemTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<WeaponData>* weaponData = nullptr;  // generated ones first, then those of characters
  Table<GearData>* gearData = nullptr;
  Engine::OrderedMap<GameplayEffects::GameplayTag, GearVariantData*> gearVariantData;
  Table<UsableItemData>* EquipementData = nullptr;  // weapons, then gear, as they were when the load had both
  Table<BackPackData>* backpackData = nullptr;
  Table<PerkData>* PerksData = nullptr;
  Table<WeaponClassData>* WeaponClassData = nullptr;

  // By identifier, the enabled ones only
  WeaponData* GetWeapon(const std::string& id) const;
  GearData* GetGear(const std::string& id) const;
  UsableItemData* GetBundleItemData(const std::string& itemID, int level) const;  // of that level, else without one
  std::string GetItemIDAndLevelString(const std::string& itemId, int level) const;
  // The same item at another level; the item itself when there is none, and for what has no levels.
  UsableItemData* ConverteItemIdAtLevel(UsableItemData* item, int level) const;

  // Weapons, tools and consumables. Rarity::None is any rarity.
  WeaponData* GetWeaponBySubCategory(CategoryData* subCategory, int level, Rarity rarity, bool logError) const;
  WeaponData* GetWeaponBySubCategory(std::string_view subCategoryID, int level, Rarity rarity) const;
  WeaponData* GetWeaponByCategory(CategoryData* category, int level) const;
  std::vector<WeaponData*> GetWeaponDataByCategory(CategoryData* category) const;
  const Table<WeaponData>& GetWeaponsData() const;

  // Gear. Rarity::None is that rarity, no text is any. No category is any.
  GearData* GetGearBySubCategory(CategoryData* subCategory, int level, Rarity rarity) const;
  GearData* GetGearBySubCategory(std::string_view subCategoryID, int level, std::string_view rarity) const;
  std::vector<GearData*> GetGearsBySubCategory(CategoryData* subCategory) const;
  Rows<GearData> GetGearsByCategory(CategoryData* category) const;
  const Table<GearData>& GetGearsData() const;
  GearVariantData* GetGearVariant(const GameplayEffects::GameplayTag& variantTag) const;  // throws when there is none

  // Weapons first, then gear
  UsableItemData* GetItem(CategoryData* subCategory, int level, Rarity rarity) const;
  UsableItemData* GetEquipement(int level, CategoryData* category, CategoryData* subCategory) const;  // of any level
};

}  // namespace Game
