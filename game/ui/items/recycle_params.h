// What the two forms of the recycle popup are opened with.
#pragma once

#include <functional>

#include "game/core/owned_things.h"
#include "game/data/values/resource_list.h"

namespace Game {

// The callback runs when the player confirms.
struct RecycleResourcesPushParam {
  Item itemToRecycle = {};
  ResourceList recycleResourcesList = {};  // what comes of it
  std::function<void()> CallBackOnSuccess = {};
};

struct DestroyResourcesPushParam {
  Item itemTodestroy = {};
  std::function<void()> CallBackOnSuccess = {};
};

}  // namespace Game
