#pragma once

#include "engine/base/handle.h"
#include "game/core/owned_things.h"

namespace Game {

// A HUD on the menu stack that can tell the player of a quest's start or end.
class IQuestNotices : public virtual Engine::Referable {
 public:
  virtual void ShowQuestNotification(Quest quest, bool completed) = 0;
};

}  // namespace Game
