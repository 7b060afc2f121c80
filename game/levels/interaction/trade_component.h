#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Marks a trade post.
class TradeComponent : public Engine::Component {
 public:
  std::string OtherPlayerID;
};

}  // namespace Game
