#pragma once

#include "engine/async/task.h"

namespace Game {

// What opens by itself would go unseen with the old UI during a change of scene, and with the rewards once they are
// taken, since that leads back to the HUD.
Engine::Task<> UntilUiCanBeSeen();

}  // namespace Game
