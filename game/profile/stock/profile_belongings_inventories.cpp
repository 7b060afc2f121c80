// Setting the inventories up, emptying them, and passing their news on.
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/events/player_consumable_event_dispatcher.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/core/events/player_tools_event_dispatcher.h"
#include "game/core/events/player_weapon_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/items/older_inventory/inventory_instance.h"
#include "game/profile/profile_belongings.h"

namespace Game {

// Both are made here so that AddItemInTransform and AddItemInTradeToSell, which don't test for
// null, can be called before InitializeInventories.
ProfileBelongings::ProfileBelongings()
    : TransformInventory(std::make_shared<InventoryInstance>()), TradeToSell(std::make_shared<InventoryInstance>()) {}

// An inventory may be set up again after a reset or a load, and must not tell anything twice then.
template <auto Method, class News>
static void ListenOnce(News& news, ProfileBelongings& profile) {
  news.template Unsubscribe<Method>(profile);
  news.template Subscribe<Method>(profile);
}

// Makes one inventory for each storage row of this type whose category isn't in the list yet, and
// leaves existing ones alone. With rows for tools, weapons and gear and a list that holds weapons,
// it adds tools and gear. The list must hold no null, as its entries are read without a test.
static void AddMissingInventories(SavedProfile::List<CategoryInventory>& inventories, InventoryType type) {
  for (const StorageData* row : AllRows(MetaData().StorageData)) {
    const auto isOfRow = [&](const auto& inventory) { return inventory->IDCategory() == IDOf(row->Category()); };
    if (row->Type() != type || std::ranges::any_of(inventories, isOfRow)) continue;
    inventories.push_back(std::make_shared<CategoryInventory>(*row));
    inventories.back()->Type = type;
  }
}

void ProfileBelongings::InitializeInventories() {
  InitializeStash();
  InitializeBackpack();
  InitializePlayerEquippedWeaponsInventory();
  InitializePlayerEquippedGearsInventory();
  InitTradeToSell();
  InitTransformInventory();
}

void ProfileBelongings::InitializeReadInventories() {
  // Clearing the flags makes the two initializers compare the lists with the storage rows again,
  // so categories absent from what was read are added while the read inventories stay.
  isBackpackInitialized_ = isStashInitialized_ = false;
  InitializeInventories();
}

void ProfileBelongings::InitializeBackpack() {
  // The rows are gone through once, until the flag is cleared. The listeners below are set on
  // every call, as the list may hold other inventories by then.
  if (!std::exchange(isBackpackInitialized_, true)) AddMissingInventories(Backpack, InventoryType::backpack);
  for (const InventoryPointer& inventory : Backpack) {
    ListenOnce<&ProfileBelongings::OnBackpackItemInserted>(inventory->onItemInsert, *this);
    ListenOnce<&ProfileBelongings::OnItemUsedUp>(inventory->onItemUsedUp, *this);
  }
}

void ProfileBelongings::InitializeStash() {
  if (!std::exchange(isStashInitialized_, true)) AddMissingInventories(Stash, InventoryType::stash);
  for (const InventoryPointer& inventory : Stash) {
    ListenOnce<&ProfileBelongings::OnStashItemInserted>(inventory->onItemInsert, *this);
  }
}

void ProfileBelongings::OnBackpackDeserialize(List<CategoryInventory> inventories) {
  Backpack = std::move(inventories);
  // Must come before InitializeBackpack, which reads every entry without testing for null.
  std::erase(Backpack, nullptr);
  // If at least one inventory was read, the list is taken as it is and no rows are added. An empty
  // list is filled from the storage rows.
  isBackpackInitialized_ = !Backpack.empty();
  InitializeBackpack();
}

void ProfileBelongings::OnStashDeserialize(List<CategoryInventory> inventories) {
  Stash = std::move(inventories);
  std::erase(Stash, nullptr);
  // The same rule as for the backpack: the storage rows fill the stash when nothing was read.
  isStashInitialized_ = !Stash.empty();
  InitializeStash();
}

// Finds the storage row for equipped things of this category and makes the inventory ready.
// Without such a row the pointer is left as it was, possibly null, so the callers test it
// afterwards.
template <class Equipped>
static void SetUpEquipped(std::shared_ptr<Equipped>& inventory, const CategoryData* category) {
  const StorageData* row = FindRow(MetaData().StorageData, [&](const StorageData& storage) {
    return storage.Type() == InventoryType::player && IsCategory(category, storage.Category());
  });
  if (!row) return;
  // An inventory that is already there is kept, so what it holds isn't lost when this runs again.
  // The type and the slots are set each time.
  if (!inventory) inventory = std::make_shared<Equipped>(*row);
  inventory->Type = InventoryType::player;
  inventory->RestoreSlots(row->MaximumCapacity(), row->DefaultCapacity());
}

void ProfileBelongings::InitializePlayerEquippedWeaponsInventory() {
  SetUpEquipped(EquippedWeapons, CategoryRoles().Weapon());
  if (EquippedWeapons) RelayEquipping(*EquippedWeapons);
}

void ProfileBelongings::InitializePlayerEquippedGearsInventory() {
  SetUpEquipped(EquippedGears, CategoryRoles().Gear());
  if (EquippedGears) RelayEquipping(*EquippedGears);
}

// Weapons and gear share these handlers, which tell them apart by the item's category.
void ProfileBelongings::RelayEquipping(InventoryBase& inventory) {
  ListenOnce<&ProfileBelongings::OnBackpackItemEquipped>(inventory.onItemEquipped, *this);
  ListenOnce<&ProfileBelongings::OnBackpackItemUnequipped>(inventory.onItemUnequipped, *this);
  ListenOnce<&ProfileBelongings::OnItemUsedUp>(inventory.onItemUsedUp, *this);
}

static std::shared_ptr<InventoryInstance> MakeSlotInventory(int slots) {
  auto inventory = std::make_shared<InventoryInstance>();
  inventory->Initialize(slots);
  return inventory;
}

void ProfileBelongings::InitTradeToSell() {
  // A new inventory replaces the old one, so what lay in it is gone from the profile after
  // InitializeInventories. It has 10 slots.
  TradeToSell = MakeSlotInventory(10);
}

void ProfileBelongings::InitTransformInventory() {
  // Replaced in the same way, with a single slot.
  TransformInventory = MakeSlotInventory(1);
}

void ProfileBelongings::ResetBackpack() {
  Backpack.clear();
  // Has to go together with the clearing. With the flag still set, InitializeBackpack would leave
  // the list empty.
  isBackpackInitialized_ = false;
}

void ProfileBelongings::ResetStash() {
  Stash.clear();
  isStashInitialized_ = false;
}

void ProfileBelongings::ResetEquippedWeaponsInventory() {
  // The equipped inventories are emptied but not thrown away, so their listeners stay in place.
  if (EquippedWeapons) EquippedWeapons->Clear();
}

void ProfileBelongings::ResetEquippedGearsInventory() {
  if (EquippedGears) EquippedGears->Clear();
}

// Afterwards the backpack and the stash have no inventories at all, so lookups by category find
// none until they are initialized again. The trade and transform inventories aren't touched.
void ProfileBelongings::ResetAllInventory() {
  ResetBackpack();
  ResetStash();
  ResetEquippedGearsInventory();
  ResetEquippedWeaponsInventory();
}

void ProfileBelongings::OnBackpackItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory) {
  // Passes the news of any backpack inventory on as one event of the profile, so listeners needn't
  // follow each inventory or the replacing of them.
  onBackpackInsertItem.Raise(item, previousInventory);
}

