/*
 * Plays a weapon's effect when its holder's animation reaches the attack. While the weapon is
 * active, OnAttack listens to the events from AttackMoments and either puts a new effect on the
 * target or has PlayAt reuse one instance. CreateInstance makes that instance once, and it rests
 * inactive between attacks.
 */
#include "game/weapons/effects/weapon_vfx.h"

#include <limits>

#include "engine/render/particles/particle_system.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/structures/non_living_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/gear/character_gear_preview_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void WeaponVFX::OnCreated() {
  weaponComponent_ = Object().Get<WeaponComponent>();
  weaponComponent_->OnActivateEvent.Subscribe<&WeaponVFX::OnActivate>(*this);

  // A player's first shot must not wait for its effect.
  const auto* player = Object().GetAbove<PlayerComponent>();
  // Effects on a target have no instance to prepare, and a character in a gear preview is left out
  // as well.
  if (!player || !player->WeaponManager || OnTarget || Object().GetAbove<CharacterGearPreviewComponent>()) return;
  player->WeaponManager->OnEquipWeapon.Subscribe<&WeaponVFX::CreateInstance>(*this);
}

void WeaponVFX::OnDestroyed() {
  // Unless it hangs on the muzzle, the instance has no parent and would outlive the weapon.
  if (instance_) Engine::Destroy(*instance_);
}

void WeaponVFX::OnStop() {
  if (weaponComponent_) weaponComponent_->OnActivateEvent.Unsubscribe<&WeaponVFX::OnActivate>(*this);
}

void WeaponVFX::OnActivate(bool activated) {
  // A repeated activation ends here; a second subscription would play the effect twice per attack.
  if (std::exchange(isListening_, activated) == activated) return;
  for (Engine::Event<>* moment : AttackMoments()) {
    activated ? moment->Subscribe<&WeaponVFX::OnAttack>(*this) : moment->Unsubscribe<&WeaponVFX::OnAttack>(*this);
  }
}

std::vector<Engine::Event<>*> WeaponVFX::AttackMoments() const {
  EntityBaseComponent* holder = weaponComponent_->Entity();
  if (!holder) return {};
  if (auto* animator = holder->Object().Get<CharacterAnimatorComponent>()) {
    return {&animator->OnAnimationAttack, &animator->OnAnimationGather};
  }
  if (auto* tower = dynamic_cast<NonLivingComponent*>(holder)) return {&tower->OnAnimationAttack};
  return {};
}

void WeaponVFX::OnAttack() {
  if (!VFXTemplate || !Object().IsActive()) return;
  if (OnTarget) return PlayOnTarget();
  PlayAt((Bone ? *Bone : weaponComponent_->Entity()->Object()).Transform);
}

void WeaponVFX::PlayOnTarget() {
  const ITargetable* target = weaponComponent_->GetCurrentTarget();
  if (!target) return;
  Engine::Instantiate(*VFXTemplate, target->Position() + VFXTargetOffset, Engine::noRotation, &target->Object());
}

void WeaponVFX::PlayAt(const Engine::Transform& origin) {
  CreateInstance();
  if (!particleSystem_) return;
  // Off while it is moved, so that switching it on below starts it at the new place.
  particleSystem_->Object().SetActive(false);
  instance_->Transform.SetPosition(origin.Position());
  instance_->Transform.SetRotation(origin.Rotation() * Engine::FromAngles({0, 1, 0}));
  // The barrel may still be turning towards him.
  const ITargetable* target = isTrail ? weaponComponent_->GetCurrentTarget() : nullptr;
  // Replaces the rotation taken from the origin.
  if (target) instance_->Transform.LookAt(target->Position() + VFXTargetOffset);
  particleSystem_->Object().SetActive(true);
  if (isTrail) {
    EmitTrail(origin.Position());
  } else {
    particleSystem_->Emit(1);
  }
}

void WeaponVFX::EmitTrail(Engine::Vector3 from) {
  const GameplayEffects::WeaponGameplayStats* stats = weaponComponent_->WeaponStats();
  if (!stats) return;
  const ITargetable* target = weaponComponent_->GetCurrentTarget();
  // The trail ends at a target that is nearer than the range. With range 10, a target at 6 and
  // speed 30, a particle lives 6 / 30 = 0.2 seconds; without a target it lives 10 / 30, about
  // 0.33.
  const float reach = target ? std::min(stats->Range(), glm::distance(from, target->Position())) : stats->Range();
  // The smallest positive float stands in for a start speed of 0, so the division below has no
  // zero divisor.
  const float speed = std::max(particleSystem_->StartSpeed.Most, std::numeric_limits<float>::denorm_min());
  // The emitter's cone is given half of the weapon's angle: 30 becomes 15 to either side of the
  // axis.
  particleSystem_->Emitter.ConeAngle = stats->EffectiveAngle() * 0.5f;
  for (int count = 0; count < particleCount; ++count) particleSystem_->Emit({.Lifetime = reach / speed});
}

void WeaponVFX::CreateInstance() {
  if (instance_ || !VFXTemplate) return;
  instance_ = Engine::Instantiate(*VFXTemplate, Object().Transform.Position(), Engine::noRotation,
                                  isOnMuzzle ? Bone.Get() : nullptr);
  const auto systems = instance_->GetAllBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All);
  if (systems.empty()) return;
  for (Engine::ParticleSystem* system : systems) {
    // Overrides the template: a system that destroyed its object on stopping would take the reused
    // instance with it.
    system->StopAction = Engine::ParticleStopAction::None;
    system->MostParticles = 100;
  }
  particleSystem_ = systems.front();
  // The first system switches its object off when it has finished, and PlayAt switches it on
  // again.
  particleSystem_->StopAction = Engine::ParticleStopAction::Deactivate;
  particleSystem_->Object().SetActive(false);
}

}  // namespace Game
