/*
 * Runs an attack in timed steps: the mark on the ground is shown, then the zone is switched on and
 * the blow's particles play, while a projectile may fall on its own clock. OnAttackStarted sets
 * the routines going, and the zone's events come back here: its first damage becomes the weapon's
 * hit, and its stop can end the attack. The end of an attack switches zone and particles off
 * again; Stop also cancels the steps that still wait.
 */
#include "game/weapons/telegraphs/telegraphed_weapon_component.h"

#include "engine/render/particles/particle_system.h"
#include "game/core/async/more_async.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/effects/camera_shake.h"
#include "game/weapons/projectiles/mouvement_projectile_component.h"
#include "game/weapons/telegraphs/telegraphed_area_component.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game {

void TelegraphedWeaponComponent::OnCreated() {
  PredictableWeaponComponent::OnCreated();
  OnAttackStarted.Subscribe<&TelegraphedWeaponComponent::TelegraphedWeaponComponent_OnStart>(*this);
  if (TelegraphedArea) TelegraphedArea->OnStop.Subscribe<&TelegraphedWeaponComponent::TelegraphedArea_OnStop>(*this);
  damagingCollider->OnFirstDamage.Subscribe(*this, [this](HealthComponent&) { RaiseHitTriggered(); });
  damagingCollider->OnStopDamage.Subscribe<&TelegraphedWeaponComponent::OnZoneStopped>(*this);
  // This runs after the subscriptions, so OnZoneStopped already hears it. It also counts as a
  // toggle for the zone, whose own start then leaves it off unless activeAtStart is set.
  DeactivateVFXAndDamage();
}

void TelegraphedWeaponComponent::StatsChanged() {
  PredictableWeaponComponent::StatsChanged();
  damagingCollider->TakeNumbersOf(*this);
}

bool TelegraphedWeaponComponent::IsEffective(const ITargetable* target) const {
  return damagingCollider->IsTargetInCollider(target);
}

void TelegraphedWeaponComponent::After(float seconds, std::function<void()> step) {
  (void)StartRoutine(MoreAsync::DelayFunctionCall(seconds, std::move(step)));
}

void TelegraphedWeaponComponent::TelegraphedWeaponComponent_OnStart() {
  // Steps left from the attack before would otherwise fire into this one.
  StopRoutines();
  const float markTime = Stats().TelegraphedStartDelay();
  After(markTime, [this] { ActivateTelegraphedAttack(); });
  // All three delays count from the start of the attack. With a start delay of 0.5, a duration of
  // 1 and a delta of 0.2, the mark shows at 0.5 and the blow falls at 1.7.
  After(markTime + Stats().TelegraphedDuration() + VFXActivationDeltaTime, [this] { ActivateVFXAndDamage(); });
  if (projectile) After(ProjectileLaunchTime, [this] { LaunchProjectile(); });
}

void TelegraphedWeaponComponent::LaunchProjectile() {
  if (!projectile) return;
  const Engine::Vector3 goal = Object().Transform.Position();
  // Without a start transform the flight begins and ends at the weapon's own place.
  projectile->move(projectileStartTransform ? projectileStartTransform->Transform.Position() : goal, goal,
                   ProjectileHitTime);
}

void TelegraphedWeaponComponent::HideProjectile() {
  if (projectile) projectile->Object().SetActive(false);
}

void TelegraphedWeaponComponent::ActivateTelegraphedAttack() {
  OnActivateTelegraph.Raise(*this);
  if (TelegraphedArea) TelegraphedArea->Activate(Stats().TelegraphedDuration());
}

void TelegraphedWeaponComponent::ActivateVFXAndDamage() {
  // Whoever already stands in the zone is hurt within this call, before the particles start and
  // OnActivateDamage is raised.
  damagingCollider->ToggleActivation(true);
  if (VFX) PlayBlow();
  OnActivateDamage.Raise(*this);
}

void TelegraphedWeaponComponent::PlayBlow() {
  ShakeMainCamera(/*duration=*/1.5f, /*amplitude=*/5, /*frequency=*/2.5f);
  for (auto* system : VFX->Object().GetAllBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All)) {
    // Systems that are playing keep their times.
    if (VFXDuration <= 0 || system->IsPlaying()) continue;
    system->SetDuration(VFXDuration);
    system->SetStartLifetime(VFXDuration);
  }
  VFX->Object().SetActive(true);
  VFX->Play();
}

void TelegraphedWeaponComponent::DeactivateVFXAndDamage() {
  damagingCollider->ToggleActivation(false);
  if (VFX) VFX->Object().SetActive(false);
}

void TelegraphedWeaponComponent::PredictableWeaponComponent_OnAttackEnd(WeaponComponent& sender) {
  PredictableWeaponComponent::PredictableWeaponComponent_OnAttackEnd(sender);
  DeactivateVFXAndDamage();
  HideProjectile();
}

void TelegraphedWeaponComponent::OnZoneStopped() {
  // A weapon with an Entity() keeps started_ here.
  if (Entity()) return;
  started_ = false;
  HideProjectile();
}

void TelegraphedWeaponComponent::Stop() {
  PredictableWeaponComponent::Stop();
  // DeactivateVFXAndDamage is virtual, so the zone is switched off here whatever an override does.
  damagingCollider->ToggleActivation(false);
  if (TelegraphedArea) TelegraphedArea->Deactivate();
  StopRoutines();
  DeactivateVFXAndDamage();
  HideProjectile();
}

}  // namespace Game
