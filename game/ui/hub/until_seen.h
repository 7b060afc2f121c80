#pragma once

#include "engine/async/task.h"

namespace Game {

// During a change of scene, what opens by itself would go with the old UI, unseen.
Engine::Task<> UntilUiCanBeSeen();

}  // namespace Game
