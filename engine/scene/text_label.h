#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Engine {

// A text that can be seen.
class TextLabel : public Component {
 public:
  std::string Text;
};

}  // namespace Engine
