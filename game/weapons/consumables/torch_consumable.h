#pragma once

#include <optional>

#include "game/weapons/behaviours/hidden_weapon.h"
#include "game/weapons/consumables/consumable_component.h"

namespace Game {

// On the template of a torch.
class TorchComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> masterBone;  // follows the hand
  Engine::Ref<Engine::GameObject> masterFlameBone;
};

// On a fire that a torch can light. Its animator does the rest.
class TorchLightComponent : public Engine::Component {
 public:
  void Light();
};

// Lights the fire that it is used at, and is left standing there.
class TorchConsumable final : public ConsumableComponent {
 public:
  TorchConsumable() : ConsumableComponent({"torch", TargetClass::CampFire, false, Opening::Animation}) {}

  void OnUpdate(float deltaTime) override;
  void OnDestroy() override;
  bool SpendsUnit() const override { return hasLit_; }

 private:
  void Consume() override;
  void ShowTorch();
  void DetachTorch();

  HiddenWeapon weapon_;
  Engine::Ref<TorchComponent> torch_;
  std::optional<float> timeWithoutFlame_;
  bool shouldFollowHand_ = false;
  bool hasLit_ = false;
};

}  // namespace Game
