/*
 * Ties a row of weapon slots to a weapon manager. Init binds the slots and listens to the manager,
 * whose updates lead to RefreshData, which fills every slot anew and finds the selected one. When
 * a weapon is destroyed, refreshing is held back while its slot shows the break, and a timer then
 * catches up. Clicks go the other way, from a slot to the manager, to switch weapons or reload.
 */
#include "game/hud/weapons/weapon_box.h"

#include "engine/animation/tweens.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game::UI {

void WeaponBox::Init(EntityWeaponManagerComponent& weaponManager) {
  // Ends the former bindings, so that a second Init doesn't handle each click twice.
  Destroy();
  weaponManager_ = weaponManager;
  for (int index = 0; const Engine::Ref<WeaponSlot>& slot : WeaponSlots) {
    slot->DataIndex = index++;
    slot->OnClick.Subscribe<&WeaponBox::OnWeaponSlotClick>(*this, listeners_);
    slot->Init(weaponManager);
  }
  RefreshData();
  weaponManager.UpdateListTriggered.Subscribe<&WeaponBox::OnUpdateList>(*this, listeners_);
  weaponManager.OnWeaponsLoaded.Subscribe<&WeaponBox::RefreshData>(*this, listeners_);
}

void WeaponBox::Destroy() {
  // Comes before the early return, so the timer and the broken look end even when no manager is
  // bound.
  HideBrokenSlot();
  if (!weaponManager_) return;
  listeners_.End();
  for (const Engine::Ref<WeaponSlot>& slot : WeaponSlots) slot->RemoveListeners();
  weaponManager_ = nullptr;
}

void WeaponBox::RefreshData() {
  if (isAnimating_ || !weaponManager_) return;
  selectedSlot_ = nullptr;
  for (const Engine::Ref<WeaponSlot>& slot : WeaponSlots) {
    WeaponComponent* weapon = weaponManager_->GetAvailableWeaponAt(slot->DataIndex);
    // Without the first test, an empty slot would count as selected whenever no weapon is held.
    const bool isSelected = weapon && weapon == weaponManager_->GetCurrentWeaponComponent();
    slot->WeaponComponent = weapon;
    slot->ShowWeapon(weapon ? weapon->WeaponInstance() : nullptr);
    slot->Object().SetActive(slot->ItemIsDisplayed());
    slot->SetIsSelected(isSelected);
    if (isSelected) selectedSlot_ = slot;
  }
  if (selectedSlot_) SelectionChanged.Raise(*selectedSlot_);
}

void WeaponBox::OnFrame() {
  if (weaponManager_ && canvasGroup) canvasGroup->Alpha = weaponManager_->IsAnyWeaponAttacking() ? 0.6f : 1;
}

void WeaponBox::OnUpdateList(WeaponState state) {
  if (!Object().IsActive()) return;
  if (state != WeaponState::Destroyed) return RefreshData();

  // If another weapon breaks during the wait, the first display ends and the wait starts over.
  HideBrokenSlot();
  isAnimating_ = true;
  // The event doesn't say which weapon broke, so the selected slot is taken. It still stands for
  // the lost weapon because no refresh has run yet.
  brokenSlot_ = selectedSlot_;
  if (brokenSlot_) brokenSlot_->ActivateBrokenSlot();
  Engine::Tweens::After(*this, weaponBrokenRemoveDelay, [this] {
    // Must come first: it clears isAnimating_, without which RefreshData would return at once.
    HideBrokenSlot();
    RefreshData();
  });
}

void WeaponBox::HideBrokenSlot() {
  Engine::Tweens::Kill(*this);
  isAnimating_ = false;
  if (brokenSlot_) brokenSlot_->DeactivateBrokenSlot();
  brokenSlot_ = nullptr;
}

void WeaponBox::OnWeaponSlotClick(WeaponSlot& slot) {
  if (!slot.ItemIsDisplayed() || !weaponManager_) return;
  // A click on the slot in use reloads, and one on another slot switches to it.
  slot.IsSelected() ? ReloadSelectedWeapon(*weaponManager_) : SelectSlot(slot);
}

void WeaponBox::SelectSlot(WeaponSlot& slot) {
  const Engine::Ref<WeaponComponent> weapon = slot.WeaponComponent;
  if (weaponManager_->IsAnyWeaponAttacking() || !weapon || !weapon->IsUsable()) return;
  // The old weapon's reload is cancelled while selectedSlot_ still points to it.
  if (selectedSlot_ && selectedSlot_->WeaponComponent) {
    weaponManager_->CancelReload(selectedSlot_->WeaponComponent.Get());
  }

  selectedSlot_ = slot;
  for (const Engine::Ref<WeaponSlot>& other : WeaponSlots) other->SetIsSelected(other == selectedSlot_);
  TakeWeapon(*weaponManager_, *weapon, /*sounds=*/true);
  // ReloadWeapon isn't told which weapon to load, so the new one has to be taken first.
  if (weapon->MustReload()) weaponManager_->ReloadWeapon();
  SelectionChanged.Raise(slot);
}

}  // namespace Game::UI
