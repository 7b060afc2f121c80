#pragma once

#include "game/weapons/consumables/consumable_component.h"

namespace Game {

// Lays its traps at the character's trap positions, one after the other, evenly through the time of the use.
class BeartrapConsumable final : public ConsumableComponent {
 public:
  BeartrapConsumable() : ConsumableComponent({.ID = "bearTrap", .Opening = Opening::Animation}) {}

  static Engine::Vector3 CheckPosition(Engine::Vector3 position);  // onto the navigation mesh, if that is near
  void OnUpdate(float deltaTime) override;

 private:
  void Consume() override;
  void PlaceTrap();
  void OnBackpackOver();

  float numberOfTrap_ = 1;
  size_t numberOfTrapCreated_ = 0;
  float internalTimer_ = 0;
  bool canPlaceTrap_ = true;
};

}  // namespace Game
