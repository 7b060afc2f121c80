/*
 * Gives the code one named pointer for each category that it treats specially. The data decides
 * which category fills a role, and the code asks for the role and compares pointers. That works
 * because a category is one shared object for its identifier. CategoryRoles returns the record
 * that is in force, and a role that was not filled stays null.
 */
#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// A forward declaration is enough here, since the record merely stores and returns pointers. Code
// that calls IsCategory or looks inside a category must include category_data.h itself.
class CategoryData;

// Binds each role that the code tests for to a category or subcategory of the data, so that no code compares with a
// fixed identifier. Ask with IsCategory: a role that the data leaves out matches nothing.
class CategoryDefinitionData : public OverridableData {
 public:
  // Every getter from here on returns null when the data leaves the role out, so check before
  // following the pointer. IsCategory makes that check for the role, and it also accepts a null
  // category.
  CategoryData* Startup() const { return startup_; }
  CategoryData* Tool() const { return tool_; }
  // Roles know nothing of each other. If Weapon is bound to one category and Shotgun to another,
  // IsCategory(Weapon(), category) is false for the shotgun category, however related the two may
  // be. To test for the wider group, pass the item's wider category instead.
  CategoryData* Weapon() const { return weapon_; }
  CategoryData* Gear() const { return gear_; }
  // Separate from Weapon and EnemyWeapon: the three can be bound to three different categories.
  CategoryData* CharacterWeapon() const { return characterWeapon_; }
  CategoryData* EnemyWeapon() const { return enemyWeapon_; }
  CategoryData* Zombie() const { return zombie_; }
  // A role apart from Zombie, so code that means both kinds has to test both.
  CategoryData* ZombieFtue() const { return zombieFtue_; }
  CategoryData* Consumable() const { return consumable_; }
  CategoryData* Resource() const { return resource_; }
  CategoryData* Gacha() const { return gacha_; }
  CategoryData* QuestItem() const { return questItem_; }
  CategoryData* Bundle() const { return bundle_; }
  CategoryData* Message() const { return message_; }
  CategoryData* Subject() const { return subject_; }
  // Each currency is a role of its own, and there is none here that covers them all.
  CategoryData* WaterCurrency() const { return waterCurrency_; }
  CategoryData* HardCurrency() const { return hardCurrency_; }
  CategoryData* FoodCurrency() const { return foodCurrency_; }
  CategoryData* FactionCurrency() const { return factionCurrency_; }
  CategoryData* Punch() const { return punch_; }
  CategoryData* Pickaxe() const { return pickaxe_; }
  CategoryData* Axe() const { return axe_; }
  CategoryData* HealthPack() const { return healthPack_; }
  CategoryData* BearTrap() const { return bearTrap_; }
  CategoryData* Molotov() const { return molotov_; }
  // Not the same role as Molotov, although the names are close; a test for one does not cover the
  // other.
  CategoryData* MolotovWeapon() const { return molotovWeapon_; }
  CategoryData* Shovel() const { return shovel_; }
  CategoryData* Torch() const { return torch_; }
  CategoryData* Rope() const { return rope_; }
  CategoryData* Shotgun() const { return shotgun_; }
  CategoryData* Magnum() const { return magnum_; }
  CategoryData* Head() const { return head_; }
  CategoryData* Chest() const { return chest_; }
  CategoryData* Legs() const { return legs_; }
  CategoryData* Backpack() const { return backpack_; }
  CategoryData* HQ() const { return hq_; }
  CategoryData* Furnishing() const { return furnishing_; }
  CategoryData* Defense() const { return defense_; }
  CategoryData* Structure() const { return structure_; }
  CategoryData* Decoration() const { return decoration_; }
  CategoryData* Well() const { return well_; }
  CategoryData* Armory() const { return armory_; }
  CategoryData* Stash() const { return stash_; }
  CategoryData* Gunsmith() const { return gunsmith_; }
  CategoryData* Workbench() const { return workbench_; }
  CategoryData* WarRoom() const { return warRoom_; }
  CategoryData* Caravan() const { return caravan_; }
  CategoryData* Mailbox() const { return mailbox_; }
  CategoryData* TradeStation() const { return tradeStation_; }

  static void Describe(Engine::ClassDescription<CategoryDefinitionData>& about);

 private:
  // The null defaults are what makes an unfilled role harmless to IsCategory: it tests the role
  // first, so a null role does not match even a null category. The record does not own the
  // categories and has no destructor that would delete them.
  CategoryData* startup_ = nullptr;
  CategoryData* tool_ = nullptr;
  CategoryData* weapon_ = nullptr;
  CategoryData* gear_ = nullptr;
  CategoryData* characterWeapon_ = nullptr;
  CategoryData* enemyWeapon_ = nullptr;
  CategoryData* zombie_ = nullptr;
  CategoryData* zombieFtue_ = nullptr;
  CategoryData* consumable_ = nullptr;
  CategoryData* resource_ = nullptr;
  CategoryData* gacha_ = nullptr;
  CategoryData* questItem_ = nullptr;
  CategoryData* bundle_ = nullptr;
  CategoryData* message_ = nullptr;
  CategoryData* subject_ = nullptr;
  CategoryData* waterCurrency_ = nullptr;
  CategoryData* hardCurrency_ = nullptr;
  CategoryData* foodCurrency_ = nullptr;
  CategoryData* factionCurrency_ = nullptr;
  CategoryData* punch_ = nullptr;
  CategoryData* pickaxe_ = nullptr;
  CategoryData* axe_ = nullptr;
  CategoryData* healthPack_ = nullptr;
  CategoryData* bearTrap_ = nullptr;
  CategoryData* molotov_ = nullptr;
  CategoryData* molotovWeapon_ = nullptr;
  CategoryData* shovel_ = nullptr;
  CategoryData* torch_ = nullptr;
  CategoryData* rope_ = nullptr;
  CategoryData* shotgun_ = nullptr;
  CategoryData* magnum_ = nullptr;
  CategoryData* head_ = nullptr;
  CategoryData* chest_ = nullptr;
  CategoryData* legs_ = nullptr;
  CategoryData* backpack_ = nullptr;
  CategoryData* hq_ = nullptr;
  CategoryData* furnishing_ = nullptr;
  CategoryData* defense_ = nullptr;
  CategoryData* structure_ = nullptr;
  CategoryData* decoration_ = nullptr;
  CategoryData* well_ = nullptr;
  CategoryData* armory_ = nullptr;
  CategoryData* stash_ = nullptr;
  CategoryData* gunsmith_ = nullptr;
  CategoryData* workbench_ = nullptr;
  CategoryData* warRoom_ = nullptr;
  CategoryData* caravan_ = nullptr;
  CategoryData* mailbox_ = nullptr;
  CategoryData* tradeStation_ = nullptr;
};

// Throws DataError while the record is absent, so do not call it from code that runs before the
// data is read, such as the setup of static objects.
const CategoryDefinitionData& CategoryRoles();  // of the game, once its data is loaded

}  // namespace Game
