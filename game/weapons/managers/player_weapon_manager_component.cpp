/*
 * Loads a character's weapons from his backpack into the manager's lists, and afterwards reacts to
 * items that enter the backpack or are put on and off. Each load points the manager at the
 * backpack's inventories, rebuilds the primary list with the bare hands in front, and then the
 * tools. Loads run one after another through lastLoad_, and the insert handler compares an item
 * with the inventories that the latest load has set.
 */
#include "game/weapons/managers/player_weapon_manager_component.h"

#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/core/log/slog.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

Engine::Task<> PlayerWeaponManagerComponent::InitializeWeapons() {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this);
  // lastLoad_ is handed over by value before it is replaced, so loads form a chain: a third waits
  // for the second, which waits for the first. Without it, two loads waiting in RebuildList()
  // could mix their entries.
  const Engine::Task<> load = LoadFromBackpack(lastLoad_);
  lastLoad_ = load;
  co_await load;
  FinishLoading();
}

// A copy loads when it is prepared, and again with each snapshot of its backpack.
Engine::Task<> PlayerWeaponManagerComponent::LoadFromBackpack(std::optional<Engine::Task<>> earlierLoad) {
  if (earlierLoad && !earlierLoad->IsCompleted()) co_await *earlierLoad;
  const auto* player = dynamic_cast<CharacterComponent*>(Entity.Get());
  const Engine::Ref<CharacterBackpackComponent> backpack = player ? player->Backpack : nullptr;
  if (!backpack) co_return;

  SetBackpackInventory(backpack->GetWeaponsInventory());
  SetWeaponsInventory(backpack->GetEquippedInventoryWeapons());
  // Made once and kept for later loads, so the bare hands stay the same instance, with the level
  // of the first load, or 1 without CharacterStats.
  if (!punch_) punch_ = CreatePunch(player->CharacterStats ? player->CharacterStats->Level() : 1);
  Items items = WeaponsInventory() ? WeaponsInventory()->GetAllItems() : Items();
  items.insert(items.begin(), punch_);
  co_await RebuildList(WeaponSlot::Primary, items);
  if (IsOwner()) TakeFirstWeapon();

  const auto toolItems = backpack ? backpack->GetToolsInventory() : nullptr;
  SetToolsInventory(toolItems);
  if (toolItems) co_await RebuildList(WeaponSlot::Secondary, toolItems->GetAllItems());
  if (!IsOwner()) co_await FollowPeerAgain();
}

void PlayerWeaponManagerComponent::TakeFirstWeapon() {
  WeaponComponent* weapon =
      FindFirst(weapons_, [](const WeaponComponent& each) { return each.WeaponInstance()->IsEquipped(); });
  if (!weapon) weapon = GetAvailableWeaponAt(0);
  if (weapon && !weapon->IsUsable()) weapon = LastUsableWeapon();  // he may have put on a broken one at home
  if (weapon) UpdateWeapon(weapon->WeaponInstance(), /*shouldInvokeEvent=*/true);
}

void PlayerWeaponManagerComponent::SetBackpackInventory(std::shared_ptr<CategoryInventory> inventory) {
  constexpr auto handler = &PlayerWeaponManagerComponent::OnWeaponInsertInBackpack;
  // A later load may bring the same inventory again. Without this step the handler would be
  // subscribed twice, or would still hear the old one.
  if (weaponBackpackInventory_) weaponBackpackInventory_->onItemInsert.Unsubscribe<handler>(*this);
  weaponBackpackInventory_ = std::move(inventory);
  if (weaponBackpackInventory_) weaponBackpackInventory_->onItemInsert.Subscribe<handler>(*this);
}

// What he finds goes into a free hand at once; what he has put away himself stays there.
void PlayerWeaponManagerComponent::OnWeaponInsertInBackpack(Item item, std::shared_ptr<InventoryBase> inventory) {
  const WeaponComponent* selected = GetCurrentWeaponComponent();
  const auto equipped = WeaponsInventory();
  if (!selected || !selected->WeaponInstance() || !equipped || !item->IsEquippable()) return;
  if (item->Inventory() != weaponBackpackInventory_ || equipped == weaponBackpackInventory_) return;
  const auto* source = dynamic_cast<const Inventory*>(inventory.get());
  if (source && (source->Type == InventoryType::stash || source->Type == InventoryType::player)) return;
  // With two of two places taken, a find stays in the backpack while a sword is selected, but the
  // trade is still tried when the first entry, the bare hands, is selected.
  if (selected != GetAvailableWeaponAt(0) && equipped->CurrentCapacity() >= equipped->DefaultMaximumCapacity()) return;
  InventoryBase::Trade(item->Inventory(), item->Index(), equipped, -1, item->Quantity());
}

void PlayerWeaponManagerComponent::OnPlayerEquipWeapon(const IInventoryItem* weaponInstance) {
  WeaponComponent* weapon = FindHolding(weapons_, weaponInstance);
  if (!weapon) return;
  EquipWeapon(weapon);
  UpdateListTriggered.Raise(WeaponState::Changed);
}

void PlayerWeaponManagerComponent::OnPlayerUnequipWeapon() {
  UnequipWeapon();
  if (!weapons_.empty() && weapons_.back()) UpdateWeapon(weapons_.back()->WeaponInstance(), /*shouldInvokeEvent=*/true);
}

}  // namespace Game
