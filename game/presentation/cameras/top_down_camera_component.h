#pragma once

#include "game/presentation/cameras/camera_shaker_component.h"

namespace Game {

class CharacterComponent;
struct EquipableEventArgs;

// Lets the virtual camera of its object follow a character. The view narrows while that runs, and the shaker beside
// it answers the hits of its weapons.
class TopDownCameraComponent final : public Engine::Component {
 public:
  static constexpr float narrowestView = 16, widestView = 20;  // degrees

  float RunningZoomSpeed = 5;                         // degrees a second
  CameraShakerComponent::Profile weaponNoiseProfile;  // without one, the camera's own

  Engine::GameObject* FollowTarget() const { return camera_ ? camera_->Follow.Get() : nullptr; }
  void ChangeTarget(Engine::GameObject* target);
  void ShakeCameraForWeapon(float duration, float intensity, float frequency);

 private:
  void OnCreated() override;
  void OnFrame() override { DoRunZoom(); }
  void DoRunZoom();
  void WeaponManager_OnWeaponAttack(const EquipableEventArgs& hit);
  void OnPlayerTeleported(CharacterComponent& player);

  Engine::Ref<Engine::VirtualCamera> camera_;
  Engine::Ref<CameraShakerComponent> shaker_;
  Engine::Ref<CharacterComponent> playerChar_;
  float currentRunningZoom_ = widestView;
};

}  // namespace Game
