#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/vectors.h"

namespace Game {

struct InputState {
  bool State = false;  // pressed
  float Value = 0;     // 1 or 0 for a button

  bool operator==(const InputState& other) const { return Value == other.Value; }
  explicit operator bool() const { return State; }
  explicit operator float() const { return Value; }
};

// A button or an analog value. What is set takes effect at the next commit, so all readers between two commits agree
// on what was pressed and released.
class InputAction : public Engine::Referable {
 public:
  explicit InputAction(std::string name = {}) : Name(std::move(name)) {}

  std::string Name;
  Engine::Event<> Changed;  // by a commit

  void SetValue(float value);
  void SetValue(bool value) { Stage({value, value ? 1.f : 0.f}); }
  void Commit();
  void Reset();

  // A muted action reads as released. What is set meanwhile comes back with the unmuting.
  bool Mute() const { return muted_; }
  void SetMute(bool mute);

  InputState Value() const { return value_; }
  InputState LastValue() const { return lastValue_; }
  bool IsPressed() const { return value_.State; }
  bool WasPressed() const { return value_.State && !lastValue_.State; }
  bool WasReleased() const { return !value_.State && lastValue_.State; }
  bool HasChanged() const { return value_ != lastValue_; }
  explicit operator bool() const { return value_.State; }
  explicit operator float() const { return value_.Value; }

 private:
  void Stage(InputState value);

  InputState value_, lastValue_, pendingValue_, mutedValue_;
  bool pendingCommit_ = false;
  bool muted_ = false;
};

// Two opposite actions, committed before it. The one that was pressed last wins; releasing it falls back to the other.
class InputActionAxis : public Engine::Referable {
 public:
  InputActionAxis(InputAction& negative, InputAction& positive) : negative_(negative), positive_(positive) {}

  float Value = 0;

  void Commit();
  void Reset() { Value = 0; }
  explicit operator float() const { return Value; }

 private:
  Engine::Ref<InputAction> negative_, positive_;
};

// The same in two directions.
class InputActionDoubleAxis : public Engine::Referable {
 public:
  InputActionDoubleAxis(InputAction& xNegative, InputAction& xPositive, InputAction& yNegative, InputAction& yPositive)
      : xNegative_(xNegative), xPositive_(xPositive), yNegative_(yNegative), yPositive_(yPositive) {}

  Engine::Vector2 Value{0, 0};

  void Commit();
  void Reset() { Value = {0, 0}; }
  explicit operator Engine::Vector2() const { return Value; }

 private:
  Engine::Ref<InputAction> xNegative_, xPositive_, yNegative_, yPositive_;
};

}  // namespace Game
