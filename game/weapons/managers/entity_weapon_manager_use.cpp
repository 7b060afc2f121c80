// Using and reloading what is in the hand.

#include "engine/online/rooms/network_view.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/core/events/weapon_manager_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// Carries out the use and the reload of weapons and tools. A use is checked, the thing is brought
// to the hand and triggered, and the inventory is charged only in the callback, through
// CompleteWeaponUse or CompleteToolUse. The callbacks hold a reference that turns null with the
// manager, so a late one does nothing. An empty weapon reloads instead of firing, and another
// reload may follow the use that emptied it.
bool EntityWeaponManagerComponent::UseWeapon(WeaponComponent* weapon) {
  const bool wasUsed = TriggerWeapon(weapon);
  // Raised for refused attempts too, so listeners can't take it for a successful use.
  WeaponManagerEventDispatcher::RaiseUseWeapon(Entity.Get(), weapon);
  return wasUsed;
}

bool EntityWeaponManagerComponent::TriggerWeapon(WeaponComponent* weapon) {
  if (!weapon || weapon->InCooldown() || !weapon->IsUsable() || !weapon->IsReadyOrLoop()) return false;
  if (IsHandBusy(&WeaponComponent::IsReadyOrLoop)) return false;
  if (weapon != GetCurrentWeaponComponent()) UnequipWeapon();
  if (!EquipWeapon(weapon)) return false;
  if (weapon->MustReload()) {
    // This trigger is spent on the reload and counts as no use; the caller has to trigger again.
    ReloadWeapon();
    return false;
  }
  return weapon->WeaponTriggered([manager = Engine::Ref(this)] {
    if (manager) manager->CompleteWeaponUse();
  });
}

void EntityWeaponManagerComponent::CompleteWeaponUse() {
  // Held as a reference, because using the item may break or remove the weapon.
  const Engine::Ref<WeaponComponent> weapon = weaponComponentEquipped_;
  if (!weapon || !weaponsInventory_ || !weaponsInventory_->Use(weapon->WeaponInstance())) return;
  // Only if the same weapon is still equipped after the use is there anything to reload.
  if (weapon == weaponComponentEquipped_ && weapon->MustReload()) ReloadWeapon();
}

bool EntityWeaponManagerComponent::UseTool(WeaponComponent* tool) {
  if (!tool || !tool->IsUsable() || !tool->IsReady()) return false;
  // An awaited weapon goes first; a tool taken out now would be replaced by it as soon as the hand
  // is free.
  if (awaitedWeapon_ || IsHandBusy(&WeaponComponent::IsReady)) return false;
  if (tool != GetCurrentToolComponent()) UnequipTool();
  // Called even if the tool is already in its slot, because it may have been put away for a
  // weapon.
  return EquipTool(tool) && tool->WeaponTriggered([manager = Engine::Ref(this)] {
    if (manager) manager->CompleteToolUse();
  });
}

void EntityWeaponManagerComponent::CompleteToolUse() {
  WeaponComponent* tool = GetCurrentToolComponent();  // the use may be its last
  if (!tool) return;
  if (toolsInventory_) toolsInventory_->Use(tool->WeaponInstance());
  WeaponManagerEventDispatcher::RaiseUseTool(Entity.Get(), tool);
}

bool EntityWeaponManagerComponent::ReloadWeapon() {
  const auto trace = SLog::ScopeTrace(LogCat::Synch, *this);
  if (currentEquipWeaponComponent_ && currentEquipWeaponComponent_->WeaponSlot == WeaponSlot::Secondary) {
    SwitchWeapon(GetCurrentWeaponComponent(), WeaponSlot::Primary, /*shouldThrowEvent=*/true);
  }
  WeaponComponent* weapon = GetCurrentWeapon();
  // The switch above may have been refused by a busy hand. Then the tool is still held and there
  // is no reload.
  if (!weapon || weapon != GetCurrentWeaponComponent()) return false;
  if (!weapon->AmmoWeapon() || !weapon->AmmoWeapon()->CanReload()) return false;
  const auto refill = [manager = Engine::Ref(this), weapon] {
    weapon->AmmoWeapon()->Reload();
    // Tells of whatever is in the hand when the reload ends, which need not be the weapon
    // refilled.
    if (manager) manager->BulletCountChanged.Raise({manager->GetCurrentWeapon()});
  };
  // A refused reload makes no sound, raises no event and is not sent to the peers.
  if (!weapon->Reload(/*whenReady=*/false, refill)) return false;

  const std::string& sound = weapon->WeaponData()->ReloadSFX();
  if (!sound.empty()) PlaySound(sound, Object());
  ReloadTriggered.Raise({weapon});
  // The peers run this same method on their copies, where the view is not theirs, so the call goes
  // no further.
  if (view_ && view_->IsMine()) view_->Call<&EntityWeaponManagerComponent::ReloadWeapon>(Engine::CallTarget::Others);
  return true;
}

void EntityWeaponManagerComponent::CancelReload(WeaponComponent* weapon) {
  if (!weapon || weapon != GetCurrentWeapon()) return;
  weapon->CancelReload();
  ReloadCancelled.Raise({weapon});
}

void EntityWeaponManagerComponent::StopWeapon() {
  if (weaponComponentEquipped_ && weaponComponentEquipped_->IsAttacking()) weaponComponentEquipped_->Stop();
}

void EntityWeaponManagerComponent::StopAllWeapons() {
  // Walks a copy, so that a Stop which changes weapons_ can't upset the loop. Unlike StopWeapon it
  // also reaches weapons that are not attacking.
  for (const auto& weapon : WeaponList(weapons_)) {
    if (weapon) weapon->Stop();
  }
}

}  // namespace Game
