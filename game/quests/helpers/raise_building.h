#pragma once

#include <memory>

#include "engine/async/task.h"
#include "engine/base/vectors.h"

namespace Game {

class HomebaseItemData;
class HomebaseItemInstance;

// Builds it for the player, at once, and shows it if the base is there. None, and a warning, when the profile refuses.
Engine::Task<std::shared_ptr<HomebaseItemInstance>> RaiseBuilding(const HomebaseItemData* record, Engine::Vector2 cell,
                                                                  int rotation, bool ignoreBasicValidation);

}  // namespace Game
