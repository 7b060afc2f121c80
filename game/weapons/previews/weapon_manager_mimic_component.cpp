/*
 * Copies the main character's weapon changes to the weapon manager of a display figure. At the
 * start it gives that manager the figure's own hand and listens for its finished changes; once the
 * level is ready, it takes over the current weapon and subscribes to the player's manager. From
 * then on a change there goes through UpdateWeapons() into the figure's manager, whose
 * ChangeWeaponsDone leads to RenderingWeapon().
 */
#include "game/weapons/previews/weapon_manager_mimic_component.h"

#include "engine/base/log.h"
#include "engine/render/renderers/outline.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/game_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

void WeaponManagerMimicComponent::OnStarted() {
  weaponManager_ = Object().Get<EntityWeaponManagerComponent>();
  if (weaponManager_) {
    const auto* anchors = Object().Get<VisualAnchorsComponent>();
    if (anchors && anchors->WeaponHand) weaponManager_->weapons = anchors->WeaponHand;
    weaponManager_->ChangeWeaponsDone.Subscribe<&WeaponManagerMimicComponent::RenderingWeapon>(*this);
  }
  characterAnimator_ = Object().Get<CharacterAnimatorComponent>();
  if (auto* level = FindActionLevel()) {
    // The event may come after this component is gone, so the callback holds a reference that it
    // can test instead of a bare pointer.
    level->RegisterForGameReadyEvent([mimic = Engine::Ref(this)] {
      if (mimic) mimic->InitPlayerWeaponManager();
    });
  }
}

void WeaponManagerMimicComponent::InitPlayerWeaponManager() {
  const CharacterComponent* player = FindMainCharacter();
  if (!player || !player->HeldWeapon()) {
    return Engine::Log::Warning("InitPlayerWeaponManager() playerWeaponManager or current weapon is null!");
  }
  // The weapon already in hand is copied first, since the subscriptions below bring only later
  // changes.
  UpdateWeapons(player->HeldWeapon()->WeaponInstance());
  player->WeaponManager->OnWeaponChange.Subscribe<&WeaponManagerMimicComponent::UpdateWeapons>(*this);
  player->WeaponManager->OnCurrentWeaponChange.Subscribe<&WeaponManagerMimicComponent::UpdateCurrentWeapon>(*this);
}

void WeaponManagerMimicComponent::UpdateWeapons(Item weaponInstance) {
  if (weaponManager_) {
    weaponManager_->UpdateWeapon(std::dynamic_pointer_cast<WeaponInstance>(weaponInstance),
                                 /*shouldInvokeEvent=*/false);
  }
}

void WeaponManagerMimicComponent::UpdateCurrentWeapon(Item weaponInstance) {
  UpdateWeapons(weaponInstance);
  if (!weaponManager_ || !characterAnimator_) return;
  for (const auto& weapon : weaponManager_->Weapons()) {
    // The figure has weapon objects of its own but shares the item with the player, so the item
    // tells which object the animator needs.
    if (weapon && weapon->WeaponInstance() == weaponInstance) characterAnimator_->SwitchWeapon(weapon.Get());
  }
}

void WeaponManagerMimicComponent::RenderingWeapon(WeaponComponent* weaponComp) {
  // Treats the whole list, not just weaponComp; doing it again for a weapon that is already set up
  // changes nothing.
  for (const auto& weapon : weaponManager_->Weapons()) {
    if (!weapon) continue;
    if (auto* outline = weapon->Object().GetBelow<Engine::Outline>(Engine::GameObject::Which::All)) {
      outline->SetEnabled(false);
    }
    GameObjectExtentions::SetLayerRecursively(weapon->Object(), GameLayers::CustomizableCharacter);
  }
  if (characterAnimator_) characterAnimator_->SwitchWeapon(weaponComp);
}

}  // namespace Game
