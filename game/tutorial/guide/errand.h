#pragma once

#include <memory>
#include <set>
#include <string>

#include "game/tutorial/guide/waypoint.h"

namespace Game {

class QuestInstance;

// Keeps a player busy whose quest waits for his builders: he is led through another one until he is home again.
class Errand {
 public:
  Waypoint Beside(const QuestInstance& quest);  // the next step, of the quest itself as long as that can go on

 private:
  void ChooseAnew(const QuestInstance& waiting);

  std::weak_ptr<QuestInstance> quest_;
  bool isOut_ = false, hasBeenInLevel_ = false;  // since he has left his base
  std::set<std::string> inVain_{};               // those that have only led to the map and back, while the quest waits
};

}  // namespace Game
