#pragma once

#include "game/weapons/behaviours/hidden_weapon.h"
#include "game/weapons/consumables/consumable_component.h"

namespace Game {

// Is thrown at the nearest enemy. The hit is its own; the fire that it leaves is as strong as the weapon in hand.
class MolotovConsumable final : public ConsumableComponent {
 public:
  MolotovConsumable() : ConsumableComponent({"molotov", TargetClass::Enemy, true, Opening::NoAnimation}) {}

  void OnUpdate(float deltaTime) override;
  void OnDestroy() override;

 private:
  void Consume() override;
  void ThrowMolotov();
  Engine::Task<> AOETriggered();
  void Land();

  HiddenWeapon weapon_;
  Engine::Ref<Engine::GameObject> projectile_;
  float timeInHand_ = 0;
  bool stillInHand_ = true;
};

}  // namespace Game
