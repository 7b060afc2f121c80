// Setting the inventories up, emptying them, and passing their news on.
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/events/player_consumable_event_dispatcher.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/core/events/player_tools_event_dispatcher.h"
#include "game/core/events/player_weapon_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/storage_capacity.h"
#include "game/data/tables/building_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// It exists from the start, so LoseByFall can use it without a setup. Neither the Initialize
// methods nor ResetAllInventory touch it.
SavedInventories::SavedInventories() : lostInventory(std::make_shared<Inventory>(/*autoResize=*/true)) {}

// The two slot inventories are made here so that their pointers are not null before the setup,
// which replaces both with ones that have their slots.
PlayerInventories::PlayerInventories(ProfileChanges& changes, const PlayerHomebase& homebase)
    : ProfilePart(changes),
      TransformInventory(std::make_shared<InventoryInstance>()),
      TradeToSell(std::make_shared<InventoryInstance>()),
      homebase_(homebase) {}

// An inventory may be set up again after a reset or a load, and must not tell anything twice then.
template <auto Method, class News>
static void ListenOnce(News& news, PlayerInventories& owner) {
  // Taking the listener off first keeps it at one, however often the setup runs. The first time
  // there is nothing to take off.
  news.template Unsubscribe<Method>(owner);
  news.template Subscribe<Method>(owner);
}

// Adds an inventory for each storage row of this type whose category has none yet. Those already
// in the list stay as they are, with their contents, so it can run over a loaded list.
static void AddMissingInventories(ProfilePart::List<CategoryInventory>& inventories, InventoryType type) {
  for (const StorageData* row : AllRows(MetaData().Buildings.StorageData)) {
    const auto isOfRow = [&](const auto& inventory) { return inventory->IDCategory() == IDOf(row->Category()); };
    // The list is searched as it grows, so a second row for the same category adds nothing.
    if (row->Type() != type || std::ranges::any_of(inventories, isOfRow)) continue;
    inventories.push_back(std::make_shared<CategoryInventory>(*row));
    inventories.back()->Type = type;
  }
}

// Gives the inventories the slots that their building's level has earned. Nothing about it is
// stored: the level is asked for at each call, so setting up again after a building has grown
// opens the new slots.
static void OpenSlots(const ProfilePart::List<CategoryInventory>& inventories, InventoryType type,
                      const PlayerHomebase& homebase) {
  for (const StorageData* row : AllRows(MetaData().Buildings.StorageData)) {
    // A row that grows with no building gets level 0 and is passed over below. At level 1 nothing
    // is opened either; from level 2 on, the capacity for that level applies.
    const int level = row->GrowsWith() ? homebase.GetBuildingLevel(row->GrowsWith()) : 0;
    if (row->Type() != type || level < 2) continue;  // the first one gives them as they come
    for (const auto& inventory : inventories) {
      if (inventory->IDCategory() == IDOf(row->Category())) inventory->OpenSlots(StorageCapacityAt(*row, level));
    }
  }
}

void PlayerInventories::InitializeInventories() {
  InitializeStash();
  InitializeBackpack();
  InitializePlayerEquippedWeaponsInventory();
  InitializePlayerEquippedGearsInventory();
  InitTradeToSell();
  InitTransformInventory();
}

void PlayerInventories::InitializeReadInventories() {
  // The flags may still be set from before the file was read. Left so, they would keep the table
  // from adding inventories for categories that the read lists lack.
  isBackpackInitialized_ = isStashInitialized_ = false;
  InitializeInventories();
}

void PlayerInventories::InitializeBackpack() {
  // The exchange sets the flag and answers with its old value, so the table fills the list only
  // once until a reset. Listening and opening slots are repeated at each call, since inventories
  // may have been replaced or buildings may have grown.
  if (!std::exchange(isBackpackInitialized_, true)) AddMissingInventories(Backpack, InventoryType::backpack);
  for (const InventoryPointer& inventory : Backpack) {
    ListenOnce<&PlayerInventories::OnBackpackItemInserted>(inventory->onItemInsert, *this);
    ListenOnce<&PlayerInventories::OnItemUsedUp>(inventory->OnItemUsedUp, *this);
  }
  // Must come after the missing inventories are added, or the new ones would keep their first
  // slots.
  OpenSlots(Backpack, InventoryType::backpack, homebase_);
}

void PlayerInventories::InitializeStash() {
  if (!std::exchange(isStashInitialized_, true)) AddMissingInventories(Stash, InventoryType::stash);
  for (const InventoryPointer& inventory : Stash) {
    // Only insertions are passed on from the stash. Units used up are listened for in the backpack
    // and in what is equipped.
    ListenOnce<&PlayerInventories::OnStashItemInserted>(inventory->onItemInsert, *this);
  }
  OpenSlots(Stash, InventoryType::stash, homebase_);
}

// Takes over the backend's list in place of the present one, whose inventories are let go unless
// someone else holds them.
void PlayerInventories::OnBackpackDeserialize(List<CategoryInventory> inventories) {
  Backpack = std::move(inventories);
  // The setup below uses each pointer without a check, so nulls must go first.
  std::erase(Backpack, nullptr);
  // A list with at least one inventory is taken as complete, and the table adds nothing. An empty
  // one is filled from the table; a list of nothing but nulls is empty by now, and is filled too.
  isBackpackInitialized_ = !Backpack.empty();
  InitializeBackpack();
}

