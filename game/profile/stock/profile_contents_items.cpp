// Which inventories the player has, and what lies in them.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/profile_contents.h"

namespace Game {

using Inventories = ProfileContents::List<CategoryInventory>;

// The first inventory whose category id fits, or null when there is none. Entries are read without
// a test, so the list must hold no null.
static ProfileContents::InventoryPointer InventoryFor(CategoryKey category, const Inventories& inventories) {
  return Engine::FirstOrNone(inventories,
                             [&](const auto& inventory) { return category.IsCalled(inventory->IDCategory()); });
}

ProfileContents::InventoryPointer ProfileContents::GetBackpackByCategory(CategoryKey category) const {
  return InventoryFor(category, Backpack);
}
ProfileContents::InventoryPointer ProfileContents::GetStashByCategory(CategoryKey category) const {
  return InventoryFor(category, Stash);
}

// This and the getters below give null when the player has no inventory for that category, so
// callers must test the answer.
ProfileContents::InventoryPointer ProfileContents::GetBackpackTools() const {
  return GetBackpackByCategory(CategoryRoles().Tool());
}
ProfileContents::InventoryPointer ProfileContents::GetBackpackWeapons() const {
  return GetBackpackByCategory(CategoryRoles().Weapon());
}
ProfileContents::InventoryPointer ProfileContents::GetBackpackConsumbles() const {
  return GetBackpackByCategory(CategoryRoles().Consumable());
}
ProfileContents::InventoryPointer ProfileContents::GetBackpackResources() const {
  return GetBackpackByCategory(CategoryRoles().Resource());
}
ProfileContents::InventoryPointer ProfileContents::GetBackpackGears() const {
  return GetBackpackByCategory(CategoryRoles().Gear());
}
ProfileContents::InventoryPointer ProfileContents::GetBackpackQuestItems() const {
  return GetBackpackByCategory(CategoryRoles().QuestItem());
}

ProfileContents::InventoryPointer ProfileContents::GetStashTools() const {
  return GetStashByCategory(CategoryRoles().Tool());
}
ProfileContents::InventoryPointer ProfileContents::GetStashWeapons() const {
  return GetStashByCategory(CategoryRoles().Weapon());
}
ProfileContents::InventoryPointer ProfileContents::GetStashConsumbles() const {
  return GetStashByCategory(CategoryRoles().Consumable());
}
ProfileContents::InventoryPointer ProfileContents::GetStashResources() const {
  return GetStashByCategory(CategoryRoles().Resource());
}
ProfileContents::InventoryPointer ProfileContents::GetStashGears() const {
  return GetStashByCategory(CategoryRoles().Gear());
}
ProfileContents::InventoryPointer ProfileContents::GetStashQuestItems() const {
  return GetStashByCategory(CategoryRoles().QuestItem());
}

bool ProfileContents::IsStashAvailble() const {
  // The building is asked for only when the profile uses stash buildings; otherwise the stash is
  // open from the start. Each refusal writes to the log.
  if (!UseStashBuilding || GetFirstFacilityOfSubCategory(CategoryRoles().Stash())) return true;
  Engine::Log::Information("[PlayerProfileComponent.Inventory.IsStashAvailble] Stash Building is Required !");
  return false;
}

bool ProfileContents::IsBackpackFull(const IInventoryItem& item) const {
  const InventoryPointer inventory = GetBackpackByCategory(item.Category());
  // No inventory for the category counts as full, since the item would have nowhere to go.
  return !inventory || inventory->IsFull(item);
}

bool ProfileContents::IsStashFull(const IInventoryItem& item) const {
  const InventoryPointer inventory = GetStashByCategory(item.Category());
  // A stash that isn't available counts as full, even if its inventories have room.
  return !IsStashAvailble() || !inventory || inventory->IsFull(item);
}

static bool IsAnyFullForItsShare(const Inventories& inventories, const ProfileContents::Items& items) {
  return std::ranges::any_of(inventories, [&](const auto& inventory) {
    const CategoryKey category = inventory->IDCategory();
    // Each inventory is asked about its own share of the items: of 3 weapons and 2 tools, the
    // weapon inventory is asked about 3 and the tool inventory about 2. The list is copied because
    // the others are erased from it.
    ProfileContents::Items share = items;
    std::erase_if(share, [&](const auto& item) { return !item || !category.Is(item->Category()); });
    // An inventory without a share has no say, so a full tool inventory doesn't stop a batch of
    // weapons.
    return !share.empty() && inventory->IsFull(share);
  });
}

bool ProfileContents::IsBackpackFull(const Items& items) const {
  // Goes by the inventories that exist, so an item whose category has none doesn't make the answer
  // true. The test for a single item calls that full.
  return IsAnyFullForItsShare(Backpack, items);
}
bool ProfileContents::IsStashFull(const Items& items) const {
  return !IsStashAvailble() || IsAnyFullForItsShare(Stash, items);
}

// The first answer that one of the inventories has to the question.
template <class Key, class Argument>
static ProfileContents::Item FindInAny(const Inventories& inventories,
                                       ProfileContents::Item (InventoryContents::*find)(Key) const, Argument key) {
  for (const auto& inventory : inventories) {
    // Null inventories are passed over. This is needed for the equipped ones, which stay null when
    // they have no storage row.
    if (ProfileContents::Item item = inventory ? ((*inventory).*find)(key) : nullptr) return item;
  }
  return nullptr;
}

// What the player carries is the backpack and then the equipped weapons and gear, in that order,
// so a match in the backpack wins. The list is a copy, but its inventories are shared with the
// profile.
static Inventories CarriedBy(const ProfileContents& player) {
  Inventories carried = player.Backpack;
  carried.insert(carried.end(), {player.EquippedWeapons, player.EquippedGears});
  return carried;
}

ProfileContents::Item ProfileContents::GetBackpackItemByID(std::string_view itemID) const {
  // Equipped things count as being in the backpack here, and in the other backpack searches that
  // use CarriedBy.
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByID, itemID);
}
ProfileContents::Item ProfileContents::GetStashItemByID(std::string_view itemID) const {
  // Looks through the stash without asking whether it is available. HasItemInStash is the one that
  // asks.
  return FindInAny(Stash, &InventoryContents::GetItemByID, itemID);
}
ProfileContents::Item ProfileContents::GetItemInBackpackOrStashByID(std::string_view itemID) const {
  const Item carried = GetBackpackItemByID(itemID);
  // The stash is searched just when the player doesn't carry the item.
  return carried ? carried : GetStashItemByID(itemID);
}
ProfileContents::Item ProfileContents::GetEquippedItemByID(std::string_view itemID) const {
  return FindInAny({EquippedWeapons, EquippedGears}, &InventoryContents::GetItemByID, itemID);
}
ProfileContents::Item ProfileContents::GetBackpackItemByInstanceID(std::string_view instanceID) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByIntanceID, instanceID);
}
ProfileContents::Item ProfileContents::GetStashItemByInstanceID(std::string_view instanceID) const {
  return FindInAny(Stash, &InventoryContents::GetItemByIntanceID, instanceID);
}

