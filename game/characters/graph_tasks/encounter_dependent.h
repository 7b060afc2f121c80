#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

class EncounterInstance;

// On a character: an effect that looks different in each kind of land, as the dust of its feet does.
class IEncounterDependent : public virtual Engine::Referable {
 public:
  virtual void InitializeFor(std::shared_ptr<EncounterInstance> encounter) = 0;  // which may be none
};

}  // namespace Game
