/*
 * Turns what is fed into changes that wait in InputState::Waiting, where BeginFrame runs them in
 * the order of the calls. A change that answers true is taken off the queue; one that answers
 * false stays in front and holds up all behind it. SetPlatform and IsWaiting go to the state
 * directly.
 */
#include "engine/input/input_feed.h"

#include "engine/input/input_state.h"

namespace Engine {

static void Feed(InputState::Change change) {
  InputState::Current().Waiting.push_back(std::move(change));
}

void InputFeed::SetPlatform(PlatformKind kind) {
  // A touch or mouse button that is still waiting can overrule this when its change runs.
  InputState::Current().Platform = kind;
}

void InputFeed::BeginTouch(int64_t finger, Vector2 position) {
  Feed([=](InputState& state) { return state.BeginTouch(finger, position); });
}
void InputFeed::MoveTouch(int64_t finger, Vector2 position) {
  Feed([=](InputState& state) { return state.MoveTouch(finger, position); });
}
void InputFeed::EndTouch(int64_t finger) {
  Feed([=](InputState& state) { return state.EndTouch(finger, TouchPhase::Ended); });
}

void InputFeed::MoveMouse(Vector2 position) {
  Feed([=](InputState& state) {
    // After a press or release in this frame the move waits for the next one; otherwise several
    // moves pass in one frame and the last counts.
    if (state.MouseButtons.HasChanged()) return false;  // a click is seen where it was made
    state.MousePosition = position;
    return true;
  });
}

void InputFeed::SetMouseButton(MouseButton button, bool held) {
  Feed([=](InputState& state) {
    // True drops the click. False would block the queue, and with it the EndTouch that lets
    // Touches become empty.
    if (!state.Touches.empty()) return true;  // the fingers have the word
    state.Platform = PlatformKind::Desktop;
    return state.MouseButtons.Set(button, held);
  });
}

void InputFeed::TurnWheel(Vector2 notches) {
  Feed([=](InputState& state) {
    state.Wheel += notches;
    return true;
  });
}

void InputFeed::SetKey(KeyCode key, bool held) {
  Feed([=](InputState& state) { return state.Keys.Set(key, held); });
}

void InputFeed::Type(Keystroke stroke) {
  Feed([stroke = std::move(stroke)](InputState& state) {
    state.Keystrokes.push_back(stroke);
    return true;
  });
}

void InputFeed::SetControllerButton(int32_t number, bool held) {
  Feed([=](InputState& state) { return state.ControllerButtons.Set(number, held); });
}

void InputFeed::SetRotationRate(Vector3 radiansASecond) {
  Feed([=](InputState& state) {
    state.RotationRate = radiansASecond;
    return true;
  });
}

void InputFeed::ReleaseAll() {
  Feed(&InputState::ReleaseAll);
}

bool InputFeed::IsWaiting() {
  return !InputState::Current().Waiting.empty();
}

}  // namespace Engine
