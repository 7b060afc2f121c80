#pragma once

#include <string>

#include "engine/base/date.h"
#include "engine/reflect/described.h"

namespace Game {

// A duration in whole seconds. Its saved form is an object with the one member "Value".
class TimerDuration {
 public:
  TimerDuration() = default;
  TimerDuration(int seconds) : Value(seconds) {}

  int Value = 0;

  operator int() const { return Value; }
  friend bool operator==(TimerDuration, TimerDuration) = default;

  static void Describe(Engine::ClassDescription<TimerDuration>& about);
};

std::string ToText(TimerDuration duration);

}  // namespace Game
