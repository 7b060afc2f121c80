#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

class QuestInstance;

// A HUD on the menu stack that can tell the player of a quest's start or end.
class IQuestNotices : public virtual Engine::Referable {
 public:
  virtual void ShowQuestNotification(std::shared_ptr<QuestInstance> quest, bool completed) = 0;
};

}  // namespace Game
