/*
 * Sets up a small game for the item tests: it ships JSON tables, reads them into the metadata and
 * adds a factory that is ready to make items. The constructor works in a fixed order: ship the
 * texts, register categories, effects and looks, read the item tables, raise the flag, add the
 * factory. Tests then go from an ID to its record with Record, or straight to an instance with
 * Make.
 */
#pragma once

#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/table_fixture.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/items/item_factory_manager.h"

namespace Game {

// Answers from plain public fields, so a test can change isDead between two hits.
struct HitTarget : IHitTarget {
  explicit HitTarget(TargetClass classes) : classes(classes) {}
  TargetClass TargetClasses() const override { return classes; }
  bool IsDead() const override { return isDead; }
  TargetClass classes;
  bool isDead = false;
};

// A game whose tables have an item of every kind.
class ItemFixture : public TableFixture {
 protected:
  ItemFixture() {
    // A single row with one column for each category, taken with FirstOrNone below. Message is
    // left out on purpose of the tests: the record News has that category and so can't become an
    // item.
    Ship("CategoryDefinitionData", R"([{
        "Weapon": "Weapon", "CharacterWeapon": "CharacterWeapon", "Tool": "Tool", "Consumable": "Consumable",
        "Gear": "Gear", "Resource": "Resource", "QuestItem": "QuestItem", "Gacha": "Gacha", "Bundle": "Bundle",
        "Head": "Head", "Chest": "Chest", "Legs": "Legs"}])");
    // The effects differ in whom they apply to and in whether they last. Pointless has no target,
    // tag or modifier at all.
    Ship("GameplayEffects", R"([
        {"ID": "Bruise", "DurationPolicy": "Instant", "EffectApplyTo": "Target"},
        {"ID": "Stain", "DurationPolicy": "Infinite", "EffectApplyTo": "Target", "GrantedTags": "Status.Stained"},
        {"ID": "Hardened", "DurationPolicy": "Infinite", "EffectApplyTo": "Self",
         "Modifier_1": "Stat:MaximumDurability,Operation:Add,PreCoefficientAdd:50"},
        {"ID": "Brave", "DurationPolicy": "Infinite", "EffectApplyTo": "Owner", "GrantedTags": "Status.Brave"},
        {"ID": "Pointless", "DurationPolicy": "Infinite"},
        {"ID": "Alive", "DurationPolicy": "Instant", "EffectApplyTo": "Self",
         "Modifier_1": "Stat:Health,Operation:Add,PreCoefficientAdd:5"}])");
    // Rows follow the first one of their item up to the one of level 50.
    Ship("WeaponData", R"([
        {"ID": "Bat_01", "Category": "Weapon", "SubCategory": "Club", "Level": 1, "Rarity": "Common",
         "ItemType": "Weapon", "IsEquippable": true, "IsDroppable": true, "IsBreakable": true, "MaximumDurability": 100,
         "Durability": 80, "DurabilityLostByHit": 5, "RepairRecipeSubCategory": "Wooden",
         "UpgradeRecipeSubCategory": "Wooden", "DamageEffects": "Bruise"},
        {"ID": "Bat_02", "Level": 2, "MaximumDurability": 200},
        {"ID": "Bat_03", "Level": 3, "MaximumDurability": 300},
        {"ID": "Bat_50", "Level": 50},
        {"ID": "Arrow", "Category": "Weapon", "SubCategory": "Arrow", "Level": 50, "WeaponType": "Ammo",
         "ItemType": "Weapon", "MaximumStack": 20, "AmmoQuantity": 12},
        {"ID": "Bow", "Category": "CharacterWeapon", "SubCategory": "Bow", "Level": 50, "WeaponType": "AmmoWeapon",
         "ItemType": "Weapon", "MaximumAmmoQuantity": 6},
        {"ID": "Axe", "Category": "Tool", "SubCategory": "Axe", "Level": 50, "ItemType": "Tool", "IsBreakable": true,
         "MaximumDurability": 10, "Durability": 10},
        {"ID": "Bandage", "Category": "Consumable", "SubCategory": "Bandage", "Level": 50, "ItemType": "Consumable",
         "MaximumStack": 5, "HealAmount": 30}])");
    // The look's prefab RedCap differs from the Cap of the gear record below, so a test can tell
    // which of the two an item uses.
    Ship("GearVariantData", R"([{"ID": "Look.Red", "SpawnPrefab": "RedCap", "Image": "red.png"}])");
    Ship("GearData", R"([
        {"ID": "Cap", "Category": "Gear", "SubCategory": "Hat", "Level": 50, "ItemType": "Gear", "GearSlot": "Head",
         "EquipEffects": "Brave", "MaxHealthAdded": 3, "VariantTags": "Look.Red", "SpawnPrefab": "Cap"}])");
    // Wood is the one row with a stack size. Gold shares its category and differs by its ItemType.
    Ship("ResourceData", R"([
        {"ID": "Wood", "Category": "Resource", "SubCategory": "Raw", "ItemType": "Resource", "IsStackable": true,
         "MaximumStack": 20},
        {"ID": "Letter", "Category": "QuestItem", "SubCategory": "Paper", "ItemType": "Quest"},
        {"ID": "Gold", "Category": "Resource", "SubCategory": "Coin", "ItemType": "HardCurrency"},
        {"ID": "News", "Category": "Message", "SubCategory": "Paper"}])");
    Ship("GachaData", R"([{"ID": "Box", "Category": "Gacha", "SubCategory": "Box"}])");

    Database& tables = Initialized();
    metaData_->CategoryDefinitions = tables.GetTable<CategoryDefinitionData>("CategoryDefinitionData")->FirstOrNone();
    // Effects go in under their IDs before the item tables are read, because rows there name them:
    // Bat_01 has Bruise and Cap has Brave.
    for (GameplayEffectData* effect : *tables.GetTable<GameplayEffectData>("GameplayEffects")) {
      metaData_->Effects.gameplayEffectData.Add(effect->ID(), effect);
    }
    // The result is dropped: the call is there to read the table, so that Record can find its rows
    // by ID.
    tables.GetTable<WeaponData>("WeaponData");
    for (GearVariantData* look : *tables.GetTable<GearVariantData>("GearVariantData")) {
      // Looks are filed by gameplay tag, which is how the VariantTags of Cap refer to them.
      metaData_->Items.gearVariantData.Add(look->GameplayTag(), look);
    }
    tables.GetTable<GearData>("GearData");
    tables.GetTable<ResourceData>("ResourceData");
    tables.GetTable<GachaData>("GachaData");
    // Must come before the factory is added. One that is added earlier makes nothing until onReady
    // is raised, and the fixture doesn't raise it.
    metaData_->IsInitialized = true;
    factory_ = &metaData_->Object().Add<ItemFactoryManager>();
  }

  // Hands out the record itself and not a copy, so a test that changes it also changes what items
  // already made from it report.
  UsableItemData* Record(const char* id) const { return metaData_->GetItemByID(id); }
  // Gives null when the factory makes nothing or makes another kind: Make<GearInstance>("Bow") is
  // null. The quantity is only a wish, as Make("Bat_01", 5) holds one.
  template <class Kind = UsableItemInstance>
  std::shared_ptr<Kind> Make(const char* id, int quantity = 1) const {
    return std::dynamic_pointer_cast<Kind>(factory_->CreateItemInstance(Record(id), quantity));
  }

  // Not owned here: the factory belongs to the object of metaData_ to which it was added.
  ItemFactoryManager* factory_;
};

}  // namespace Game
