#include "app/script/dawdling/advocate.h"

#include "app/script/view.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/loading/scene_changer.h"
#include "game/tutorial/guide/ways.h"

namespace App {

static constexpr double secondsBetweenLooks = 0.5;

Advocate::Advocate() {
  Engine::Log::Written().Subscribe(*this, [this](Engine::LogLevel, const std::string& line) {
    if (line.starts_with("The marker's advice has led nowhere") && !HasTried()) struckOff_.push_back(line);
  });
}

void Advocate::NoteAttempt() {
  ++attemptsSinceGain_;
  ++attemptsSincePause_;
}

void Advocate::NotePause() {
  attemptsSincePause_ = 0;
}

// The first attempt after a pause has only begun.
bool Advocate::HasTried() const {
  constexpr int fewest = 4;
  return attemptsSincePause_ > 1 && attemptsSinceGain_ >= fewest;
}

void Advocate::Look() {
  const double now = Engine::Time::UnscaledNow();
  if (now < nextLook_) return;
  nextLook_ = now + secondsBetweenLooks;
  WatchForGain();
  WatchForWayOn(now);
  for (const std::string& line : std::exchange(struckOff_, {})) {
    Engine::Log::Error("He hasn't tried it: {0}", line);
  }
}

void Advocate::WatchForGain() {
  Facts present = LastingFacts();
  if (present == lasting_) return;
  lasting_ = std::move(present);
  attemptsSinceGain_ = 0;
}

static bool IsSomewhereElse() {
  return Game::SceneChanger().IsLoading() || Game::Ways::IsInLevel() || Game::Ways::IsOnTheRoad();
}

void Advocate::WatchForWayOn(double now) {
  constexpr double longest = 10;  // seconds
  if (IsSomewhereElse() || SeesWhatToDo()) {
    if (hasComplained_) Engine::Log::Error("It has taken {0:0} s until he saw what to do.", now - sawWhatToDo_);
    sawWhatToDo_ = now;
    hasComplained_ = false;
  }
  if (hasComplained_ || now < sawWhatToDo_ + longest) return;
  hasComplained_ = true;
  Engine::Log::Error("For {0:0} s he has seen nothing to do: {1}", longest, Whereabouts());
}

}  // namespace App
