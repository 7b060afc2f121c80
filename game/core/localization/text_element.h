#pragma once

#include <string>

#include "engine/base/handle.h"

namespace Game {

// Whatever component shows a text on the screen.
class ITextElement : public virtual Engine::Referable {
 public:
  virtual void SetText(std::string text) = 0;
};

}  // namespace Game
