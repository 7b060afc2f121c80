/*
 * Puts items into numbered slots and currencies into a purse, and takes them out again. Adding and
 * taking first ask whether the item is a currency; anything else is stacked on its like where that
 * is possible, or goes into an empty slot. These methods raise InventoryUpdated after the change,
 * while Swap raises its events before the contents move, and TransferTo and Clear raise none.
 * After loading, InstanceLoaded has to run before the slots are used.
 */
#include "game/items/slot_inventory/inventory_instance.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/currency_items.h"
#include "game/items/item_factory_manager.h"
#include "game/items/kinds/weapon_instance.h"

namespace Game {

static const Engine::Described<InventoryInstance> inventoryInstanceClass("Game.InventoryInstance");

void InventoryInstance::Describe(Engine::ClassDescription<InventoryInstance>& about) {
  using Inventory = InventoryInstance;
  about.SavesOnlyMarked().AfterLoad<&Inventory::InstanceLoaded>();
  about.Field<&Inventory::slots_>("slots").Saved().KeepsPlaces();
  about.Field<&Inventory::currencies_>("currencies").Saved();
  about.Field<&Inventory::instances_>("instances").Saved();
  about.Field<&Inventory::inventoryType_>("inventoryType").Saved();
  // Only the identifier is saved. The pointer category_ leads into the static data and is looked
  // up again in InstanceLoaded.
  about.Field<&Inventory::IDCategory_>("IDCategory").Saved();
}

void InventoryInstance::InstanceLoaded(const Engine::Value& context) {
  // Gaps in the loaded list become empty slots before the early return below, because the rest of
  // the class dereferences slots unchecked. A gap at place 3 becomes slot 3.
  for (size_t index = 0; index < slots_.size(); ++index) {
    if (!slots_[index]) slots_[index] = std::make_shared<InventorySlotInstance>(static_cast<int>(index));
  }
  MetaDataManagerComponent* metaData = MetaDataIn(context);
  if (!metaData) return;
  category_ = metaData->GetCategory(IDCategory_);
  for (const Slot& slot : slots_) slot->InstanceLoaded(*metaData);
}

void InventoryInstance::Initialize(int numberOfSlots) {
  // Counting starts at the present size, so slots that are there keep their contents: with 4 slots
  // and 6 asked for, only numbers 4 and 5 are added.
  for (int index = static_cast<int>(slots_.size()); index < numberOfSlots; ++index) {
    slots_.push_back(std::make_shared<InventorySlotInstance>(index));
  }
}

void InventoryInstance::SetCategory(CategoryData* category) {
  category_ = category;
  IDCategory_ = IDOf(category);
}

InventoryInstance::Slot InventoryInstance::Item(int index) const {
  // A negative index turns into a huge one here, so a single comparison turns down both ends.
  const auto place = static_cast<size_t>(index);
  return place < slots_.size() ? slots_[place] : nullptr;
}

// None for what is no resource.
static ResourceData* ResourceOf(const SlotItem& item) {
  // An owned stack is asked for its record, while a record is itself the candidate.
  const auto* stack = dynamic_cast<const UsableItemInstance*>(item.get());
  return stack ? dynamic_cast<ResourceData*>(stack->Data()) : dynamic_cast<ResourceData*>(item.get());
}

int InventoryInstance::AddItem(const SlotItem& item, int quantity) {
  if (!item) {
    Engine::Log::Error("InventoryInstance: item is null!");
    return -1;
  }
  if (IsCurrency(*item)) {
    Engine::Log::Information("InventoryInstance: adding currency {0}", item->ID());
    return AddCurrency(ResourceOf(item), quantity);
  }
  if (!Store(item, quantity)) return -1;
  InventoryUpdated.Raise({this, this, item, quantity, InventoryOperation::itemAdded});
  return GetQuantity(*item);
}

bool InventoryInstance::Store(const SlotItem& item, int quantity) {
  // Wider than an int, because a slot without a stack limit answers the largest int, and two of
  // them would overflow the sum.
  int64_t room = 0;
  bool isThere = false;
  for (const Slot& slot : GetSlotsForID(item->ID())) {
    room += slot->FreeQuantity();
    isThere = true;
  }
  if (item->IsStackable() && isThere) {
    if (room < 1) return false;
    // Fills the slots in the order of their places. With stacks of 10 that hold 8 and 9, adding 5
    // puts 2 and 1 on top and leaves 2 for an empty slot.
    for (const Slot& slot : GetSlotsForID(item->ID())) {
      const int added = std::min(quantity, slot->FreeQuantity());
      slot->Quantity += added;
      quantity -= added;
      if (quantity == 0) return true;
    }
  }
  const Slot empty = FirstEmptySlot();
  if (!empty) return false;
  empty->SetItem(item);
  // The whole rest goes into this one slot, even when it is more than a stack.
  empty->Quantity = quantity;
  return true;
}

int InventoryInstance::AddCurrency(ResourceData* resource, int quantity) {
  if (!resource) return 0;
  currencies_.AddResource(resource, quantity);
  InventoryUpdated.Raise({this, this, resource, quantity, InventoryOperation::itemAdded});
  return quantity;
}

int InventoryInstance::SubstractItem(const SlotItem& item, int quantity) {
  if (!item) return 0;
  if (IsCurrency(*item)) return SubstractCurrency(ResourceOf(item), quantity);
  // Counted first, so that a shortage is found before any slot has been touched.
  int total = 0;
  for (const Slot& slot : GetSlotsForID(item->ID())) total += slot->Quantity;
  if (total < quantity) return 0;
  int rest = quantity;
  // With slots of 3 and 5 and 4 to take, the first gives 3 and is cleared, the second gives 1, and
  // the answer is 8 - 4 = 4. Clear leaves the slot in the list, so the walk goes on undisturbed.
  for (const Slot& slot : GetSlotsForID(item->ID())) {
    const int taken = std::min(rest, slot->Quantity);
    slot->Quantity -= taken;
    rest -= taken;
    if (slot->Quantity == 0) slot->Clear();
    if (rest == 0) break;
  }
  InventoryUpdated.Raise({this, this, item, quantity, InventoryOperation::itemSubstracted});
  return total - quantity;
}

int InventoryInstance::SubstractCurrency(ResourceData* resource, int quantity) {
  if (!resource) return 0;
  currencies_.RemoveResource(resource, quantity);
  // The event carries the amount that was asked for, even if the purse held less.
  InventoryUpdated.Raise({this, this, resource, quantity, InventoryOperation::itemSubstracted});
  return currencies_.Quantity(resource);
}

// The answer of AddItem is dropped, so AddItems goes on to the next pair when one finds no room.
void InventoryInstance::AddAndLog(const SlotItem& item, int quantity) {
  Engine::Log::Information("Adding {0} x {1}", item.SubCategoryID(), quantity);
  AddItem(item, quantity);
}

void InventoryInstance::SubstractAndLog(const SlotItem& item, int quantity) {
  Engine::Log::Information("Subtracting {0} x {1}", item.SubCategoryID(), quantity);
  SubstractItem(item, quantity);
}

// Settles on a target slot, arms the receiving character, tells the listeners and only then moves
// the contents. Without a source or a target, or when both are the same slot, it answers false
// before any event has gone out.
bool InventoryInstance::Swap(Slot fromSlot, InventoryInstance* toInventory, Slot toSlot) {
  if (!fromSlot) return false;
  InventoryInstance& to = toInventory ? *toInventory : *this;
  const SlotItem item = fromSlot->Item();
  const int quantity = fromSlot->Quantity;
  const bool isTransfer = &to != this && item;
  if (!toSlot) toSlot = to.FirstEmptySlot();
  if (!toSlot) {
    // This is not the end yet: a transfer may still find a matching stack below.
    Engine::Log::Warning("Couldn't find a good weapon slot for {0} | {1}", item.ID(), item.SubCategoryID());
  }
  if (isTransfer) {
    Engine::Log::Information("Transfer of instances");
    // A slot with the same item and enough room wins even over the slot that the caller chose.
    if (Slot same = to.FindSlotOnTopOf(item, quantity)) toSlot = std::move(same);
  }
  if (!toSlot || toSlot == fromSlot) return false;

  if (isTransfer) TakeInHand(item, to);
  // A backpack reports what it gained itself; for a chest, the source reports the loss. Other
  // targets bring only InventorySwap.
  if (to.inventoryType_ == InventoryType::backpack) {
    to.InventoryUpdated.Raise({to, to, item, quantity, InventoryOperation::itemAdded});
  } else if (to.inventoryType_ == InventoryType::chest) {
    InventoryUpdated.Raise({this, to, item, quantity, InventoryOperation::itemSubstracted});
  }
  const InventoryUpdateEventData swap{this, to, item, quantity, InventoryOperation::itemAdded};
  InventorySwap.Raise(swap);
  to.InventorySwap.Raise(swap);
  fromSlot->SwapWith(*toSlot);
  return true;
}

// The quantity has to fit into one slot as a whole. With 4 units, a slot with 3 free is passed
// over for one with 6. The item must not be empty.
InventoryInstance::Slot InventoryInstance::FindSlotOnTopOf(const SlotItem& item, int quantity) const {
  if (!item->IsStackable()) return nullptr;
  for (const Slot& slot : GetSlotsForID(item->ID())) {
    if (slot->FreeQuantity() < quantity) continue;
    Engine::Log::Information("Found a slot for item!");
    return slot;
  }
  return nullptr;
}

void InventoryInstance::TakeInHand(const SlotItem& item, const InventoryInstance& toInventory) const {
  const auto* metaData = FindMetaData();
  if (!metaData || !IsCategory(CategoryRoles().Weapon(), item->Category())) return;
  // This inventory's owner matters only for the warning. It is the target's owner who gets the
  // weapon.
  if (!OwningCharacter) {
    Engine::Log::Warning("Trying to equip {0} but this inventory has no owner!", item->ID());
  }
  if (!toInventory.OwningCharacter) return;
  auto weapon = std::dynamic_pointer_cast<WeaponInstance>(item);
  if (!weapon) {
    // A slot may hold just a record, which is no WeaponInstance, so one is made for the character.
    // The slot goes on holding the record.
    weapon = ItemFactory().CreateItemInstance<WeaponInstance>(dynamic_cast<UsableItemData*>(item.get()));
  }
  toInventory.OwningCharacter->UpdateWeapon(weapon, /*shouldInvokeEvent=*/true);
}

void InventoryInstance::TransferTo(InventoryInstance& inventory) {
  // Empty slots are moved too, which is what empties their counterparts. From 5 slots to 3,
  // numbers 3 and 4 keep their contents. Both purses stay as they are.
  for (const Slot& slot : slots_) {
    if (const Slot target = inventory.Item(slot->Index)) slot->MoveTo(*target);
  }
  instances_.clear();
  inventory.instances_.clear();
}

void InventoryInstance::Clear() {
  for (const Slot& slot : slots_) slot->Clear();
  instances_.clear();
  currencies_ = {};
}

}  // namespace Game
