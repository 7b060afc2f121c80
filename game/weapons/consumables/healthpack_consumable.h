#pragma once

#include "game/weapons/consumables/consumable_component.h"

namespace Engine {
struct CallSender;
}

namespace Game {

// Heals the nearest friend in range, or else its user. A fallen friend gets up again.
//
// In a room it is the fallen one's device that lets him get up, by its own copy of the helper. The helper waits for
// that news, and keeps the pack if none comes: his friend has gone home meanwhile, or another one was quicker.
class HealthpackConsumable final : public ConsumableComponent {
 public:
  HealthpackConsumable() : ConsumableComponent({"healthPack", TargetClass::Player | TargetClass::Ally}) {}

  bool CanBeUsed(CharacterConsumableManagerComponent& manager) const override;
  void OnUpdate(float deltaTime) override;
  void OnDestroy() override;
  bool SpendsUnit() const override { return hasHelped_; }
  void OnPatientRisen(const Engine::CallSender& sender);  // the news from his device

 private:
  void Consume() override;
  void Heal();
  void ReviveOver();
  void GiveUp();
  void OnCharacterAnimationCompleted(const std::string&) { Finish(); }

  Engine::Ref<CharacterComponent> patient_;
  float reviveTime_ = 0;
  bool isReviving_ = false;
  bool isPatientRising_ = false;
  bool hasHelped_ = false;
};

}  // namespace Game
