#include "game/profile/equipment/item_actions.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"

namespace Game {

EquipableOperation GetCraftingType(const UsableItemInstance& item) {
  const bool isTool = IsCategory(CategoryRoles().Tool(), item.Category());
  return isTool ? EquipableOperation::craftTool : EquipableOperation::craftWeapon;
}

EquipableOperation GetRepairType(const UsableItemInstance* item) {
  if (dynamic_cast<const ToolInstance*>(item)) return EquipableOperation::repairTool;  // a tool is a weapon too
  if (dynamic_cast<const WeaponInstance*>(item)) return EquipableOperation::repairWeapon;
  return dynamic_cast<const GearInstance*>(item) ? EquipableOperation::repairGear : EquipableOperation::none;
}

namespace {
struct WaysToLose {
  EquipableOperation Drop = EquipableOperation::none;
  EquipableOperation Destroy = EquipableOperation::none;
};
}  // namespace

static WaysToLose WaysToLoseItem(const UsableItemInstance& item) {
  using enum EquipableOperation;
  const CategoryDefinitionData& roles = CategoryRoles();
  if (IsCategory(roles.Tool(), item.Category())) return {dropTool, destroyTool};
  if (IsCategory(roles.Consumable(), item.Category())) return {dropConsumable, destroyConsumable};
  if (IsCategory(roles.Resource(), item.Category())) return {dropResource, destroyResource};
  if (IsCategory(roles.Weapon(), item.Category())) return {dropWeapon, destroyWeapon};
  if (IsCategory(roles.Gear(), item.Category())) return {dropGear, destroyGear};
  return {};
}

EquipableOperation GetDropType(const UsableItemInstance& item) {
  return WaysToLoseItem(item).Drop;
}
EquipableOperation GetDestroyType(const UsableItemInstance& item) {
  return WaysToLoseItem(item).Destroy;
}

}  // namespace Game
