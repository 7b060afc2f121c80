#pragma once

#include "engine/base/handle.h"
#include "game/data/enumerations/target_class.h"

namespace Game {

// What an item asks of the thing that it hits. Everything in a level that can be aimed at answers it.
class IHitTarget : public virtual Engine::Referable {
 public:
  virtual TargetClass TargetClasses() const = 0;
  virtual bool IsDead() const = 0;
};

}  // namespace Game
