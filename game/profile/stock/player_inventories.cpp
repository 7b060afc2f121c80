// Which inventories the player has, and what lies in them.
#include "game/profile/stock/player_inventories.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"

namespace Game {

using Inventories = PlayerInventories::List<CategoryInventory>;

// Searches in list order and answers null when no inventory has the category. The list must hold
// no null pointers, as each inventory is asked for its category.
static PlayerInventories::InventoryPointer InventoryFor(CategoryKey category, const Inventories& inventories) {
  return Engine::FirstOrNone(inventories,
                             [&](const auto& inventory) { return category.IsCalled(inventory->IDCategory()); });
}

PlayerInventories::InventoryPointer PlayerInventories::GetBackpackByCategory(CategoryKey category) const {
  return InventoryFor(category, Backpack);
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashByCategory(CategoryKey category) const {
  return InventoryFor(category, Stash);
}

// These shortcuts look the category and the inventory up anew at each call and keep nothing. So
// they follow a reset or a load at once, and answer null while the list has no inventory for the
// role.
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackTools() const {
  return GetBackpackByCategory(CategoryRoles().Tool());
}
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackWeapons() const {
  return GetBackpackByCategory(CategoryRoles().Weapon());
}
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackConsumbles() const {
  return GetBackpackByCategory(CategoryRoles().Consumable());
}
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackResources() const {
  return GetBackpackByCategory(CategoryRoles().Resource());
}
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackGears() const {
  return GetBackpackByCategory(CategoryRoles().Gear());
}
PlayerInventories::InventoryPointer PlayerInventories::GetBackpackQuestItems() const {
  return GetBackpackByCategory(CategoryRoles().QuestItem());
}

PlayerInventories::InventoryPointer PlayerInventories::GetStashTools() const {
  return GetStashByCategory(CategoryRoles().Tool());
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashWeapons() const {
  return GetStashByCategory(CategoryRoles().Weapon());
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashConsumbles() const {
  return GetStashByCategory(CategoryRoles().Consumable());
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashResources() const {
  return GetStashByCategory(CategoryRoles().Resource());
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashGears() const {
  return GetStashByCategory(CategoryRoles().Gear());
}
PlayerInventories::InventoryPointer PlayerInventories::GetStashQuestItems() const {
  return GetStashByCategory(CategoryRoles().QuestItem());
}

bool PlayerInventories::IsStashAvailble() const {
  // With UseStashBuilding off the stash needs no building. Otherwise one facility of the stash's
  // subcategory is enough.
  if (!UseStashBuilding || homebase_.GetFirstFacilityOfSubCategory(CategoryRoles().Stash())) return true;
  Engine::Log::Information("[PlayerProfileComponent.Inventory.IsStashAvailble] Stash Building is Required !");
  return false;
}

bool PlayerInventories::IsBackpackFull(const IInventoryItem& item) const {
  const InventoryPointer inventory = GetBackpackByCategory(item.Category());
  // A category without an inventory counts as full, so that one answer covers both reasons why the
  // item can't go there.
  return !inventory || inventory->IsFull(item);
}

bool PlayerInventories::IsStashFull(const IInventoryItem& item) const {
  const InventoryPointer inventory = GetStashByCategory(item.Category());
  // Availability is asked before the null check, so the log names the missing building even where
  // the category has no inventory either.
  return !IsStashAvailble() || !inventory || inventory->IsFull(item);
}

// Gives each inventory only the items of its own category, and all of them together: several items
// may each fit alone and still not fit at once. One inventory without room for its share makes the
// whole answer true.
static bool IsAnyFullForItsShare(const Inventories& inventories, const Items& items) {
  return std::ranges::any_of(inventories, [&](const auto& inventory) {
    const CategoryKey category = inventory->IDCategory();
    Items share = items;
    // Null items are dropped here, so the inventory isn't asked to find room for them.
    std::erase_if(share, [&](const auto& item) { return !item || !category.Is(item->Category()); });
    // An empty share is not asked about. Otherwise a full weapon inventory would refuse a list
    // that holds nothing but resources.
    return !share.empty() && inventory->IsFull(share);
  });
}

bool PlayerInventories::IsBackpackFull(const Items& items) const {
  return IsAnyFullForItsShare(Backpack, items);
}
bool PlayerInventories::IsStashFull(const Items& items) const {
  return !IsStashAvailble() || IsAnyFullForItsShare(Stash, items);
}

// The first answer that one of the inventories has to the question.
template <class Key, class Argument>
static Item FindInAny(const Inventories& inventories, Item (InventoryContents::*find)(Key) const, Argument key) {
  // The order of the list decides which item is found when several match. Null inventories are
  // passed over, since the equipped ones don't exist before they are set up. Key and Argument are
  // deduced apart, so the argument need only convert to what the method takes.
  for (const auto& inventory : inventories) {
    if (Item item = inventory ? ((*inventory).*find)(key) : nullptr) return item;
  }
  return nullptr;
}

// Copies the list of pointers, not the inventories, so what is found is the real item. The
// equipped ones are put last: when an item with the same identifier lies in the backpack and is
// also equipped, the one in the backpack is found. Either equipped pointer may still be null.
static Inventories CarriedBy(const SavedInventories& inventories) {
  Inventories carried = inventories.Backpack;
  carried.insert(carried.end(), {inventories.EquippedWeapons, inventories.EquippedGears});
  return carried;
}

Item PlayerInventories::GetBackpackItemByID(std::string_view itemID) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByID, itemID);
}
Item PlayerInventories::GetStashItemByID(std::string_view itemID) const {
  return FindInAny(Stash, &InventoryContents::GetItemByID, itemID);
}
Item PlayerInventories::GetItemInBackpackOrStashByID(std::string_view itemID) const {
  // What the player carries wins over what is stored, and the stash is searched only when he
  // carries none.
  const Item carried = GetBackpackItemByID(itemID);
  return carried ? carried : GetStashItemByID(itemID);
}
Item PlayerInventories::GetEquippedItemByID(std::string_view itemID) const {
  return FindInAny({EquippedWeapons, EquippedGears}, &InventoryContents::GetItemByID, itemID);
}
Item PlayerInventories::GetBackpackItemByInstanceID(std::string_view instanceID) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByIntanceID, instanceID);
}
Item PlayerInventories::GetStashItemByInstanceID(std::string_view instanceID) const {
  return FindInAny(Stash, &InventoryContents::GetItemByIntanceID, instanceID);
}

// Finds the role that the category matches, then looks in that role's backpack inventory alone;
// what is equipped is not searched. Quest items are not among the five roles, so for them, as for
// an unknown category, the answer is null.
Item PlayerInventories::GetItemFromCategory(CategoryKey category, std::string_view instanceID) const {
  const CategoryDefinitionData& roles = CategoryRoles();
  for (const CategoryData* role : {roles.Weapon(), roles.Gear(), roles.Tool(), roles.Consumable(), roles.Resource()}) {
    if (category.Is(role)) {
      // When the backpack has no inventory for the role, the list holds one null pointer, which
      // the search passes over.
      return FindInAny({GetBackpackByCategory(role)}, &InventoryContents::GetItemByIntanceID, instanceID);
    }
  }
  return nullptr;
}

bool PlayerInventories::HasItemInBackpack(std::string_view itemID) const {
  return GetBackpackItemByID(itemID) != nullptr;
}
// Compares by object where the overload above compares by identifier, so a clone of a carried item
// need not be found.
bool PlayerInventories::HasItemInBackpack(const IInventoryItem* item) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByInstance, item) != nullptr;
}
bool PlayerInventories::HasItemInBackpackBySubCategory(std::string_view subCategoryID) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemFromSubCategory, subCategoryID) != nullptr;
}
bool PlayerInventories::HasItemInStash(std::string_view itemID) const {
  // Availability comes first: without the building the stash isn't searched, and each such
  // question writes a line to the log.
  return IsStashAvailble() && GetStashItemByID(itemID);
}
bool PlayerInventories::HasItemInStash(const IInventoryItem* item) const {
  return IsStashAvailble() && FindInAny(Stash, &InventoryContents::GetItemByInstance, item);
}

}  // namespace Game
