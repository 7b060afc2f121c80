#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/base/vectors.h"
#include "engine/input/key_code.h"

namespace Engine {

// What the player points with. A device that has both is what was used last.
enum class PlatformKind { Desktop, TouchScreen };

enum class MouseButton { Primary, Secondary, Middle };

// A key or button in this frame.
struct ButtonState {
  bool IsHeld = false;
  bool WasPressed = false;
  bool WasReleased = false;
};

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int32_t Finger = 0;  // stays the same while it is down: the lowest number that was free
  TouchPhase Phase = TouchPhase::Began;
  Vector2 Position{0, 0};
  Vector2 Delta{0, 0};   // since the last frame
  int32_t TapCount = 1;  // 2 for the second touch of a double tap
};

// One stroke for whoever edits a text: either letters or a key. Those of a key that is held come again and again.
struct Keystroke {
  std::string Text{};
  KeyCode Key = KeyCode::None;  // here a letter's key is the one with that letter on it: for shortcuts
  bool WithShift = false;
  bool WithControl = false;
};

// What the player does, as it stands for the whole of this frame. Points are pixels of the screen, from its lower left
// corner. Nothing is lost in a slow frame: a press and its release are always seen in different ones.
class Input {
 public:
  static PlatformKind Platform();

  // In the order in which they began. One that has ended is there for one last frame.
  static std::span<const Touch> Touches();

  static Vector2 MousePosition();
  static ButtonState Mouse(MouseButton button = MouseButton::Primary);
  static Vector2 Wheel();  // notches turned in this frame; y is above 0 away from the player
  // While it is on, as it is at first, the first finger also moves the mouse and holds its primary button.
  static void SetMouseSimulated(bool simulated);

  static ButtonState Key(KeyCode key);
  static std::span<const Keystroke> Keystrokes();
  // While a text is being edited, a device without keys shows some, and the game should not take letters for commands.
  static bool IsTyping();
  static void SetTyping(bool typing);

  static ButtonState ControllerButton(int32_t number);  // of the first game controller, from 0

  static bool IsGyroscopeEnabled();
  static void SetGyroscopeEnabled(bool enabled);
  static Vector3 RotationRate();  // radians a second about the device's axes; zero while it is off or missing
};

}  // namespace Engine
