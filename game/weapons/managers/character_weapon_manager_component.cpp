/*
 * Binds the general weapon handling to a character's body. Loading first finds the character and,
 * where its visual has one, the hand that holds the weapons; later switches go to the base class
 * and then to the animator. The variants for allies and enemies pass added items through
 * Unlimited, so these don't wear out.
 */
#include "game/weapons/managers/character_weapon_manager_component.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/visuals/visual_anchors_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

Engine::Task<> CharacterWeaponManagerComponent::LoadWeapons() {
  // This must come before the base class loads, so that weapons already points to the hand.
  Initialize();
  return EntityWeaponManagerComponent::LoadWeapons();
}

void CharacterWeaponManagerComponent::Initialize() {
  characterComponent_ = dynamic_cast<CharacterComponent*>(Entity.Get());
  // An animator implies a character, since Animator returns null without one; the dereference
  // below relies on that.
  if (!Animator()) return;
  const VisualCharacterLoaderComponent* visual = characterComponent_->VisualCharacter();
  if (visual && visual->Anchors && visual->Anchors->WeaponHand) weapons = visual->Anchors->WeaponHand;
}

CharacterAnimatorComponent* CharacterWeaponManagerComponent::Animator() const {
  return characterComponent_ ? characterComponent_->CharacterAnimator() : nullptr;
}

bool CharacterWeaponManagerComponent::IsChangingAiming() const {
  const CharacterAnimatorComponent* animator = Animator();
  return animator && animator->IsChangingAiming();
}

bool CharacterWeaponManagerComponent::EquipWeapon(WeaponComponent* weapon) {
  if (!EntityWeaponManagerComponent::EquipWeapon(weapon)) return false;
  // The animator gets what is selected now, not the argument, so it follows the manager's own
  // state. A refused weapon doesn't get this far.
  if (CharacterAnimatorComponent* animator = Animator()) animator->SwitchWeapon(GetCurrentWeaponComponent());
  return true;
}

bool CharacterWeaponManagerComponent::EquipTool(WeaponComponent* tool) {
  if (!EntityWeaponManagerComponent::EquipTool(tool)) return false;
  if (CharacterAnimatorComponent* animator = Animator()) animator->SwitchWeapon(GetCurrentToolComponent());
  return true;
}

AIWeaponManagerComponent::AddedWeapon AIWeaponManagerComponent::AddEquippable(WeaponItem equipableInstance) {
  return CharacterWeaponManagerComponent::AddEquippable(Unlimited(std::move(equipableInstance)));
}

EnemyWeaponManagerComponent::AddedWeapon EnemyWeaponManagerComponent::AddEquippable(WeaponItem equipableInstance) {
  return CharacterWeaponManagerComponent::AddEquippable(Unlimited(std::move(equipableInstance)));
}

EnemyWeaponManagerComponent::WeaponItem EnemyWeaponManagerComponent::CreateWeaponInstance(
    const WeaponComponent& weaponComponent) {
  // Items made from a weapon component don't pass AddEquippable on their way out of here, so they
  // are marked at this point too.
  return Unlimited(CharacterWeaponManagerComponent::CreateWeaponInstance(weaponComponent));
}

}  // namespace Game
