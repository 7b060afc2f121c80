#pragma once

#include <string>
#include <vector>

#include "app/script/facts.h"
#include "engine/base/event.h"
#include "engine/scene/frame_loop.h"

namespace App {

// Speaks up for a player. It logs an error when he sees nothing to do for a while, at home or on the map, when he is
// led away again and again though he could make what his next hall lacks, and when something of his is struck off that
// he hasn't tried.
class Advocate : public Engine::Referable {
 public:
  Advocate();

  void Look();         // in each frame
  void NoteAttempt();  // he is about to do what he is shown
  void NotePause();    // from now until the next attempt he does something else

 private:
  void WatchForGain();
  void WatchWhatIsMade();
  void WatchForWayOn(double now);
  bool HasTried() const;

  double nextLook_ = 0, sawWhatToDo_ = Engine::Time::UnscaledNow();
  bool hasComplained_ = false;  // of what he doesn't see since then
  bool wasHome_ = false;
  std::string leftToMake_;  // when he was there
  int outingsInstead_ = 0;
  Facts lasting_;
  int attemptsSinceGain_ = 0, attemptsSincePause_ = 0;
  bool wasOut_ = false;                 // at the last attempt
  std::vector<std::string> struckOff_;  // and not told yet
};

}  // namespace App
