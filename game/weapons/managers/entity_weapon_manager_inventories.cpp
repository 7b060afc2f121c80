// How the lists of weapons and tools follow their inventories.

#include <ranges>

#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Turns what happens in an inventory into changes of the weapon and tool lists. An inserted or
// equipped item is loaded in the background and joins its list, while a destroyed or dropped one
// has its component discarded and a replacement sought. Handlers run only for an inventory set
// through one of the setters, which leave the old inventory before following the new one. The Sync
// methods don't wait for events but match a whole list to an inventory. weaponComponentEquipped_
// stays set while a tool is in the hand, and the removal code relies on this to bring the weapon
// back.
template <auto Handler, class Event>
static void FollowOrLeave(bool follows, Event& event, EntityWeaponManagerComponent& manager) {
  // Leaving first means that setting the same inventory again doesn't make a handler run twice for
  // one event.
  event.template Unsubscribe<Handler>(manager);
  if (follows) event.template Subscribe<Handler>(manager);
}

// Null is allowed and just leaves the old inventory; InitializeWeapons uses that to fill an
// inventory unheard.
void EntityWeaponManagerComponent::SetWeaponsInventory(std::shared_ptr<CategoryInventory> inventory) {
  using Self = EntityWeaponManagerComponent;
  const auto follow = [this](CategoryInventory& weaponItems, bool follows) {
    FollowOrLeave<&Self::OnWeaponEquipped>(follows, weaponItems.onItemEquipped, *this);
    FollowOrLeave<&Self::OnNewWeapon>(follows, weaponItems.onItemInsert, *this);
    FollowOrLeave<&Self::DeleteWeapon>(follows, weaponItems.onItemDestroyed, *this);
    // A broken weapon keeps its place in the list, unlike a broken tool, which is deleted.
    FollowOrLeave<&Self::BrokenWeapon>(follows, weaponItems.onItemBroken, *this);
    FollowOrLeave<&Self::DeleteWeapon>(follows, weaponItems.onItemDropped, *this);
    FollowOrLeave<&Self::OnWeaponDurabilityChanged>(follows, weaponItems.onItemDurabilityChanged, *this);
    FollowOrLeave<&Self::OnWeaponUsed>(follows, weaponItems.onItemUsed, *this);
  };
  if (weaponsInventory_) follow(*weaponsInventory_, /*follows=*/false);
  weaponsInventory_ = std::move(inventory);
  // Ownership is read at this moment. If it changes later, the inventory has to be set again
  // before the handlers follow suit.
  if (weaponsInventory_) follow(*weaponsInventory_, IsOwner());
}

void EntityWeaponManagerComponent::SetToolsInventory(std::shared_ptr<CategoryInventory> inventory) {
  using Self = EntityWeaponManagerComponent;
  const auto follow = [this](CategoryInventory& toolItems, bool follows) {
    FollowOrLeave<&Self::OnToolEquipped>(follows, toolItems.onItemEquipped, *this);
    FollowOrLeave<&Self::OnNewTool>(follows, toolItems.onItemInsert, *this);
    FollowOrLeave<&Self::DeleteTool>(follows, toolItems.onItemDestroyed, *this);
    FollowOrLeave<&Self::DeleteTool>(follows, toolItems.onItemBroken, *this);
    FollowOrLeave<&Self::DeleteTool>(follows, toolItems.onItemDropped, *this);
  };
  if (toolsInventory_) follow(*toolsInventory_, /*follows=*/false);
  toolsInventory_ = std::move(inventory);
  if (toolsInventory_) follow(*toolsInventory_, /*follows=*/true);
}

void EntityWeaponManagerComponent::OnWeaponEquipped(Item weaponInstance) {
  // An item of another kind becomes null in the cast, and UpdateWeapon ignores null.
  UpdateWeapon(std::dynamic_pointer_cast<WeaponInstance>(weaponInstance), /*shouldInvokeEvent=*/true);
}

void EntityWeaponManagerComponent::OnNewWeapon(Item weaponInstance, std::shared_ptr<InventoryBase>) {
  // A new weapon is treated as an equipped one, so it also goes to the hand. A new tool merely
  // joins its list.
  OnWeaponEquipped(std::move(weaponInstance));
}

void EntityWeaponManagerComponent::UpdateWeapon(WeaponItem newWeapon, bool shouldInvokeEvent) {
  // The handler returns before the weapon is loaded, so code after it can't count on finding the
  // weapon in the list.
  if (newWeapon && IsOwner()) MoreAsync::FireAndForgetTask(TakeWeapon(std::move(newWeapon), shouldInvokeEvent));
}

