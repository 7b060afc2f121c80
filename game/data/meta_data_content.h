#pragma once

#include "engine/base/handle.h"

namespace Game {

// Keeps the downloaded tables up to date. The online services bring it; without them the shipped tables serve.
class IMetaDataContent : public virtual Engine::Referable {
 public:
  // Drops tables that are damaged, sets the check off and returns at once. What it downloads is read by the next start.
  virtual void ProcessMetaData() = 0;
  // For tables that the game can't load: they are fetched again. False when there are none.
  virtual bool DropTables() = 0;
};

}  // namespace Game
