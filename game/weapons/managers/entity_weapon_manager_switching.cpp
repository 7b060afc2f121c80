// What is in the hand, here and on the other peers.

#include "engine/online/rooms/network_view.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Decides what is in the hand and keeps the peers in step. The weapon and the tool each have a
// slot, and currentEquipWeaponComponent_ is the one of them that is held. SwitchWeapon equips at
// once if it can; otherwise the weapon becomes the awaited one and TakeAwaitedWeapon tries again
// each frame. A primary switch on the peer that owns the view is also sent to the others, where
// SynchSwitchWeapon finds or loads the weapon by its ID and ends in SwitchWeapon again.
void EntityWeaponManagerComponent::SwitchWeapon(WeaponComponent* weapon, WeaponSlot slotType, bool shouldThrowEvent) {
  // Choosing what is already held is no change, unless another weapon is awaited: holding A and
  // waiting for B, a choice of A must get through to replace B.
  if (!weapon || (weapon == GetCurrentWeapon() && !awaitedWeapon_)) return;
  const WeaponItem item = weapon->WeaponInstance();
  if (item) SLog::Verbose(LogCat::Synch, "SwitchWeapon weapon ID: [{0}] slotType: [{1}]", item->ID(), slotType);
  if (slotType == WeaponSlot::Secondary) EquipTool(weapon);
  // A tool is tried once: a refused one is not awaited, and the peers are not told.
  if (slotType != WeaponSlot::Primary) return;

  // The latest choice replaces an awaited one, and success ends the waiting.
  awaitedWeapon_ = EquipWeapon(weapon) ? nullptr : weapon;
  // A running loop reads awaitedWeapon_ anew each frame, so a new choice needs no second loop.
  const bool isWaiting = waitForHand_ && !waitForHand_->IsCompleted();
  if (awaitedWeapon_ && !isWaiting) MoreAsync::FireAndForgetTask(*(waitForHand_ = TakeAwaitedWeapon()));
  // A copy gets here through a peer's call and must not send it on.
  if (view_ && view_->IsMine() && item) {
    view_->Withdraw<&EntityWeaponManagerComponent::SynchSwitchWeapon>();  // who joins needs the last one only
    view_->Call<&EntityWeaponManagerComponent::SynchSwitchWeapon>(
        Engine::CallTarget::OthersBuffered, static_cast<int>(slotType), item->ID(), shouldThrowEvent);
  }
}

// Who takes up a weapon in the middle of a blow has it in his hand at the end. The others have been told already, and
// after a gap in the line his copy can be several blows behind.
Engine::Task<> EntityWeaponManagerComponent::TakeAwaitedWeapon() {
  while (const Engine::Ref<WeaponComponent> weapon = awaitedWeapon_) {
    if (EquipWeapon(weapon.Get())) {
      // Cleared before the events, so that a listener who chooses another weapon has it awaited
      // and not wiped out.
      awaitedWeapon_ = nullptr;
      RaiseWeaponChange();
      UpdateListTriggered.Raise(WeaponState::Changed);
    }
    co_await Engine::NextFrame{};
  }
}

static void PutAway(WeaponComponent& weapon) {
  weapon.Activate(false);
  weapon.Object().SetActive(false);
  weapon.Unequip();
}

static void TakeOut(WeaponComponent& weapon) {
  weapon.Activate(true);
  weapon.Object().SetActive(true);
}

// False means not now: the weapon is not ready, the hand is busy, or the slot was emptied during
// the change. SwitchWeapon then keeps the weapon as awaited.
bool EntityWeaponManagerComponent::EquipWeapon(WeaponComponent* weapon) {
  if (!weapon || !weapon->IsReady() || IsHandBusy(&WeaponComponent::IsReady)) return false;
  if (toolComponentEquipped_) PutAway(*toolComponentEquipped_);
  // When the weapon returns after a tool it is still in its slot, so the inventory and the effects
  // are left alone and it is only taken out.
  if (weapon != GetCurrentWeaponComponent()) {
    UnequipWeapon();
    weaponComponentEquipped_ = weapon;  // first, because the inventory calls back
    if (weaponsInventory_ && weapon->WeaponInstance()) weaponsInventory_->Equip(weapon->WeaponInstance());
    ApplyOwnerEffects(*weapon);
  }
  // Read again, because the calls above can lead back into this manager and change or empty the
  // slot.
  const Engine::Ref<WeaponComponent> selected = weaponComponentEquipped_;
  if (!selected) return false;
  TakeOut(*selected);
  OnEquipWeapon.Raise();
  SetCurrentEquipWeaponComponent(selected.Get());
  OnCurrentWeaponChange.Raise(selected->WeaponInstance());
  return true;
}

