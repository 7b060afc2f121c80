#pragma once

#include <functional>
#include <span>

#include "engine/base/vectors.h"
#include "engine/input/input.h"

namespace App {

// What a script has of the game: one pointer, the keys, and time. Each call runs the frames in which its input arrives.
class Hand {
 public:
  explicit Hand(std::function<void()> runFrame) : runFrame_(std::move(runFrame)) {}

  Hand WatchedBy(std::function<void()> look) const;  // the same, with a look after each frame

  void UseFinger(bool usesFinger);  // or the mouse
  void Press(Engine::Vector2 point);
  void MoveTo(Engine::Vector2 point);
  void Release();
  void LetGo();  // of whatever a step that failed still holds
  void Hold(Engine::Vector2 point, double seconds);
  void HoldKeys(std::span<const Engine::KeyCode> keys, double seconds);

  void RunFrame() const { runFrame_(); }
  void Pass(double seconds) const;
  void LetInputArrive() const;

 private:
  std::function<void()> runFrame_;
  bool usesFinger_ = false;
};

// How long a step may go on, in the game's time.
class Patience {
 public:
  explicit Patience(double seconds);

  bool IsOver() const;
  double Seconds() const { return seconds_; }

 private:
  double seconds_, end_;
};

}  // namespace App
