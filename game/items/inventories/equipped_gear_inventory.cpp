/*
 * Gives head, chest and leg gear a fixed slot each and turns a piece away while its place is
 * taken. The gear slot category of a piece decides everything: HasRoomFor looks for worn gear of
 * that category, and ChooseSlot turns it into an index. Whatever gets in is equipped at once.
 */
#include "game/items/inventories/equipped_gear_inventory.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/items/kinds/item_kind_contracts.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<EquippedGearInventory> equippedGearInventoryClass("Game.EquippedGearInventory");

void EquippedGearInventory::Describe(Engine::ClassDescription<EquippedGearInventory>& about) {
  about.Base<CategoryInventory>();
}

// An item may come as an instance or as its bare data record, so both are tried. Null means that
// it is neither kind of gear.
static const CategoryData* GearSlotOf(const IInventoryItem& item) {
  if (const auto* gear = dynamic_cast<const IGearItem*>(&item)) return gear->GearSlot();
  const auto* record = dynamic_cast<const GearData*>(&item);
  return record ? record->GearSlot() : nullptr;
}

int EquippedGearInventory::GetGearSlot(const CategoryData* data) {
  // The roles come from loaded data, so until the definitions are there every category gets -1.
  const auto* metaData = FindMetaData();
  if (!metaData || !metaData->CategoryDefinitions) return -1;
  const CategoryDefinitionData& roles = *metaData->CategoryDefinitions;
  if (IsCategory(roles.Head(), data)) return headSlot;
  if (IsCategory(roles.Chest(), data)) return torsoSlot;
  return IsCategory(roles.Legs(), data) ? legSlot : -1;
}

Item EquippedGearInventory::GetGear(const CategoryData* gearSlot) const {
  return FirstWhere([&](const UsableItemInstance& gear) { return IsCategory(gearSlot, GearSlotOf(gear)); });
}

// The quantity doesn't matter, because a single piece fills its place.
bool EquippedGearInventory::HasRoomFor(const IInventoryItem& item, int64_t) const {
  return !GetGear(GearSlotOf(item));
}

int EquippedGearInventory::ChooseSlot(const UsableItemInstance& item, int) {
  const int slot = GetGearSlot(GearSlotOf(item));
  // The slot must also be open already: with two slots, leg gear at index 2 gets -1.
  return slot < std::ssize(slots_) && !GetItemAt(slot) ? slot : -1;
}

void EquippedGearInventory::OnInserted(const Item& item, const std::shared_ptr<InventoryBase>&) {
  Equip(item);
}

}  // namespace Game
