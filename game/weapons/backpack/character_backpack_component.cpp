/*
 * Keeps a character's items in one inventory for each category and passes questions and changes on
 * to the matching one. OnCreated finds the character and its network view; Initialized then builds
 * the inventories for the owner and opens the backpack. Without a view the character counts as
 * owned. The copy of another player's character is only marked as initialized and gets no
 * inventories from that, so its questions find nothing.
 */
#include "game/weapons/backpack/character_backpack_component.h"

#include "engine/base/find.h"
#include "game/characters/character/character_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

void CharacterBackpackComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  view_ = Object().Get<Engine::NetworkView>();
  if (view_) view_->Receive<&CharacterBackpackComponent::SyncDropItem>("SyncDropItem", *this, Engine::CallFrom::Owner);
}

void CharacterBackpackComponent::OnNetworkInstantiate(Engine::NetworkView& view) {
  // Initialized does nothing for such a copy, yet the master needs the flag on it: SyncDropItem
  // refuses to lay anything down without it.
  if (!view.IsMine()) IsInitialized = true;
}

void CharacterBackpackComponent::Initialized() {
  if (!IsOwned()) return;
  // The inventories come before the flag, since TryAddItem takes the flag as a sign that it may
  // store.
  SetupDefaultBackpack();
  IsInitialized = true;
}

void CharacterBackpackComponent::SetupDefaultBackpack() {
  // A second call keeps what is already carried.
  if (!backpack_.empty()) return;
  const CategoryDefinitionData& roles = CategoryRoles();
  // This is also the order in which LostBackpackOnDeath goes through the inventories.
  for (CategoryData* category : {roles.Tool(), roles.Gear(), roles.Weapon(), roles.Resource(), roles.Consumable()}) {
    backpack_.push_back(std::make_shared<CategoryInventory>(category));
    backpack_.back()->Owner = character_;
  }
}

CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetToolsInventory() const {
  // Null until the backpack is set up, as with the four getters below, so callers have to check.
  return GetCategoryInventory(CategoryRoles().Tool());
}
CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetWeaponsInventory() const {
  return GetCategoryInventory(CategoryRoles().Weapon());
}
CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetConsumablesInventory() const {
  return GetCategoryInventory(CategoryRoles().Consumable());
}
CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetResourcesInventory() const {
  return GetCategoryInventory(CategoryRoles().Resource());
}
CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetGearsInventory() const {
  return GetCategoryInventory(CategoryRoles().Gear());
}

CharacterBackpackComponent::InventoryPointer CharacterBackpackComponent::GetCategoryInventory(
    const CategoryData* categoryData) const {
  // Matches the category record itself, whereas GetQuantity compares the category's id.
  return Engine::FirstOrNone(backpack_, categoryData, &CategoryInventory::Category);
}

int CharacterBackpackComponent::GetQuantity(std::string_view category, std::string_view itemId) const {
  const auto found = Engine::FirstOrNone(backpack_, category, &CategoryInventory::IDCategory);
  return found ? found->GetQuantityByItemID(itemId) : 0;
}

bool CharacterBackpackComponent::HasItem(std::string_view itemID) const {
  // An id alone doesn't tell its category, so each inventory is asked until one has it.
  return std::ranges::any_of(backpack_, [&](const InventoryPointer& each) { return each->HasItem(itemID); });
}

bool CharacterBackpackComponent::HasItem(const IInventoryItem* item) const {
  return std::ranges::any_of(backpack_, [&](const InventoryPointer& each) { return each->HasItem(item); });
}

Item CharacterBackpackComponent::FindHealthPack() const {
  const InventoryPointer consumables = GetConsumablesInventory();
  // Without inventories the list is empty, and the answer is null as if no pack were carried.
  const Items packs = consumables ? consumables->GetAllItemFromSubCategory(CategoryRoles().HealthPack()) : Items();
  return packs.empty() ? nullptr : packs.front();
}

bool CharacterBackpackComponent::HasRoomFor(const IInventoryItem& item) const {
  const InventoryPointer inventory = GetCategoryInventory(item.Category());
  // A category without an inventory counts as having no room.
  return inventory && !inventory->IsFull(item, 1);
}

bool CharacterBackpackComponent::TryAddItem(const std::string& itemID, int quantity) {
  return TryAddItem(MetaData().Database.GetObjectAs<UsableItemData>(itemID), quantity);
}

bool CharacterBackpackComponent::TryAddItem(UsableItemData* itemData, int quantity) {
  if (!IsInitialized || !IsOwned() || !itemData) return false;
  bool hasFitted = true;
  // The quantity may make several items. The rest are still stored after one didn't fit, and what
  // did fit stays although the answer is false.
  for (const Item& item : CreateItems(itemData, quantity)) hasFitted &= Store(item).empty();
  return hasFitted;
}

Items CharacterBackpackComponent::Store(const Item& item) {
  const InventoryPointer inventory = GetCategoryInventory(item->Category());
  // Answers what is left over; without a matching inventory that is the whole item.
  return inventory ? inventory->TryAdd(item) : Items{item};
}

// The answer tells whether this peer may drop at all. OnDropItem lays nothing down when it is
// false.
bool CharacterBackpackComponent::DropItemFromInventory(const Item& item) {
  if (!IsOwned()) return false;
  if (const InventoryPointer inventory = GetCategoryInventory(item->Category())) inventory->DropItem(item);
  return true;
}

void CharacterBackpackComponent::LostBackpackOnDeath() {
  if (!IsInitialized || !character_ || !IsOwned()) return;
  for (const InventoryPointer& inventory : backpack_) {
    for (const Item& item : inventory->GetAllItems()) {
      // Each item goes through OnDropItem and so gets a ground position of its own. What isn't
      // movable stays in the backpack.
      if (item->IsMovable()) OnDropItem(item);
    }
  }
}

void CharacterBackpackComponent::DestroyEntireBackpack() {
  if (!character_ || !IsOwned()) return;
  // Here nothing is laid on the ground, unlike in LostBackpackOnDeath.
  for (const InventoryPointer& inventory : backpack_) inventory->Empty();
}

}  // namespace Game
