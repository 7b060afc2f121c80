#pragma once

#include "engine/input/input.h"

namespace Engine {

// Where input comes in: the window, scripts and tests all call these. It shows in Input from the next frame on, in the
// order of the calls.
//
//   InputFeed::MoveMouse({100, 50});
//   InputFeed::SetMouseButton(MouseButton::Primary, true);
//   FrameLoop::Step(0.02);
class InputFeed {
 public:
  static void SetPlatform(PlatformKind kind);  // at once

  // A finger is any number that the feeder tells it by.
  static void BeginTouch(int64_t finger, Vector2 position);
  static void MoveTouch(int64_t finger, Vector2 position);
  static void EndTouch(int64_t finger);

  static void MoveMouse(Vector2 position);
  static void SetMouseButton(MouseButton button, bool held);
  static void TurnWheel(Vector2 notches);

  static void SetKey(KeyCode key, bool held);
  static void Type(Keystroke stroke);

  static void SetControllerButton(int32_t number, bool held);
  static void SetRotationRate(Vector3 radiansASecond);

  // The player has turned to something else: all touches are cancelled, all keys and buttons let go.
  static void ReleaseAll();

  static bool IsWaiting();  // some of what was fed has not had its frame yet
};

}  // namespace Engine
