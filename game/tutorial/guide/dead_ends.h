#pragma once

#include <map>
#include <set>
#include <string>

#include "game/tutorial/guide/step.h"

namespace Game {

// What has led the player nowhere rests for a while, whatever the reason: he is led to something else meanwhile.
class DeadEnds {
 public:
  static bool Has(const std::string& pursuit);  // a quest, an errand or a deed
  static void Add(const std::string& pursuit);
  static void Reopen(const std::string& pursuit);

  // Each time that he is shown a step. When none has brought him anything for so many seconds, all that he has tried
  // meanwhile is a dead end, and this is true once.
  bool NoteStep(const Step& step, const std::string& purpose, double patience);

 private:
  bool HasGained();
  bool IsAtIt();

  std::map<std::string, int> most_{};  // that he has had of each thing since the last gain
  std::set<std::string> tried_{};      // since then
  double secondsInVain_ = 0, lastLook_ = 0, lastMove_ = 0;
  Engine::Vector3 lastPlace_{0, 0, 0};
};

}  // namespace Game