Engine::Task<> EntityWeaponManagerComponent::TakeWeapon(WeaponItem newWeapon, bool shouldInvokeEvent) {
  const auto weapon = co_await AddWeapon(newWeapon);
  // EquipWeapon equips the item in the inventory, whose event leads back here with the weapon
  // already in its slot. That is no change and ends in ChangeWeaponsDone. The test must come
  // before SwitchWeapon, which fills the slot itself.
  if (weapon == weaponComponentEquipped_) shouldInvokeEvent = false;
  SwitchWeapon(weapon.Get(), WeaponSlot::Primary, shouldInvokeEvent);
  if (shouldInvokeEvent) {
    OnWeaponChange.Raise(newWeapon);
    UpdateListTriggered.Raise(WeaponState::Changed);
  } else {
    ChangeWeaponsDone.Raise(weapon.Get());
  }
}

void EntityWeaponManagerComponent::OnWeaponDurabilityChanged(Item weaponInstance) {
  WeaponComponent* weapon = FindHolding(weapons_, weaponInstance.get());
  // Wear on a weapon that is not in the hand is not reported.
  if (weapon && weapon == GetCurrentWeapon()) DurabilityChanged.Raise({weapon});
}

void EntityWeaponManagerComponent::OnWeaponUsed(Item usableItemInstance) {
  WeaponComponent* weapon = FindHolding(weapons_, usableItemInstance.get());
  if (weapon && weapon == GetCurrentWeapon() && weapon->AmmoWeapon()) BulletCountChanged.Raise({weapon});
}

static bool IsAnyWeapon(const WeaponComponent&) {
  return true;
}

// Discard empties the equipped slot if this weapon was in it, so the test after it tells whether a
// replacement is needed. With A, B and C in the list and C destroyed in the hand, a usable weapon
// whose item is marked as equipped comes first, otherwise B, if usable, as the last one left. Both
// events are raised even if the item had no component here.
void EntityWeaponManagerComponent::DeleteWeapon(Item instance) {
  if (WeaponComponent* weapon = FindHolding(weapons_, instance.get())) Discard(*weapon);
  if (!weaponComponentEquipped_) SwitchToEquippedOr(LastUsableWeapon());
  RaiseWeaponChange();
  UpdateListTriggered.Raise(WeaponState::Destroyed);
}

void EntityWeaponManagerComponent::BrokenWeapon(Item instance) {
  if (weaponComponentEquipped_ && weaponComponentEquipped_->WeaponInstance() == instance) UnequipWeapon();
  // The broken weapon is still in the list, so only IsUsable can keep it from being chosen again.
  if (!weaponComponentEquipped_) SwitchToEquippedOr(LastUsableWeapon());
  RaiseWeaponChange();
  UpdateListTriggered.Raise(WeaponState::Changed);
}

