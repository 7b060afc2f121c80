/*
 * Sends the weapon object itself after the target when an attack ends. Launch() takes it off its
 * parent and switches on the collider and effects; OnLateFrame() then follows the target wherever
 * it moves. When the target or the old parent is gone, or the holder dies, StopProjectile() ends
 * the flight. isFlying_ guards both ends, so a second launch or stop does nothing, and
 * previousParent_ keeps the way back during the flight.
 */
#include "game/weapons/projectiles/projectile_weapon_component.h"

#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/visuals/visual_character_loader_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game {

void ProjectileWeaponComponent::OnCreated() {
  WeaponComponent::OnCreated();
  OnAttackEnd.Subscribe<&ProjectileWeaponComponent::Launch>(*this);
  if (!damagingCollider) return;
  damagingCollider->OnFirstDamage.Subscribe(*this, [this](HealthComponent&) { RaiseHitTriggered(); });
}

void ProjectileWeaponComponent::Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) {
  WeaponComponent::Init(weaponManagerComponent, std::move(weaponInstance));
  WhenHolderDies([this] { StopProjectile(); });
}

void ProjectileWeaponComponent::StatsChanged() {
  WeaponComponent::StatsChanged();
  // A negative speed in the stats leaves FollowSpeed as it was; zero is taken over.
  if (WeaponStats() && Stats().TelegraphedTargetFollowSpeed() >= 0) {
    FollowSpeed = Stats().TelegraphedTargetFollowSpeed();
  }
}

void ProjectileWeaponComponent::Launch(WeaponComponent&) {
  if (isFlying_ || !Entity() || Entity()->IsDead() || !Entity()->CurrentTarget()) return;
  target_ = Entity()->CurrentTarget();
  previousParent_ = Object().Parent();
  Object().SetParent(nullptr);
  const VisualCharacterLoaderComponent* visual = Character() ? Character()->VisualCharacter() : nullptr;
  if (visual && visual->Anchors && visual->Anchors->Head) {
    const Engine::Vector3 head = visual->Anchors->Head->Transform.Position();
    // Starts in line with the head but keeps its own height: a head at (2, 1.8, 5) and a weapon at
    // height 1 give (2, 1, 5).
    Object().Transform.SetPosition({head.x, Object().Transform.Position().y, head.z});
  }
  ShowFlight(true);
}

void ProjectileWeaponComponent::ShowFlight(bool isFlying) {
  isFlying_ = isFlying;
  if (damagingCollider) damagingCollider->ToggleActivation(isFlying);
  if (effect) effect->SetActive(isFlying);
  if (VFX) isFlying ? VFX->Play() : VFX->StopEmitting();
}

void ProjectileWeaponComponent::OnLateFrame() {
  WeaponComponent::OnLateFrame();
  if (!isFlying_) return;
  // Both can vanish during the flight, so they are tested in each frame before the target's
  // position is read.
  if (!target_ || !previousParent_) return StopProjectile();
  Engine::Transform& place = Object().Transform;
  // Scaled by the frame time, so the pace doesn't depend on the frame rate: a FollowSpeed of 5 and
  // a frame of 0.02 s give a step of 0.1.
  place.SetPosition(CreepTowards(place.Position(), target_->Position(), FollowSpeed * Engine::Time::Delta()));
}

void ProjectileWeaponComponent::StopProjectile() {
  if (!isFlying_) return;
  target_ = nullptr;
  ShowFlight(false);
  if (!previousParent_) return Engine::Destroy(Object());  // it has outlived its holder
  AttachTo(*previousParent_);
}

}  // namespace Game
