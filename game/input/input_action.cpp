/*
 * Stages input values, puts them in force at a commit, and derives axis values from pairs of
 * committed actions. Pressed, released and changed are read from value_ against lastValue_. Axes
 * must commit after their actions, since they go by those differences.
 */
#include "game/input/input_action.h"

#include <cmath>
#include <limits>

namespace Game {

void InputAction::SetValue(float value) {
  const bool isPressed = std::abs(value) > std::numeric_limits<float>::denorm_min();
  Stage({isPressed, isPressed ? value : 0});
}

void InputAction::Stage(InputState value) {
  pendingValue_ = value;
  pendingCommit_ = true;
}

void InputAction::Commit() {
  // Done even with nothing pending, so that a change shows for one commit only.
  lastValue_ = value_;
  if (!std::exchange(pendingCommit_, false)) return;

  if (muted_) mutedValue_ = pendingValue_;
  value_ = muted_ ? InputState{} : pendingValue_;
  pendingValue_ = {};
  if (HasChanged()) Changed.Raise();
}

void InputAction::Reset() {
  value_ = lastValue_ = pendingValue_ = {};
  pendingCommit_ = false;
}

void InputAction::SetMute(bool mute) {
  // On muting, a held value of 1 is staged, so the next commit puts it aside and the action reads
  // 0; unmuting stages it again. A value already pending takes that place instead.
  if (mute != muted_ && !pendingCommit_) Stage(mute ? value_ : mutedValue_);
  muted_ = mute;
}

static float AxisValue(const InputAction& negative, const InputAction& positive, float before) {
  const float backwards = -negative.Value().Value, forwards = positive.Value().Value;
  // When both change at once the stronger wins, and a tie goes to negative. Otherwise, holding
  // negative gives -1, pressing positive as well gives 1, and releasing positive gives -1 again.
  if (negative.HasChanged() && positive.HasChanged()) {
    return std::abs(forwards) > std::abs(backwards) ? forwards : backwards;
  }
  if (positive.HasChanged()) return positive.IsPressed() ? forwards : backwards;
  if (negative.HasChanged()) return negative.IsPressed() ? backwards : forwards;
  return before;
}

void InputActionAxis::Commit() {
  Value = AxisValue(*negative_, *positive_, Value);
}

void InputActionDoubleAxis::Commit() {
  Value = {AxisValue(*xNegative_, *xPositive_, Value.x), AxisValue(*yNegative_, *yPositive_, Value.y)};
}

}  // namespace Game
