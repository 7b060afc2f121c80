#pragma once

#include <memory>

#include "game/tutorial/guide/waypoint.h"

namespace Game {

class QuestInstance;

// Keeps a player busy whose quest waits for his builders: he is led through another one until he is home again.
class Errand {
 public:
  Waypoint Beside(const QuestInstance& quest);  // the next step, of the quest itself as long as that can go on

 private:
  std::weak_ptr<QuestInstance> quest_;
};

}  // namespace Game