void PlayerInventories::OnStashDeserialize(List<CategoryInventory> inventories) {
  Stash = std::move(inventories);
  std::erase(Stash, nullptr);
  // The same rule as for the backpack: only an empty list is filled from the table.
  isStashInitialized_ = !Stash.empty();
  InitializeStash();
}

// Shared by weapons and gear. An inventory that exists already, such as a loaded one, is kept with
// its contents; it only gets its type and its slots from the row.
template <class Equipped>
static void SetUpEquipped(std::shared_ptr<Equipped>& inventory, const CategoryData* category) {
  const StorageData* row = FindRow(MetaData().Buildings.StorageData, [&](const StorageData& storage) {
    return storage.Type() == InventoryType::player && IsCategory(category, storage.Category());
  });
  // Without a row for the category the pointer stays as it was, perhaps null. That is why both
  // callers check it before they listen.
  if (!row) return;
  if (!inventory) inventory = std::make_shared<Equipped>(*row);
  inventory->Type = InventoryType::player;
  inventory->RestoreSlots(row->MaximumCapacity(), row->DefaultCapacity());
}

void PlayerInventories::InitializePlayerEquippedWeaponsInventory() {
  SetUpEquipped(EquippedWeapons, CategoryRoles().Weapon());
  if (EquippedWeapons) RelayEquipping(*EquippedWeapons);
}

void PlayerInventories::InitializePlayerEquippedGearsInventory() {
  SetUpEquipped(EquippedGears, CategoryRoles().Gear());
  if (EquippedGears) RelayEquipping(*EquippedGears);
}

// Weapons and gear share these listeners; the handlers tell by the item's category which event to
// raise.
void PlayerInventories::RelayEquipping(InventoryBase& inventory) {
  ListenOnce<&PlayerInventories::OnBackpackItemEquipped>(inventory.onItemEquipped, *this);
  ListenOnce<&PlayerInventories::OnBackpackItemUnequipped>(inventory.onItemUnequipped, *this);
  ListenOnce<&PlayerInventories::OnItemUsedUp>(inventory.OnItemUsedUp, *this);
}

static std::shared_ptr<InventoryInstance> MakeSlotInventory(int slots) {
  auto inventory = std::make_shared<InventoryInstance>();
  inventory->Initialize(slots);
  return inventory;
}

void PlayerInventories::InitTradeToSell() {
  // Each call makes a new inventory, so a pointer fetched earlier still leads to the old one and
  // must be fetched again.
  TradeToSell = MakeSlotInventory(10);
}

void PlayerInventories::InitTransformInventory() {
  TransformInventory = MakeSlotInventory(1);
}

void PlayerInventories::ResetBackpack() {
  Backpack.clear();
  // The flag must fall together with the list. If it stayed set, the next setup would add nothing
  // and the backpack would have no inventories.
  isBackpackInitialized_ = false;
}

void PlayerInventories::ResetStash() {
  Stash.clear();
  isStashInitialized_ = false;
}

// Emptied but not dropped, unlike the backpack's inventories: the object keeps its listeners and
// needs no new setup.
void PlayerInventories::ResetEquippedGearsInventory() {
  if (EquippedGears) EquippedGears->Clear();
}

void PlayerInventories::ResetEquippedWeaponsInventory() {
  if (EquippedWeapons) EquippedWeapons->Clear();
}

// What the player lost by falls and the two slot inventories for trading and transforming are left
// alone.
void PlayerInventories::ResetAllInventory() {
  ResetBackpack();
  ResetStash();
  ResetEquippedGearsInventory();
  ResetEquippedWeaponsInventory();
}

void PlayerInventories::OnBackpackItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory) {
  onBackpackInsertItem.Raise(item, previousInventory);
}

void PlayerInventories::OnStashItemInserted(Item item, std::shared_ptr<InventoryBase> previousInventory) {
  onInsertItemInStash.Raise(item, previousInventory);
}

void PlayerInventories::OnItemUsedUp(Item item) {
  // Each event stands for one unit, so a stack that loses three must raise it three times. The
  // item must not be null.
  OnGainOrLoss.Raise(item->ID(), -1);
}

void PlayerInventories::TellGain(const Items& items) {
  // The quantity is read when the news is told, and no item may be null.
  for (const Item& item : items) OnGainOrLoss.Raise(item->ID(), item->Quantity());
}

// False when the item is not of that category.
template <class Kind, class Raise>
static bool RaiseFor(const CategoryData* category, const Raise& raise, const Item& item) {
  if (!IsCategory(category, item->Category())) return false;
  // The category decides, not the class. For an object of another class the cast gives null, and
  // the event is raised with that.
  raise(std::dynamic_pointer_cast<Kind>(item));
  return true;
}

void PlayerInventories::OnBackpackItemEquipped(Item item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  // The chain stops at the first role that matches, so at most one event is raised. A null item
  // ends it at once and quietly; an item of none of the four roles reaches the log below.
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

// Mirrors the method above. A role added to one chain belongs in the other too, or its items would
// be announced in one direction only.
void PlayerInventories::OnBackpackItemUnequipped(Item item) {
  const CategoryDefinitionData& roles = CategoryRoles();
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
