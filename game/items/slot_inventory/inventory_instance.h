#pragma once

#include <functional>

#include "game/core/sequences/sequence.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/values/resource_list.h"
#include "game/items/inventories/storage_limits.h"
#include "game/items/slot_inventory/inventory_slot_instance.h"
#include "game/items/slot_inventory/weapon_holder.h"

namespace Game {

class InventoryInstance;

enum class InventoryOperation { itemAdded, itemSubstracted };

struct InventoryUpdateEventData {
  Engine::Ref<InventoryInstance> FromInventory;
  Engine::Ref<InventoryInstance> ToInventory;
  SlotItem Item;
  int Quantity = 0;
  InventoryOperation Operation = InventoryOperation::itemAdded;
};

// Numbered slots, and a purse beside them. What the player offers for trade or for transformation lies in one; all that
// he carries or keeps lies in an Inventory.
class InventoryInstance : public virtual Engine::Referable {
 public:
  using Slot = std::shared_ptr<InventorySlotInstance>;

  explicit InventoryInstance(Game::InventoryType type = Game::InventoryType::stash) : inventoryType_(type) {}
  void Initialize(int numberOfSlots);  // adds what is missing, takes none away
  void SetCategory(CategoryData* category);

  const InventorySlotList& Slots() const { return slots_; }
  Slot Item(int index) const;                            // none outside the slots
  const Items& Instances() const { return instances_; }  // nothing fills it
  Game::InventoryType InventoryType() const { return inventoryType_; }
  CategoryData* Category() const { return category_; }
  const StorageLimits& Limits() const { return limits_; }
  Engine::Ref<IWeaponHolder> OwningCharacter;

  Engine::Event<InventoryUpdateEventData> InventoryUpdated;
  Engine::Event<InventoryUpdateEventData> InventorySwap;  // comes before the two slots change

  // Adding answers the new total of the item, -1 without room. Units that fitted on top of the same item before the
  // room ended stay there. Currencies go to the purse, and the answer is the amount that was added.
  int AddItem(const SlotItem& item, int quantity);
  int AddCurrency(ResourceData* resource, int quantity);
  // Taking answers what is left. With less than the quantity in the slots it is 0 and nothing changes; the purse stops
  // at 0.
  int SubstractItem(const SlotItem& item, int quantity);
  int SubstractCurrency(ResourceData* resource, int quantity);
  // The same for each pair of an item and a quantity.
  template <class Pairs>
  void AddItems(const Pairs& pairs) {
    for (const auto& [item, quantity] : pairs) AddAndLog(item, quantity);
  }
  template <class Pairs>
  void SubstractItems(const Pairs& pairs) {
    for (const auto& [item, quantity] : pairs) SubstractAndLog(item, quantity);
  }

  // How much there is, in the slots and in the purse
  int GetQuantity(const IInventoryItem& item) const { return GetQuantityFromItemID(item.ID()); }
  int GetQuantity(const std::string& itemID) const { return GetQuantityFromItemID(itemID); }
  int GetQuantityFromItemID(const std::string& itemID) const;
  int GetQuantityFromGroup(const CategoryData* subCategory) const;
  int GetQuantityFromSubGroup(const std::string& subCategoryID) const;
  int GetQuantityFromGroup(const std::string& categoryID) const;
  bool HasEnoughItem(const IInventoryItem& item, int quantity) const { return GetQuantity(item) >= quantity; }
  bool HasEnoughItems(const ResourceList& items) const;

  // The filled slots that fit, whenever somebody walks them
  Sequence<Slot> GetSlotsForID(const std::string& id) const;
  Sequence<Slot> GetSlotsForSubCategory(const CategoryData* subCategory) const;
  Sequence<Slot> GetSlotsForSubCategory(const std::string& subCategoryID) const;
  Sequence<Slot> GetSlotsForCategory(const std::string& categoryID) const;
  Game::Item FindItemInstance(const std::string& id) const;  // by its InstanceID
  int NumberOfFreeSlots() const;
  int NumberOfItems() const { return static_cast<int>(slots_.size()) - NumberOfFreeSlots(); }  // filled slots
  bool HasEmptySlot() const { return NumberOfFreeSlots() > 0; }
  bool IsEmpty() const { return NumberOfItems() == 0; }
  int GetLimit(CategoryData* category) const;  // 0 without one

  // Exchanges two slots, or puts the same item together. Without an inventory it is this one; without a slot, the first
  // empty one there. A weapon that comes to a character's inventory is taken in hand.
  bool Swap(Slot fromSlot, InventoryInstance* toInventory, Slot toSlot);
  // Replaces what the other inventory's slots hold. What has no slot there stays.
  void TransferTo(InventoryInstance& inventory);
  void Clear();

  static void Describe(Engine::ClassDescription<InventoryInstance>& about);

 private:
  using Test = std::function<bool(const IInventoryItem&)>;
  Sequence<Slot> SlotsWhere(Test test) const;
  int QuantityWhere(const Test& test) const;
  Slot FirstEmptySlot() const;
  bool Store(const SlotItem& item, int quantity);
  void AddAndLog(const SlotItem& item, int quantity);
  void SubstractAndLog(const SlotItem& item, int quantity);
  Slot FindSlotOnTopOf(const SlotItem& item, int quantity) const;
  void TakeInHand(const SlotItem& item, const InventoryInstance& toInventory) const;
  void InstanceLoaded(const Engine::Value& context);

  InventorySlotList slots_;
  ResourceList currencies_;
  Items instances_;
  Game::InventoryType inventoryType_;
  std::string IDCategory_;
  CategoryData* category_ = nullptr;
  StorageLimits limits_;
};

}  // namespace Game
