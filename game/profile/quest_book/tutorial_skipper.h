#pragma once

#include "engine/base/handle.h"

namespace Game {

// How testers get past the tutorial's quests. The quest manager answers, as a global component.
class ITutorialSkipper : public virtual Engine::Referable {
 public:
  virtual void SkipFTUEOnboarding() = 0;  // drops them all, and completes them in the book
};

}  // namespace Game
