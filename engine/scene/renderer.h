#pragma once

#include "engine/scene/game_object.h"

namespace Engine {

// Something that can be seen, and the room that it takes.
class Renderer : public Component {
 public:
  Box LocalBounds;
  Box Bounds() const { return Object().Transform.ToWorld(LocalBounds); }
};

}  // namespace Engine
