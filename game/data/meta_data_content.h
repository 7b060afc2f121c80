#pragma once

#include "engine/base/handle.h"

namespace Game {

// Keeps the downloaded tables up to date. The online services bring it; without them the shipped tables serve.
class IMetaDataContent : public virtual Engine::Referable {
 public:
  // Sets the check off and returns at once. What it downloads is read by the next start.
  virtual void ProcessMetaData() = 0;
};

}  // namespace Game
