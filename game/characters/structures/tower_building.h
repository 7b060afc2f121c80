#pragma once

#include "engine/base/handle.h"

namespace Game {

// On the object of a building of the base, below which a tower can stand.
class ITowerBuilding : public virtual Engine::Referable {};

}  // namespace Game
