#pragma once

#include <string>
#include <vector>

#include "app/script/facts.h"
#include "engine/base/event.h"

namespace App {

// Speaks up for a player who takes his time. It logs an error when he sees nothing to do for a while, at home or on the
// map, and when something of his is struck off that he hasn't tried.
class Advocate : public Engine::Referable {
 public:
  Advocate();

  void Look();         // in each frame
  void NoteAttempt();  // he is about to do what he is shown
  void NotePause();    // from now until the next attempt he does something else

 private:
  void WatchForWayOn(double now);
  void WatchForGain();
  bool HasTried() const;

  double nextLook_ = 0, sawWhatToDo_ = 0;  // by the game's seconds
  bool hasComplained_ = false;             // of what he doesn't see since then
  Facts lasting_;
  int attemptsSinceGain_ = 0, attemptsSincePause_ = 0;
  std::vector<std::string> struckOff_;  // and not told yet
};

}  // namespace App
