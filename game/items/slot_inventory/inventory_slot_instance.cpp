/*
 * Holds one item and its count, and moves them between slots. What goes in passes through SetItem,
 * which keeps item_ and the saved identifier in step. A stack is saved itself, a record only by
 * its identifier, which InstanceLoaded turns back into the record.
 */
#include "game/items/slot_inventory/inventory_slot_instance.h"

#include "engine/base/log.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"

namespace Game {

static const Engine::Described<InventorySlotInstance> inventorySlotInstanceClass("Game.InventorySlotInstance");

void InventorySlotInstance::Describe(Engine::ClassDescription<InventorySlotInstance>& about) {
  using Slot = InventorySlotInstance;
  about.SavesOnlyMarked();
  about.Field<&Slot::Index>("Index").Saved();
  about.Field<&Slot::Quantity>("Quantity").Saved();
  about.Property<&Slot::ItemInstance, &Slot::SetItemInstance>("itemInstance").Saved();
  about.Field<&Slot::id_>("id").Saved();
}

std::string SlotItem::ID() const {
  // This makes item.ID() work on an empty item, while item->ID() goes straight to the object and
  // needs one.
  return *this ? get()->ID() : "";
}

std::string SlotItem::SubCategoryID() const {
  return *this ? IDOf(get()->SubCategory()) : "";
}

void InventorySlotInstance::SetItem(const SlotItem& item) {
  item_ = item;
  // Has to follow the assignment above, since ItemInstance() looks at item_.
  id_ = ItemInstance() ? "" : item.ID();
}

void InventorySlotInstance::InstanceLoaded(const MetaDataManagerComponent& metaData) {
  if (id_.empty()) return;
  if (auto* record = metaData.Database.GetObjectAs<ItemBaseData>(id_)) SetItem(record);
}

int InventorySlotInstance::FreeQuantity() const {
  // A maximum of 0 means no limit, and an empty slot has none either. With a maximum of 10,
  // holding 7 leaves 3 and holding 12 gives -2.
  const int maximum = item_ ? item_->MaximumStack() : 0;
  return maximum == 0 ? std::numeric_limits<int>::max() : maximum - Quantity;
}

void InventorySlotInstance::Clear() {
  SetItem({});
  Quantity = 0;
}

void InventorySlotInstance::SwapWith(InventorySlotInstance& other) {
  // Two owned things that don't stack are two, each with its own wear and perks.
  const bool isOneOfItsKind = ItemInstance() && !item_->IsStackable();
  // 3 units on top of 5 make 8 and leave this slot empty. Merged with itself, a slot would double
  // its units and then lose them all.
  if (&other != this && item_ && other.Holds(*item_) && !isOneOfItsKind) {
    Engine::Log::Information("SwapWith(): Item is the same type, clearing and depositing");
    other.Quantity += Quantity;
    Clear();
    return;
  }
  Engine::Log::Information("SwapWith(): {0} x {1} | {2}", item_.ID(), Quantity, other.id_);
  const SlotItem item = item_;
  SetItem(other.item_);
  other.SetItem(item);
  std::swap(Quantity, other.Quantity);
}

void InventorySlotInstance::MoveTo(InventorySlotInstance& other) {
  Engine::Log::Information("Moving item to {0} | {1} x {2}", other.id_, other.item_.SubCategoryID(), Quantity);
  // Without this, Clear would throw away what the slot holds.
  if (&other == this) return;
  other.SetItem(item_);
  other.Quantity = Quantity;
  Clear();
}

}  // namespace Game
