#pragma once

#include "engine/scene/component.h"

namespace Game {

// Marks the object of a scene that stands for the log.
// Waiting: for testers.
class SLogComponent : public Engine::Component {};

}  // namespace Game
