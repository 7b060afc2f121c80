// What the two forms of the recycle popup are opened with.
#pragma once

#include <functional>
#include <memory>

#include "game/data/values/resource_list.h"

namespace Game {

class UsableItemInstance;

// The callback runs when the player confirms.
struct RecycleResourcesPushParam {
  std::shared_ptr<UsableItemInstance> itemToRecycle = {};
  ResourceList recycleResourcesList = {};  // what comes of it
  std::function<void()> CallBackOnSuccess = {};
};

struct DestroyResourcesPushParam {
  std::shared_ptr<UsableItemInstance> itemTodestroy = {};
  std::function<void()> CallBackOnSuccess = {};
};

}  // namespace Game
