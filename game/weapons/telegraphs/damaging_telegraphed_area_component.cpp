/*
 * Chains a warning and a timed zone. Activate shows the mark, the mark's OnStop starts the damage,
 * and the frame loop counts the time down until Deactivate. Whether that countdown runs is read
 * from the zone itself, so there is no second flag to keep in step.
 */
#include "game/weapons/telegraphs/damaging_telegraphed_area_component.h"

#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "game/weapons/zones/damaging_collider_component.h"

namespace Game {

void DamagingTelegraphedAreaComponent::OnCreated() {
  damagingCollider_ = Object().Get<DamagingColliderComponent>();
  // Any end of the mark starts the damage, so deactivating the telegraphed area early brings the
  // damage forward.
  telegraphedArea->OnStop.Subscribe<&DamagingTelegraphedAreaComponent::StartDamaging>(*this);
  if (DamageVFX) DamageVFX->PlaysOnStart = false;
}

void DamagingTelegraphedAreaComponent::Activate(Engine::Vector3 position) {
  Object().Transform.SetPosition(position);
  telegraphedArea->Activate(telegraphedDuration);
}

void DamagingTelegraphedAreaComponent::Activate(Engine::Vector3 position, float forcedTelegraphedDuration,
                                                float forcedDamagingDuration) {
  // The forced times replace the stored ones, so later calls that give only a position use them
  // too.
  telegraphedDuration = forcedTelegraphedDuration;
  damagingDuration = forcedDamagingDuration;
  Activate(position);
}

bool DamagingTelegraphedAreaComponent::IsUnderWay() const {
  return telegraphedArea->IsShowing() || damagingCollider_->IsDamaging();
}

void DamagingTelegraphedAreaComponent::StartDamaging() {
  currentCountdown_ = damagingDuration;
  damagingCollider_->ToggleActivation(true);
  if (DamageVFX) {
    // The effect's object may be inactive, so it is switched on before it plays.
    DamageVFX->Object().SetActive(true);
    DamageVFX->Play();
  }
  OnStartDamaging.Raise();
}

void DamagingTelegraphedAreaComponent::OnFrame() {
  if (!damagingCollider_->IsDamaging()) return;
  currentCountdown_ -= Engine::Time::Delta();
  if (currentCountdown_ <= 0) Deactivate();
}

void DamagingTelegraphedAreaComponent::Deactivate() {
  damagingCollider_->ToggleActivation(false);
  OnStopDamaging.Raise();
}

}  // namespace Game
