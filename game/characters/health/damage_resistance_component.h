#pragma once

#include "game/effects/stats/gameplay_stat_component.h"

namespace Game {

// The resistances that damage calculations read of their target. Health adds one to its object.
class DamageResistanceComponent : public GameplayEffects::GameplayStatComponent {
 public:
  DamageResistanceComponent();

 private:
  void PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs&) override {}
};

}  // namespace Game