void EntityWeaponManagerComponent::DeleteTool(Item instance) {
  if (WeaponComponent* tool = FindHolding(tools_, instance.get())) Discard(*tool);
  if (!weaponComponentEquipped_) {
    SwitchToEquippedOr(FindFirst(weapons_, IsAnyWeapon));
  } else if (!currentEquipWeaponComponent_) {
    SwitchWeapon(GetCurrentWeaponComponent(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  }
  RaiseWeaponChange();
}

// The slots are emptied before the lists and the object go, so that neither keeps pointing at a
// destroyed component. OnWeaponRemoved comes after the erase and before the destruction: listeners
// no longer find the weapon in the list but can still read it. It is not raised for tools.
void EntityWeaponManagerComponent::Discard(WeaponComponent& weapon) {
  if (&weapon == GetCurrentToolComponent()) UnequipTool();
  if (&weapon == GetCurrentWeaponComponent()) UnequipWeapon();
  std::erase(tools_, &weapon);
  std::erase(templateWeapons_, &weapon);
  if (std::erase(weapons_, &weapon) > 0) OnWeaponRemoved.Raise({&weapon});
  weapon.Object().SetActive(false);
  Engine::Destroy(weapon.Object());
}

WeaponComponent* EntityWeaponManagerComponent::LastUsableWeapon() const {
  return FindFirst(std::views::reverse(weapons_), std::mem_fn(&WeaponComponent::IsUsable));
}

// If nothing usable is equipped and the alternative is null, SwitchWeapon ignores the call and the
// hand stays as it is.
void EntityWeaponManagerComponent::SwitchToEquippedOr(WeaponComponent* otherwise) {
  WeaponComponent* equipped = FindFirst(weapons_, [](const WeaponComponent& weapon) {
    return weapon.IsUsable() && weapon.WeaponInstance()->IsEquipped();
  });
  SwitchWeapon(equipped ? equipped : otherwise, WeaponSlot::Primary, /*shouldThrowEvent=*/true);
}

void EntityWeaponManagerComponent::RaiseWeaponChange() {
  // Listeners get null when no weapon is equipped.
  OnWeaponChange.Raise(weaponComponentEquipped_ ? weaponComponentEquipped_->WeaponInstance() : nullptr);
}

void EntityWeaponManagerComponent::OnToolEquipped(Item toolInstance) {
  const auto tool = std::dynamic_pointer_cast<ToolInstance>(toolInstance);
  UpdateTool(tool);
  EquipTool(tool);
}

void EntityWeaponManagerComponent::OnNewTool(Item toolInstance, std::shared_ptr<InventoryBase>) {
  UpdateTool(std::dynamic_pointer_cast<ToolInstance>(toolInstance));
}

void EntityWeaponManagerComponent::UpdateTool(ToolItem toolInstance) {
  // Tools are followed on copies too, so ownership is checked here and not at the subscription.
  if (toolInstance && IsOwner()) MoreAsync::FireAndForgetTask(AddTools(std::move(toolInstance)));
}

void EntityWeaponManagerComponent::RemoveItem(WeaponComponent& weapon) {
  if (weapon.WeaponSlot == WeaponSlot::Primary) return DeleteWeapon(weapon.WeaponInstance());
  Discard(weapon);
  SwitchWeapon(GetCurrentWeaponComponent(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
}

Engine::Task<> EntityWeaponManagerComponent::SyncWeapons(std::shared_ptr<Inventory> inventory) {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this);
  UnequipTool();
  Items items = inventory->GetAllWeapons();
  SLog::Verbose(LogCat::Synch, "[SyncWeapons] Weapons Count: [{0}]", weapons_.size());
  // Signed sizes let the difference go below zero: 2 items against 3 weapons logs -1. The fists
  // are not among the items yet.
  SLog::Verbose(LogCat::Synch, "[SyncWeapons] diff: [{0}]", std::ssize(items) - std::ssize(weapons_));
  // The fists are a new item at each sync, so RebuildList discards those of the sync before and
  // loads others. They stand last in the list.
  items.push_back(CreatePunch(1));
  co_await RebuildList(WeaponSlot::Primary, items);
  SwitchToEquippedOr(GetCurrentWeaponComponent());
}

Engine::Task<> EntityWeaponManagerComponent::SyncTools(std::shared_ptr<Inventory> inventory) {
  co_await RebuildList(WeaponSlot::Secondary, inventory->GetAllTools());
  const auto isEquipped = [](const WeaponComponent& tool) { return tool.WeaponInstance()->IsEquipped(); };
  SwitchWeapon(FindFirst(tools_, isEquipped), WeaponSlot::Secondary, /*shouldThrowEvent=*/true);
  // Without an equipped tool the switch above did nothing, and the hand may be empty.
  if (!currentEquipWeaponComponent_) {
    SwitchWeapon(GetCurrentWeaponComponent(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  }
}

Engine::Task<> EntityWeaponManagerComponent::RebuildList(WeaponSlot slot, Items items) {
  const auto placeOf = [&](const Engine::Ref<WeaponComponent>& weapon) {
    return weapon ? std::ranges::find(items, weapon->WeaponInstance()) : items.end();
  };
  // Walks a copy, because Discard erases from the list itself.
  for (const auto& weapon : WeaponList(ListOf(slot))) {
    if (weapon && placeOf(weapon) == items.end()) Discard(*weapon);
  }
  std::vector<Engine::Task<>> adds;
  // All loads start before the first is awaited. Items already in the list return at once from
  // AddOnce.
  for (const Item& item : items) adds.push_back(AddOnce(std::dynamic_pointer_cast<WeaponInstance>(item), slot));
  co_await Engine::WhenAll(adds);
  // If a, b and c arrive as c, a, b, they are put back as a, b, c. Whatever joined meanwhile
  // without being in items sorts to the end and keeps its order there.
  std::ranges::stable_sort(ListOf(slot), {}, placeOf);  // templates load in any order
}

}  // namespace Game
