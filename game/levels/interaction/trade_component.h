#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Marks a trade post.
// Waiting: for level designers.
class TradeComponent : public Engine::Component {
 public:
  std::string OtherPlayerID;
};

}  // namespace Game
