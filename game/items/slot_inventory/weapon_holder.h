#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

class WeaponInstance;

// What a slot inventory asks of the character that carries it.
class IWeaponHolder : public virtual Engine::Referable {
 public:
  // Takes another primary weapon in hand.
  virtual void UpdateWeapon(std::shared_ptr<WeaponInstance> newWeapon, bool shouldInvokeEvent) = 0;
};

}  // namespace Game