void EntityWeaponManagerComponent::UnequipWeapon() {
  WeaponComponent* weapon = GetCurrentWeaponComponent();
  if (!weapon) return;
  SLog::Verbose(LogCat::Synch, "UnequipCurrent lastWeaponEquippedCmp:");
  // Must come while the weapon is still in the hand, because CancelReload ignores all others.
  if (weapon->IsReloading()) CancelReload(weapon);
  weapon->Unequip();
  if (weapon->DisableWhenNotEquipped) weapon->Object().SetActive(false);
  const WeaponItem item = weapon->WeaponInstance();
  if (item) item->RemoveGameplayEffectFromOwner();
  SetCurrentEquipWeaponComponent(nullptr);
  weapon->Activate(false);
  // Emptied before the inventory is told, so that whatever its event sets off finds no weapon in
  // the slot. The item was fetched earlier for the same call.
  weaponComponentEquipped_ = nullptr;
  if (weaponsInventory_ && item) weaponsInventory_->Unequip(item);
}

bool EntityWeaponManagerComponent::EquipTool(const ToolItem& tool) {
  return EquipTool(FindHolding(tools_, tool.get()));
}

bool EntityWeaponManagerComponent::EquipTool(WeaponComponent* tool) {
  if (!tool || IsCurrentWeaponAttacking() || !tool->IsReady()) return false;
  if (WeaponComponent* weapon = GetCurrentWeaponComponent()) {
    // A tool never interrupts a reload or an unfinished blow. It is refused, not awaited.
    if (weapon->IsReloading() || !weapon->IsReady()) return false;
    // The weapon is put away but stays in its slot, from where AimTo, ReloadWeapon and DeleteTool
    // bring it back.
    PutAway(*weapon);
  }
  if (tool != GetCurrentToolComponent()) {
    UnequipTool();
    toolComponentEquipped_ = tool;
    if (toolsInventory_ && tool->WeaponInstance()) toolsInventory_->Equip(tool->WeaponInstance());
  }
  const Engine::Ref<WeaponComponent> selected = toolComponentEquipped_;
  if (!selected) return false;
  ApplyOwnerEffects(*selected);
  TakeOut(*selected);
  SetCurrentEquipWeaponComponent(selected.Get());
  return true;
}

void EntityWeaponManagerComponent::UnequipTool() {
  WeaponComponent* tool = GetCurrentToolComponent();
  if (!tool) return;
  if (tool->WeaponInstance()) tool->WeaponInstance()->RemoveGameplayEffectFromOwner();
  tool->Activate(false);
  toolComponentEquipped_ = nullptr;
  // If a weapon is held and the tool was only in its slot, the hand is left alone.
  if (tool == GetCurrentWeapon()) SetCurrentEquipWeaponComponent(nullptr);
}

void EntityWeaponManagerComponent::ApplyOwnerEffects(const WeaponComponent& weapon) {
  if (!Entity || !weapon.WeaponInstance()) return;
  weapon.WeaponInstance()->ApplyGameplayEffectToOwner(*Entity->ActiveEffects(), &Entity->Object());
}

void EntityWeaponManagerComponent::SetCurrentEquipWeaponComponent(WeaponComponent* weapon) {
  WeaponComponent* previous = GetCurrentWeapon();
  currentEquipWeaponComponent_ = weapon;
  // Setting the held weapon again would otherwise subscribe a second time, and one hit would be
  // reported twice.
  if (previous == weapon) return;
  if (previous) previous->OnHitTriggered.Unsubscribe<&EntityWeaponManagerComponent::OnHitEvent>(*this);
  if (weapon) weapon->OnHitTriggered.Subscribe<&EntityWeaponManagerComponent::OnHitEvent>(*this);
}