void ProfileBelongings::OnStashItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory) {
  onInsertItemInStash.Raise(item, previousInventory);
}

void ProfileBelongings::OnItemUsedUp(Item item) {
  // One event of this kind stands for one unit used, whatever is left in the stack.
  onGainOrLoss.Raise(item->ID(), -1);
}

void ProfileBelongings::TellGain(const Items& items) {
  // The list must hold no null, as the id and the quantity are read straight away.
  for (const Item& item : items) onGainOrLoss.Raise(item->ID(), item->Quantity());
}

// False when the item is not of that category.
template <class Kind, class Raise>
static bool RaiseFor(const CategoryData* category, const Raise& raise, const ProfileContents::Item& item) {
  if (!IsCategory(category, item->Category())) return false;
  // The category decides, not the class. If an item of this category is of another class, the cast
  // gives null and the event is raised with that.
  raise(std::dynamic_pointer_cast<Kind>(item));
  return true;
}

void ProfileBelongings::OnBackpackItemEquipped(Item item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  // The tests stop at the first category that fits, so one event is raised for each item. A null
  // item ends here quietly, and an item of none of the four categories falls through to the log.
  if (!item ||
      RaiseFor<WeaponInstance>(roles.Weapon(), Event::PlayerWeaponEventDispatcher::RaiseWeaponEquipped, item) ||
      RaiseFor<ToolInstance>(roles.Tool(), Event::PlayerToolsEventDispatcher::RaiseToolEquipped, item) ||
      RaiseFor<ConsumableInstance>(roles.Consumable(), Event::PlayerConsumableEventDispatcher::RaiseConsumableEquipped,
                                   item) ||
      RaiseFor<GearInstance>(roles.Gear(), Event::PlayerGearEventDispatcher::RaiseGearEquipped, item)) {
    return;
  }
  Engine::Log::Error("[OnBackpackItemEquipped] - category:[{0}] not found for item id:[{1}]!", IDOf(item->Category()),
                     item->ID());
}

void ProfileBelongings::OnBackpackItemUnequipped(Item item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  // Works like OnBackpackItemEquipped, with the events for taking off.
  if (!item ||
      RaiseFor<WeaponInstance>(roles.Weapon(), Event::PlayerWeaponEventDispatcher::RaiseWeaponUnequipped, item) ||
      RaiseFor<ToolInstance>(roles.Tool(), Event::PlayerToolsEventDispatcher::RaiseToolsUnequipped, item) ||
      RaiseFor<ConsumableInstance>(roles.Consumable(),
                                   Event::PlayerConsumableEventDispatcher::RaiseConsumableUnequipped, item) ||
      RaiseFor<GearInstance>(roles.Gear(), Event::PlayerGearEventDispatcher::RaiseGearUnequipped, item)) {
    return;
  }
  Engine::Log::Error("[OnBackpackItemUnequipped] - category:[{0}] not found for item id:[{1}]!", IDOf(item->Category()),
                     item->ID());
}

}  // namespace Game
