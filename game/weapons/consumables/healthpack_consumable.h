#pragma once

#include "game/weapons/consumables/consumable_component.h"

namespace Game {

// Heals the nearest friend in range, or else its user. A fallen friend gets up again.
class HealthpackConsumable final : public ConsumableComponent {
 public:
  HealthpackConsumable() : ConsumableComponent({"healthPack", TargetClass::Player | TargetClass::Ally}) {}

  bool CanBeUsed(CharacterConsumableManagerComponent& manager) const override;
  void OnUpdate(float deltaTime) override;
  void OnDestroy() override;

 private:
  void Consume() override;
  void Heal();
  void ReviveOver();
  void OnCharacterAnimationCompleted(const std::string&) { Finish(); }

  Engine::Ref<CharacterComponent> patient_;
  float reviveTime_ = 0;
  bool isReviving_ = false;
  bool isPatientRising_ = false;
};

}  // namespace Game
