/*
 * Answers the game's questions from the one InputState, to which fed changes are applied at the
 * start of a frame. The three setters write there at once, not through its queue. The spans look
 * straight into its vectors, so they hold only until the next frame changes those.
 */
#include "engine/input/input.h"

#include "engine/input/input_state.h"

namespace Engine {

PlatformKind Input::Platform() {
  return InputState::Current().Platform;
}

std::span<const Touch> Input::Touches() {
  return InputState::Current().Touches;
}

Vector2 Input::MousePosition() {
  return InputState::Current().MousePosition;
}
ButtonState Input::Mouse(MouseButton button) {
  return InputState::Current().MouseButtons.Of(button);
}
Vector2 Input::Wheel() {
  return InputState::Current().Wheel;
}
void Input::SetMouseSimulated(bool simulated) {
  InputState::Current().IsMouseSimulated = simulated;
}

ButtonState Input::Key(KeyCode key) {
  return InputState::Current().Keys.Of(key);
}
std::span<const Keystroke> Input::Keystrokes() {
  return InputState::Current().Keystrokes;
}
bool Input::IsTyping() {
  return InputState::Current().IsTyping;
}
void Input::SetTyping(bool typing) {
  InputState::Current().IsTyping = typing;
}

ButtonState Input::ControllerButton(int32_t number) {
  return InputState::Current().ControllerButtons.Of(number);
}

bool Input::IsGyroscopeEnabled() {
  return InputState::Current().IsGyroscopeEnabled;
}
void Input::SetGyroscopeEnabled(bool enabled) {
  InputState::Current().IsGyroscopeEnabled = enabled;
}
Vector3 Input::RotationRate() {
  // The rate last fed is kept while the gyroscope is off and shows again once it is enabled.
  return IsGyroscopeEnabled() ? InputState::Current().RotationRate : Vector3(0);
}

}  // namespace Engine
