#pragma once

#include "engine/scene/component.h"

namespace Game {

// Marks the object of a scene that stands for the log.
class SLogComponent : public Engine::Component {};

}  // namespace Game
