#pragma once

#include "game/weapons/consumables/consumable_component.h"

namespace Game {

class AnchorComponent;

// Is tied to an anchor, which makes a climb of it. Its work is done when somebody has climbed there.
class RopeConsumable final : public ConsumableComponent {
 public:
  RopeConsumable() : ConsumableComponent({"rope", TargetClass::RopeSpot, true}) {}

  bool CanBeUsed(CharacterConsumableManagerComponent& manager) const override;

 private:
  void Consume() override;
  void OnCharacterAnimationCompleted(const std::string&);
  void Deploy();

  Engine::Ref<AnchorComponent> anchor_;
};

}  // namespace Game
