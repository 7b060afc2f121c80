#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/input/input.h"

namespace Engine {

// The keys or buttons of one device.
template <class Name>
class ButtonStates {
 public:
  ButtonState Of(Name name) const {
    const auto found = states_.find(name);
    return found == states_.end() ? ButtonState{} : found->second;
  }
  bool HasChanged() const { return hasChanged_; }

  // False when the button has had its one change of this frame.
  bool Set(Name name, bool held) {
    ButtonState& state = states_[name];
    if (state.IsHeld == held) return true;
    if (state.WasPressed || state.WasReleased) return false;
    state = {.IsHeld = held, .WasPressed = held, .WasReleased = !held};
    return hasChanged_ = true;
  }
  bool ReleaseAll() {
    bool areReleased = true;
    for (const auto& [name, state] : states_) areReleased &= Set(name, false);
    return areReleased;
  }
  void BeginFrame() {
    for (auto& [name, state] : states_) state = {.IsHeld = state.IsHeld};
    hasChanged_ = false;
  }

 private:
  std::map<Name, ButtonState> states_;
  bool hasChanged_ = false;
};

// What lies between InputFeed and Input.
class InputState {
 public:
  static InputState& Current();

  // Answers false when it would hide an earlier change of this frame: then it waits, with all behind it.
  using Change = std::function<bool(InputState&)>;
  std::deque<Change> Waiting;

  PlatformKind Platform = PlatformKind::Desktop;
  std::vector<Touch> Touches;
  Vector2 MousePosition{0, 0};
  Vector2 Wheel{0, 0};
  ButtonStates<MouseButton> MouseButtons;
  ButtonStates<KeyCode> Keys;
  ButtonStates<int32_t> ControllerButtons;
  std::vector<Keystroke> Keystrokes;
  Vector3 RotationRate{0, 0, 0};
  bool IsMouseSimulated = true;
  bool IsTyping = false;
  bool IsGyroscopeEnabled = false;

  void BeginFrame();
  bool BeginTouch(int64_t fedFinger, Vector2 position);
  bool MoveTouch(int64_t fedFinger, Vector2 position);
  bool EndTouch(int64_t fedFinger, TouchPhase how);
  bool ReleaseAll();

 private:
  Touch* FindTouch(int64_t fedFinger);
  int32_t FreeFinger() const;
  int32_t TapCountAt(Vector2 position) const;

  std::map<int64_t, int32_t> fingers_;  // those that are down, by the feeder's numbers
  std::optional<int32_t> mouseFinger_;
  std::optional<Touch> lastLifted_;
  double lastLiftedAt_ = 0;
};

}  // namespace Engine
