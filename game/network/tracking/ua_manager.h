#pragma once

#include "engine/scene/component.h"

namespace Game {

// Starts the attribution service, which tells where new players come from.
class UAManager : public Engine::Component {
  void OnStarted() override;
};

}  // namespace Game
