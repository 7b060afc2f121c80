#pragma once

#include "game/weapons/behaviours/hidden_weapon.h"
#include "game/weapons/consumables/consumable_component.h"

namespace Game {

// On the template of a shovel.
class ShovelComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> masterBone;  // goes into the hand
  Engine::Ref<Engine::GameObject> VFXBone;     // where the dirt flies
};

// Digs up what lies buried at a spot. It never tells that its work is done.
class ShovelConsumable final : public ConsumableComponent {
 public:
  ShovelConsumable() : ConsumableComponent({"shovel", TargetClass::ShovelSpot, true}) {}

  void OnDestroy() override;

 private:
  void Consume() override;
  void ShowShovel();
  void HideShovel();
  void StartVFX();
  void FinishDigging();

  HiddenWeapon weapon_;
  Engine::Ref<Engine::GameObject> shovel_;
};

}  // namespace Game
