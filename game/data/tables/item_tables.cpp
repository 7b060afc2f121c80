/*
 * Finds weapons, tools, consumables and gear by identifier, by category or by subcategory with
 * level and rarity. Look-ups by identifier go through the manager and its database; weapons by
 * subcategory come from the database's lists for a category and subcategory, and gear from a scan
 * of gearData. GetItem joins the two, weapons before gear, and ConverteItemIdAtLevel builds on it
 * to move an item to another level. Mind the rarity: Rarity::None is a wildcard for weapons, but
 * an ordinary value for gear.
 */
#include "game/data/tables/item_tables.h"

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/data/records/weapons/weapon_data.h"

namespace Game {

// As the rows that are generated for each level are called: "Axe_05".
static std::string WithLevel(std::string_view itemId, int level) {
  return Engine::Format("{0}_{1:D2}", itemId, level);
}

UsableItemData* ItemTables::GetBundleItemData(const std::string& itemID, int level) const {
  // The row generated for the level goes first: for "Axe" at level 5 that is "Axe_05", and plain
  // "Axe" only if there is no such item.
  UsableItemData* itemOfLevel = All().GetItemByID(WithLevel(itemID, level));
  return itemOfLevel ? itemOfLevel : All().GetItemByID(itemID);
}

std::string ItemTables::GetItemIDAndLevelString(const std::string& itemId, int level) const {
  // Only the part after the last underscore counts. "Axe_05" ends in a number and stays as it is,
  // even if another level is asked for; "Stone_Axe" doesn't, and becomes "Stone_Axe_05" at level
  // 5.
  const bool hasLevel = Engine::Parse<int>(Engine::Split(itemId, '_').back()).has_value();
  return hasLevel ? itemId : WithLevel(itemId, level);
}

UsableItemData* ItemTables::ConverteItemIdAtLevel(UsableItemData* item, int level) const {
  // The null test has to come first, as the others read the item's category. Resources and quest
  // items have no levels and come back unchanged.
  if (!item || IsCategory(All().CategoryDefinitions->Resource(), item->Category()) ||
      IsCategory(All().CategoryDefinitions->QuestItem(), item->Category())) {
    return item;
  }
  // Subcategory and rarity are what the item shares with its counterpart at the other level, so
  // they serve as the key.
  UsableItemData* itemOfLevel = GetItem(item->SubCategory(), level, item->Rarity());
  return itemOfLevel ? itemOfLevel : item;
}

UsableItemData* ItemTables::GetItem(CategoryData* subCategory, int level, Rarity rarity) const {
  // A miss here is normal for gear, which is searched next, so it must not reach the log as an
  // error.
  if (WeaponData* weapon = GetWeaponBySubCategory(subCategory, level, rarity, /*logError=*/false)) return weapon;
  return GetGearBySubCategory(subCategory, level, rarity);
}

UsableItemData* ItemTables::GetEquipement(int /*level*/, CategoryData* category, CategoryData* subCategory) const {
  // Takes the first row in table order that has both categories, enabled or not.
  return FindRow(EquipementData, [&](const UsableItemData& item) {
    return item.Category() == category && item.SubCategory() == subCategory;
  });
}

WeaponData* ItemTables::GetWeapon(const std::string& id) const {
  return All().Database.GetObjectAs<WeaponData>(id);
}

// The first category that has the subcategory is the only one that is searched.
static const std::vector<BaseItemData*>* FindWeaponsOf(CategoryData* subCategory, const Database& database,
                                                       const CategoryDefinitionData& roles) {
  for (CategoryData* category : {roles.Weapon(), roles.CharacterWeapon(), roles.Tool(), roles.Consumable()}) {
    if (const auto* items = database.GetBaseItemData(category, subCategory)) return items;
  }
  return nullptr;
}

static void LogMissingWeapon(std::string_view subCategoryID, int level, Rarity rarity) {
  Engine::Log::Error("Cannot find item subCategory:[{0}] level:[{1}] rarity:[{2}] in weaponData", subCategoryID, level,
                     rarity);
}

WeaponData* ItemTables::GetWeaponBySubCategory(CategoryData* subCategory, int level, Rarity rarity,
                                               bool logError) const {
  const std::vector<BaseItemData*>* items = FindWeaponsOf(subCategory, All().Database, *All().CategoryDefinitions);
  if (!items) {
    // Logged only if no category lists the subcategory; a list without the wanted level or rarity
    // gives null silently.
    if (logError) LogMissingWeapon(IDOf(subCategory), level, rarity);
    return nullptr;
  }
  for (BaseItemData* item : *items) {
    // The lists hold base items, so whatever isn't a WeaponData is passed over.
    auto* weapon = dynamic_cast<WeaponData*>(item);
    if (!weapon || weapon->Level() != level) continue;
    // With Rarity::None the first weapon of the level wins, in the order of the list.
    if (rarity == Rarity::None || weapon->Rarity() == rarity) return weapon;
  }
  return nullptr;
}

WeaponData* ItemTables::GetWeaponBySubCategory(std::string_view subCategoryID, int level, Rarity rarity) const {
  // An unknown identifier is logged here with its text, as there is no category to hand on to the
  // other overload.
  if (CategoryData* subCategory = All().GetExistingCategory(subCategoryID)) {
    return GetWeaponBySubCategory(subCategory, level, rarity, /*logError=*/true);
  }
  LogMissingWeapon(subCategoryID, level, rarity);
  return nullptr;
}

WeaponData* ItemTables::GetWeaponByCategory(CategoryData* category, int level) const {
  return FindRow(weaponData, [&](const WeaponData& weapon) {
    return weapon.Enabled() && weapon.Category() == category && weapon.Level() == level;
  });
}

std::vector<WeaponData*> ItemTables::GetWeaponDataByCategory(CategoryData* category) const {
  return FindRows(weaponData,
                  [&](const WeaponData& weapon) { return weapon.Enabled() && weapon.Category() == category; });
}

const Table<WeaponData>& ItemTables::GetWeaponsData() const {
  return AllRows(weaponData);
}

GearData* ItemTables::GetGear(const std::string& id) const {
  return All().Database.GetObjectAs<GearData>(id);
}

GearData* ItemTables::GetGearBySubCategory(CategoryData* subCategory, int level, Rarity rarity) const {
  // The rarity is compared even when it is Rarity::None, so that value finds only gear whose own
  // rarity is None.
  return FindRow(gearData, [&](const GearData& gear) {
    return gear.Enabled() && gear.SubCategory() == subCategory && gear.Level() == level && gear.Rarity() == rarity;
  });
}

GearData* ItemTables::GetGearBySubCategory(std::string_view subCategoryID, int level, std::string_view rarity) const {
  const CategoryData* subCategory = All().GetExistingCategory(subCategoryID);
  return FindRow(gearData, [&](const GearData& gear) {
    // The rarity arrives as text and is compared with the name that ToText gives; an empty text
    // skips the comparison.
    return gear.Enabled() && IsCategory(subCategory, gear.SubCategory()) && gear.Level() == level &&
           (rarity.empty() || ToText(gear.Rarity()) == rarity);
  });
}

std::vector<GearData*> ItemTables::GetGearsBySubCategory(CategoryData* subCategory) const {
  return FindRows(gearData, [&](const GearData& gear) {
    // A null subcategory lets all enabled gear through.
    return gear.Enabled() && (!subCategory || gear.SubCategory() == subCategory);
  });
}

Rows<GearData> ItemTables::GetGearsByCategory(CategoryData* category) const {
  // The category is captured by value because the test is still run at later walks, when this
  // call's parameters are gone.
  return {gearData, [=](const GearData& gear) { return gear.Enabled() && (!category || gear.Category() == category); }};
}

const Table<GearData>& ItemTables::GetGearsData() const {
  return AllRows(gearData);
}

GearVariantData* ItemTables::GetGearVariant(const GameplayEffects::GameplayTag& variantTag) const {
  // Find gives the address of the stored pointer, or null on a miss, which is why the result is
  // dereferenced once more.
  GearVariantData* const* variant = gearVariantData.Find(variantTag);
  if (!variant) throw std::out_of_range(Engine::Format("There is no gear variant {0}", variantTag));
  return *variant;
}

}  // namespace Game