void EntityWeaponManagerComponent::OnHitEvent(const TargetEventArgs& e) {
  OnWeaponHit.Raise({e.Weapon.Get()});
}

// Aiming with a tool in the hand brings the weapon back, whatever the target, even null. It does
// not when a weapon is awaited, because the switch would replace that choice.
void EntityWeaponManagerComponent::AimTo(ITargetable* target) {
  currentTarget_ = target;
  const WeaponComponent* held = GetCurrentWeapon();
  if (held && held->WeaponSlot == WeaponSlot::Secondary && held->Object().IsActiveSelf() && !awaitedWeapon_) {
    SwitchWeapon(GetCurrentWeaponComponent(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  }
}

ITargetable* EntityWeaponManagerComponent::AimedTarget() const {
  return currentTarget_.Get();
}

// Empties the slots without telling the inventories or removing effects. Only the hit subscription
// is ended, by the last call.
void EntityWeaponManagerComponent::UnregisterAll() {
  weaponComponentEquipped_ = nullptr;
  toolComponentEquipped_ = nullptr;
  SetCurrentEquipWeaponComponent(nullptr);
}

Engine::Task<> EntityWeaponManagerComponent::SynchSwitchWeapon(int slotType, std::string weaponID,
                                                               bool shouldThrowEvent) {
  // The number comes from another peer, so it is checked before it is turned into a slot.
  if (slotType < 0 || slotType > static_cast<int>(WeaponSlot::Empty)) co_return;
  weaponOfPeer_ = weaponID;
  ++switchesOfPeer_;
  co_await DeferredSynchSwitchWeapon.Execute(
      [=, this] { return SyncSwitchWeapon_Internal(static_cast<WeaponSlot>(slotType), weaponID, shouldThrowEvent); });
}

Engine::Task<> EntityWeaponManagerComponent::SyncSwitchWeapon_Internal(WeaponSlot slotType, std::string weaponID,
                                                                       bool shouldThrowEvent) {
  // If A and then B are announced before the first is carried out, weaponOfPeer_ is already B and
  // the run for A stops here.
  if (weaponID != weaponOfPeer_) co_return;  // overtaken
  // Only a copy makes up a missing weapon; the owner switches among those he has.
  if (!IsOwner() && !FindWeaponOfPeer(weaponID)) co_await AddWeapon(CreateItem(MetaData().Items.GetWeapon(weaponID)));
  // Asked again, because another switch may have arrived during the load. An ID that still finds
  // nothing gives null, which SwitchWeapon ignores.
  if (weaponID == weaponOfPeer_) SwitchWeapon(FindWeaponOfPeer(weaponID), slotType, shouldThrowEvent);
}

// Repeats the last switch a peer announced, for example when its weapon was not in the list the
// first time. Without one there is nothing to do.
Engine::Task<> EntityWeaponManagerComponent::FollowPeerAgain() {
  if (weaponOfPeer_.empty()) return Engine::Task<>::Completed();
  return SyncSwitchWeapon_Internal(WeaponSlot::Primary, weaponOfPeer_, /*shouldThrowEvent=*/false);
}

WeaponComponent* EntityWeaponManagerComponent::FindWeaponOfPeer(const std::string& weaponID) const {
  WeaponComponent* same = FindFirst(weapons_, [&](const WeaponComponent& weapon) {
    return weapon.WeaponInstance() && weapon.WeaponInstance()->ID() == weaponID;
  });
  // The table is asked only when no ID fits. An ID unknown there as well gives null.
  const WeaponData* record = same ? nullptr : MetaData().Items.GetWeapon(weaponID);
  if (!record) return same;
  // The weapons of a template change their records with the entity's level, which peers learn at another time.
  return FindFirst(templateWeapons_, [&](const WeaponComponent& weapon) {
    return weapon.WeaponInstance() && weapon.WeaponInstance()->SubCategory() == record->SubCategory();
  });
}

}  // namespace Game
