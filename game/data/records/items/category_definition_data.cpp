/*
 * Describes the record that binds roles to categories, and gives the rest of the game access to
 * the loaded one. The reflection learns the name of each role here. Later, code calls
 * CategoryRoles, picks a role from the record and compares it with a category by IsCategory. The
 * data must be read before the first such call, since CategoryRoles throws otherwise.
 */
#include "game/data/records/items/category_definition_data.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<CategoryDefinitionData> categoryDefinitionDataClass("Game.CategoryDefinitionData");

// A new role takes three changes: a null pointer member and its getter in the header, and a line
// here. Without the line the reflection does not know the role, and a pointer that nothing else
// sets stays null and so matches nothing.
void CategoryDefinitionData::Describe(Engine::ClassDescription<CategoryDefinitionData>& about) {
  // Each field is a pointer to a category, not a text. Two roles may point to the same object, and
  // then a category that plays one plays the other as well.
  about.Base<OverridableData>()
      .Field<&CategoryDefinitionData::startup_>("Startup")
      .Field<&CategoryDefinitionData::tool_>("Tool")
      .Field<&CategoryDefinitionData::weapon_>("Weapon")
      .Field<&CategoryDefinitionData::gear_>("Gear")
      .Field<&CategoryDefinitionData::characterWeapon_>("CharacterWeapon")
      .Field<&CategoryDefinitionData::enemyWeapon_>("EnemyWeapon")
      .Field<&CategoryDefinitionData::zombie_>("Zombie")
      .Field<&CategoryDefinitionData::zombieFtue_>("ZombieFtue")
      .Field<&CategoryDefinitionData::consumable_>("Consumable")
      .Field<&CategoryDefinitionData::resource_>("Resource")
      .Field<&CategoryDefinitionData::gacha_>("Gacha")
      .Field<&CategoryDefinitionData::questItem_>("QuestItem")
      .Field<&CategoryDefinitionData::bundle_>("Bundle")
      .Field<&CategoryDefinitionData::message_>("Message")
      .Field<&CategoryDefinitionData::subject_>("Subject")
      .Field<&CategoryDefinitionData::waterCurrency_>("WaterCurrency")
      .Field<&CategoryDefinitionData::hardCurrency_>("HardCurrency")
      .Field<&CategoryDefinitionData::foodCurrency_>("FoodCurrency")
      .Field<&CategoryDefinitionData::factionCurrency_>("FactionCurrency")
      .Field<&CategoryDefinitionData::punch_>("Punch")
      .Field<&CategoryDefinitionData::pickaxe_>("Pickaxe")
      .Field<&CategoryDefinitionData::axe_>("Axe")
      .Field<&CategoryDefinitionData::healthPack_>("HealthPack")
      .Field<&CategoryDefinitionData::bearTrap_>("BearTrap")
      .Field<&CategoryDefinitionData::molotov_>("Molotov")
      .Field<&CategoryDefinitionData::molotovWeapon_>("MolotovWeapon")
      .Field<&CategoryDefinitionData::shovel_>("Shovel")
      .Field<&CategoryDefinitionData::torch_>("Torch")
      .Field<&CategoryDefinitionData::rope_>("Rope")
      .Field<&CategoryDefinitionData::shotgun_>("Shotgun")
      .Field<&CategoryDefinitionData::magnum_>("Magnum")
      .Field<&CategoryDefinitionData::head_>("Head")
      .Field<&CategoryDefinitionData::chest_>("Chest")
      .Field<&CategoryDefinitionData::legs_>("Legs")
      .Field<&CategoryDefinitionData::backpack_>("Backpack")
      .Field<&CategoryDefinitionData::hq_>("HQ")
      .Field<&CategoryDefinitionData::furnishing_>("Furnishing")
      .Field<&CategoryDefinitionData::defense_>("Defense")
      .Field<&CategoryDefinitionData::structure_>("Structure")
      .Field<&CategoryDefinitionData::decoration_>("Decoration")
      .Field<&CategoryDefinitionData::well_>("Well")
      .Field<&CategoryDefinitionData::armory_>("Armory")
      .Field<&CategoryDefinitionData::stash_>("Stash")
      .Field<&CategoryDefinitionData::gunsmith_>("Gunsmith")
      .Field<&CategoryDefinitionData::workbench_>("Workbench")
      .Field<&CategoryDefinitionData::warRoom_>("WarRoom")
      .Field<&CategoryDefinitionData::caravan_>("Caravan")
      .Field<&CategoryDefinitionData::mailbox_>("Mailbox")
      .Field<&CategoryDefinitionData::tradeStation_>("TradeStation");
}

// Fetches the record anew on each call and keeps no copy, so it follows the data component if that
// comes to point to another record.
const CategoryDefinitionData& CategoryRoles() {
  const CategoryDefinitionData* roles = MetaData().CategoryDefinitions;
  // Stopping here keeps the error visible. An empty record in its place would have null in every
  // role, and IsCategory would quietly answer false to every question.
  if (!roles) throw DataError("The roles of the categories have not been read");
  // The caller gets a reference to the shared record, not a copy, and must not use it beyond the
  // life of that record.
  return *roles;
}

}  // namespace Game