ProfileContents::Item ProfileContents::GetItemFromCategory(CategoryKey category, std::string_view instanceID) const {
  const CategoryDefinitionData& roles = CategoryRoles();
  // The category has to be one of these five, or the answer is null; quest items, for one, aren't
  // covered.
  for (const CategoryData* role : {roles.Weapon(), roles.Gear(), roles.Tool(), roles.Consumable(), roles.Resource()}) {
    if (category.Is(role)) {
      // Looks in the backpack inventory of that category alone, so an equipped weapon isn't found
      // this way. That inventory may be null, which FindInAny passes over.
      return FindInAny({GetBackpackByCategory(role)}, &InventoryContents::GetItemByIntanceID, instanceID);
    }
  }
  return nullptr;
}

bool ProfileContents::HasItemInBackpack(std::string_view itemID) const {
  return GetBackpackItemByID(itemID) != nullptr;
}
bool ProfileContents::HasItemInBackpack(const IInventoryItem* item) const {
  // Searches by the given item and not by its id, over the same carried inventories.
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemByInstance, item) != nullptr;
}
bool ProfileContents::HasItemInBackpackBySubCategory(std::string_view subCategoryID) const {
  return FindInAny(CarriedBy(*this), &InventoryContents::GetItemFromSubCategory, subCategoryID) != nullptr;
}
bool ProfileContents::HasItemInStash(std::string_view itemID) const {
  // Without a required stash building this is false, even if such an item already lies in the
  // stash.
  return IsStashAvailble() && GetStashItemByID(itemID);
}
bool ProfileContents::HasItemInStash(const IInventoryItem* item) const {
  return IsStashAvailble() && FindInAny(Stash, &InventoryContents::GetItemByInstance, item);
}

bool ProfileContents::HasItemBeenCollected(std::string_view itemID) const {
  // An empty id never counts as collected, which fits AddCollectedItems, where empty ids are left
  // out of the list.
  return !itemID.empty() && std::ranges::find(CollectedItemsIds, itemID) != CollectedItemsIds.end();
}

}  // namespace Game
