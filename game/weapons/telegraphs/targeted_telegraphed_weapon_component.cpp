/*
 * Moves the weapon's own object to the target when the telegraphed attack begins, and lets the
 * late frame creep after him while followTarget_ is set. When it alternates, one sphere serves
 * every phase by changing its radius: half the range while waiting, aoeRadius under the mark, zero
 * once the mark stops, and half the range again on the return to the holder.
 */
#include "game/weapons/telegraphs/targeted_telegraphed_weapon_component.h"

#include "engine/physics/colliders.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game {

bool TargetedTelegraphedWeaponComponent::Alternates() const {
  return alternateActive && sphereCollider;
}

void TargetedTelegraphedWeaponComponent::StatsChanged() {
  TelegraphedWeaponComponent::StatsChanged();
  // A range of 8 gives a radius of 4. During an attack the phases set the radius, so new stats
  // must leave it alone.
  if (Alternates() && WeaponStats() && !started_) sphereCollider->SetRadius(Stats().Range() * 0.5f);
}

void TargetedTelegraphedWeaponComponent::ActivateTelegraphedAttack() {
  TelegraphedWeaponComponent::ActivateTelegraphedAttack();
  if (Entity() && Entity()->CurrentTarget()) target = Entity()->CurrentTarget();  // a boss has none, and names one
  followTarget_ = FollowTarget;
  if (Alternates()) {
    sphereCollider->SetRadius(aoeRadius);
    After(Stats().AttackDuration() + attackEndDelay, [this] { ReturnToHolder(); });
  }
  if (target) Object().Transform.SetPosition(target->Position());
}

void TargetedTelegraphedWeaponComponent::ReturnToHolder() {
  followTarget_ = false;
  if (sphereCollider) sphereCollider->SetRadius(Stats().Range() * 0.5f);
  // Local zero is the parent's place, so the object comes back to it even if the parent has moved
  // meanwhile.
  Object().Transform.SetLocalPosition({0, 0, 0});
}

void TargetedTelegraphedWeaponComponent::OnLateFrame() {
  TelegraphedWeaponComponent::OnLateFrame();
  if (!followTarget_ || !target) return;
  Engine::Transform& place = Object().Transform;
  // Scaled by the frame's time to keep the pace even: a speed of 3 and a frame of 0.02 give a step
  // of 0.06.
  const float step = Stats().TelegraphedTargetFollowSpeed() * Engine::Time::Delta();
  place.SetPosition(CreepTowards(place.Position(), target->Position(), step));
}

void TargetedTelegraphedWeaponComponent::TelegraphedArea_OnStop() {
  followTarget_ = !StopWhenHit;
  if (Alternates()) sphereCollider->SetRadius(0);
}

void TargetedTelegraphedWeaponComponent::Stop() {
  TelegraphedWeaponComponent::Stop();
  if (Alternates() && WeaponStats()) ReturnToHolder();  // else it would never find a target again
}

void TargetedTelegraphedWeaponComponent::DeactivateVFXAndDamage() {
  damagingCollider->ToggleActivation(false);
}

}  // namespace Game
