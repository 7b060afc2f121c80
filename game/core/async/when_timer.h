#pragma once

#include <functional>

namespace Game {

// Calls an action once, after about so many seconds of game time. Its owner calls Update in every frame.
class WhenTimer {
 public:
  // After the interval, up to `variation` seconds sooner or later. Takes the place of an action that still waits.
  void When(float interval, float variation, std::function<void()> action);
  void Update();
  void InvokeAction();  // now, if one waits

 private:
  std::function<void()> action_;
  float elapsed_ = 0;
  float duration_ = 0;
};

}  // namespace Game
