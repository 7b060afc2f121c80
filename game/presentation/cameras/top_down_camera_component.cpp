/*
 * Makes a virtual camera follow a character, jump along when it teleports, shake when its weapon
 * hits and zoom while it runs. ChangeTarget moves the camera and the event subscriptions together
 * to the new character. Hits then pass the weapon's stats on to the shaker beside the camera, if
 * there is one.
 */
#include "game/presentation/cameras/top_down_camera_component.h"

#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_controls_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void TopDownCameraComponent::OnCreated() {
  camera_ = Object().Get<Engine::VirtualCamera>();
  shaker_ = Object().Get<CameraShakerComponent>();
}

void TopDownCameraComponent::ChangeTarget(Engine::GameObject* target) {
  constexpr auto onHit = &TopDownCameraComponent::WeaponManager_OnWeaponAttack;
  constexpr auto onTeleport = &TopDownCameraComponent::OnPlayerTeleported;
  // Reads playerChar_ at each call, so it yields the old character's weapons before the assignment
  // below and the new one's after it.
  const auto weapons = [this] {
    return playerChar_ ? playerChar_->Object().Get<EntityWeaponManagerComponent>() : nullptr;
  };
  // Both have to be unsubscribed while playerChar_ is still the old character, or its events would
  // keep arriving here. Passing the same target again ends with one subscription, and passing null
  // with none.
  if (weapons()) weapons()->OnWeaponHit.Unsubscribe<onHit>(*this);
  if (playerChar_) playerChar_->CharacterTeleportedEvent.Unsubscribe<onTeleport>(*this);
  if (camera_) camera_->Follow = target;
  playerChar_ = target ? target->Get<CharacterComponent>() : nullptr;
  if (weapons()) weapons()->OnWeaponHit.Subscribe<onHit>(*this);
  if (playerChar_) playerChar_->CharacterTeleportedEvent.Subscribe<onTeleport>(*this);
}

void TopDownCameraComponent::OnPlayerTeleported(CharacterComponent&) {
  if (camera_) camera_->JumpWithTarget();
}

void TopDownCameraComponent::WeaponManager_OnWeaponAttack(const EquipableEventArgs& hit) {
  const auto* stats = hit.WeaponComponent ? hit.WeaponComponent->WeaponStats() : nullptr;
  if (stats) ShakeCameraForWeapon(stats->ShakeDuration(), stats->CameraShake(), stats->ShakeFrequency());
}

void TopDownCameraComponent::ShakeCameraForWeapon(float duration, float intensity, float frequency) {
  if (!shaker_) return;
  // Without a profile of its own, the shake uses the one that the camera's noise has at that
  // moment.
  if (weaponNoiseProfile) return shaker_->FadeShakeCamera(weaponNoiseProfile, duration, intensity, frequency);
  shaker_->FadeShakeCamera(duration, intensity, frequency);
}

void TopDownCameraComponent::DoRunZoom() {
  if (!playerChar_ || !camera_) return;
  const bool isRunning = playerChar_->Controls && playerChar_->Controls->RunAction.IsPressed();
  const float step = RunningZoomSpeed * Engine::Time::Delta();
  // Running narrows the view and anything else widens it, at the same speed. With a speed of 10, a
  // frame of 0.02 seconds moves it by 0.2, until the clamp stops it at either end.
  currentRunningZoom_ = std::clamp(currentRunningZoom_ + (isRunning ? -step : step), narrowestView, widestView);
  camera_->FieldOfView = currentRunningZoom_;
}

}  // namespace Game
