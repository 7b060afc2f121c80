/*
 * Draws one weapon slot and keeps it in step with the weapon manager's events. Init binds the
 * manager, ShowWeapon the weapon, and SetIsSelected redraws what depends on both, so they are
 * called in that order. The manager reports on whatever is in the hand, so each handler asks
 * IsAbout whether this slot's weapon is meant. Reload only sets a timer, which OnFrame turns into
 * the fill of reloadBg.
 */
#include "game/hud/weapons/weapon_slot.h"

#include <algorithm>

#include "engine/animation/tweens.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/ui_tweens.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game::UI {

void WeaponSlot::Init(EntityWeaponManagerComponent& weaponManager) {
  weaponManager_ = weaponManager;
  Item->InWeaponSlot = true;
  ShowPart(clip, false);
  AddListeners();
}

void WeaponSlot::AddListeners() {
  // Init runs again when a list reuses its row, and without this the slot would answer each event
  // twice.
  RemoveListeners();
  weaponManager_->BulletCountChanged.Subscribe<&WeaponSlot::OnBulletCountChanged>(*this, listeners_);
  weaponManager_->DurabilityChanged.Subscribe<&WeaponSlot::OnDurabilityChanged>(*this, listeners_);
  weaponManager_->ReloadTriggered.Subscribe<&WeaponSlot::OnReloadTriggered>(*this, listeners_);
  weaponManager_->ReloadCancelled.Subscribe<&WeaponSlot::OnReloadCancelled>(*this, listeners_);
}

void WeaponSlot::ShowWeapon(std::shared_ptr<Game::WeaponInstance> weapon) {
  // Another weapon ends the reload shown for the previous one; showing the same weapon again lets
  // it run on.
  if (weapon != WeaponInstance) Reload(0);
  WeaponInstance = std::move(weapon);
  if (WeaponInstance) Item->SetupUsableData(WeaponInstance);
  SetItemIsDisplayed(WeaponInstance != nullptr);
}

void WeaponSlot::SetIsSelected(bool selected) {
  isSelected = selected;
  PlaySelectAnimation();
  Item->SetSelected(selected);
  ShowPart(clip, selected && WeaponInstance && WeaponInstance->WeaponType() == EWeaponType::AmmoWeapon);
  ShowPart(Item->equipableLayout, selected && Item->IsEquipable() && Item->IsBreakable());
  UpdateBulletCount();
  CheckFlash();
}

void WeaponSlot::PlaySelectAnimation() {
  if (!Object().IsActive()) return;
  constexpr float seconds = 0.42f;
  const float share = isSelected ? 1 : 0.8f;
  // Running tweens go first, or an earlier selection would keep pulling the scale and alpha
  // towards its own share. A selected slot jumps to 1.1 and settles at 1; a deselected one goes to
  // 0.8.
  Engine::Tweens::Kill(Object());
  Engine::Tweens::Kill(*CanvasGroup());
  if (isSelected) Object().Transform.SetLocalScale({1.1f, 1.1f, 1});
  Engine::Tweens::Scale(Object(), share,
                        {.Seconds = seconds, .Ease = isSelected ? Engine::Ease::InBack : Engine::Ease::OutQuart});
  Engine::UiTweens::Fade(*CanvasGroup(), share, {.Seconds = seconds, .Ease = Engine::Ease::OutQuart});
}

void WeaponSlot::CheckFlash() {
  if (!WeaponInstance) return;
  const bool isWorn = WeaponInstance->Durability() <= WeaponInstance->DurabilityThreshold();
  ShowPart(flash, isSelected && isWorn && WeaponInstance->IsRepairable());
}

void WeaponSlot::UpdateBulletCount() {
  const auto* gun = dynamic_cast<const AmmoWeaponInstance*>(WeaponInstance.get());
  if (isSelected && weaponManager_ && gun) clip->UpdateBullets(gun->AmmoQuantity());
}

// The manager tells of whatever is in the hand, which may be a tool.
bool WeaponSlot::IsAbout(const EquipableEventArgs& args) const {
  // An empty slot must fail here, as IsWeapon compares bare pointers and would match its null with
  // a component that has no instance.
  return WeaponInstance && args.WeaponComponent && IsWeapon(args.WeaponComponent->WeaponInstance().get());
}

void WeaponSlot::OnBulletCountChanged(const EquipableEventArgs& args) {
  if (IsAbout(args)) UpdateBulletCount();
}

void WeaponSlot::OnDurabilityChanged(const EquipableEventArgs& args) {
  if (!isSelected || !IsAbout(args)) return;
  Item->SetDurability(WeaponInstance->RemainingDurabilityInPurcent());
  CheckFlash();
  // Raised last, because a listener may take the slot out of its row, as WeaponWheel does.
  if (WeaponInstance->IsBroken()) OnWeaponBroken.Raise(*this);
}

void WeaponSlot::OnReloadTriggered(const EquipableEventArgs& args) {
  if (isSelected && IsAbout(args)) Reload(args.WeaponComponent->CurrentReloadTime());
}

void WeaponSlot::OnReloadCancelled(const EquipableEventArgs& args) {
  // Asked without isSelected, so a slot deselected in the middle of a reload is cleared too.
  if (IsAbout(args)) Reload(0);
}

void WeaponSlot::Reload(float seconds) {
  reloadTime_ = seconds;
  reloadCounter_ = 0;
  ShowReload(0);
}

void WeaponSlot::OnFrame() {
  if (reloadTime_ <= 0) return;
  // The full bar stands for one frame before it is cleared. With a reloadTime_ of 2 and frames of
  // 0.5 seconds, the counter climbs by 0.25, is full after the fourth frame and ends in the fifth.
  if (reloadCounter_ >= 1) return Reload(0);
  reloadCounter_ += Engine::Time::Delta() / reloadTime_;
  ShowReload(std::min(reloadCounter_, 1.f));
}

void WeaponSlot::ShowReload(float share) const {
  reloadBg->SetFillAmount(share);
}

void WeaponSlot::ActivateBrokenSlot() {
  if (!WeaponInstance || !WeaponInstance->IsBroken()) return;
  ShowPart(flash, false);
  ShowPart(slotBreak, true);
}

void WeaponSlot::DeactivateBrokenSlot() {
  ShowPart(slotBreak, false);
}

void TakeWeapon(EntityWeaponManagerComponent& weaponManager, WeaponComponent& weapon, bool sounds) {
  if (sounds && weapon.WeaponData()) PlayUISound(weapon.WeaponData()->EquipSFX());
  weaponManager.SwitchWeapon(&weapon, Game::WeaponSlot::Primary, /*shouldThrowEvent=*/true);
}

void ReloadSelectedWeapon(EntityWeaponManagerComponent& weaponManager) {
  if (WeaponComponent* weapon = weaponManager.GetCurrentWeaponComponent()) {
    TakeWeapon(weaponManager, *weapon, /*sounds=*/false);
  }
  weaponManager.ReloadWeapon();
}

}  // namespace Game::UI
