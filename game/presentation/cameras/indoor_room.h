#pragma once

#include "engine/render/listed.h"

namespace Game {

// A house or a cave from inside. While the player is in one, the camera and the minimap show all of it.
class IndoorRoom final : public Engine::Listed<IndoorRoom> {
 public:
  float Reach = 5.6f;  // metres from its middle to the farthest place where one can stand

  static const IndoorRoom* Around(Engine::Vector3 place);  // none for who is outside
};

}  // namespace Game
