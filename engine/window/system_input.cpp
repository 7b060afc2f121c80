/*
 * Translates SDL events into calls of InputFeed. Take handles one event at a time and converts on
 * the way: keys become KeyCodes, and points become screen pixels counted from the lower left.
 * FollowWishes works in the other direction and brings text input and the gyroscope in line with
 * what the game asks for, so it has to be called repeatedly. Controllers are opened in answer to
 * events, the gyroscope only when it is first wanted.
 */
#include "engine/window/system_input.h"

#include <SDL2/SDL.h>

#include "engine/device/screen.h"
#include "engine/input/input_feed.h"

namespace Engine {

static KeyCode KeyCodeOf(SDL_Keycode key) {
  // Keeps the distance from the first key, so F3 is KeyCode::F1 plus 2. This needs the function
  // keys in unbroken order on both sides.
  const auto behind = [key](KeyCode first, SDL_Keycode firstKey) {
    return KeyCode(static_cast<int32_t>(first) + key - firstKey);
  };
  if (key >= SDLK_F1 && key <= SDLK_F12) return behind(KeyCode::F1, SDLK_F1);
  switch (key) {
    case SDLK_KP_ENTER:
      return KeyCode::Return;
    case SDLK_UP:
      return KeyCode::UpArrow;
    case SDLK_DOWN:
      return KeyCode::DownArrow;
    case SDLK_RIGHT:
      return KeyCode::RightArrow;
    case SDLK_LEFT:
      return KeyCode::LeftArrow;
    case SDLK_INSERT:
      return KeyCode::Insert;
    case SDLK_HOME:
      return KeyCode::Home;
    case SDLK_END:
      return KeyCode::End;
    case SDLK_PAGEUP:
      return KeyCode::PageUp;
    case SDLK_PAGEDOWN:
      return KeyCode::PageDown;
    case SDLK_RSHIFT:
      return KeyCode::RightShift;
    case SDLK_LSHIFT:
      return KeyCode::LeftShift;
    case SDLK_RCTRL:
      return KeyCode::RightControl;
    case SDLK_LCTRL:
      return KeyCode::LeftControl;
    case SDLK_RALT:
      return KeyCode::RightAlt;
    case SDLK_LALT:
      return KeyCode::LeftAlt;
    default:
      // Keys without a character have far larger codes in SDL and end as None here, as do
      // characters that KeyCode has no name for.
      return key <= SDLK_DELETE && NamesOf<KeyCode>().NameOf(key) ? KeyCode(key) : KeyCode::None;  // both are ASCII
  }
}

// Letters and digits go by where the key lies on a US keyboard, so keys that steer stay together
// in any layout: on a French one, the key labelled A gives Q. Most other keys go by the present
// layout.
static KeyCode KeyCodeAt(SDL_Scancode place) {
  if (place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z) return KeyCodeOf(SDLK_a + (place - SDL_SCANCODE_A));
  // The row runs from 1 to 9 and then 0: the first key gives (0 + 1) % 10 = 1, the last (9 + 1) %
  // 10 = 0.
  if (place >= SDL_SCANCODE_1 && place <= SDL_SCANCODE_0) return KeyCodeOf(SDLK_0 + (place - SDL_SCANCODE_1 + 1) % 10);
  return place == SDL_SCANCODE_GRAVE ? KeyCode::BackQuote : KeyCodeOf(SDL_GetKeyFromScancode(place));
}

// Reports a key twice: by its place as held or released, and by its label as typed.
static void TakeKey(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  const KeyCode place = KeyCodeAt(key.scancode);
  if (place != KeyCode::None) InputFeed::SetKey(place, event.state == SDL_PRESSED);
  // A label without a KeyCode, such as a Cyrillic letter, falls back to the place, so shortcuts
  // work in such layouts too.
  const KeyCode meaning = KeyCodeOf(key.sym) == KeyCode::None ? place : KeyCodeOf(key.sym);
  // A release types nothing. The repeats that SDL sends while a key is held do pass, and type
  // again.
  if (event.state != SDL_PRESSED || meaning == KeyCode::None) return;
  InputFeed::Type(
      {.Key = meaning, .WithShift = (key.mod & KMOD_SHIFT) != 0, .WithControl = (key.mod & KMOD_CTRL) != 0});
}

static void TakeMouseButton(const SDL_MouseButtonEvent& event) {
  const bool isHeld = event.state == SDL_PRESSED;
  if (event.button == SDL_BUTTON_LEFT) InputFeed::SetMouseButton(MouseButton::Primary, isHeld);
  if (event.button == SDL_BUTTON_RIGHT) InputFeed::SetMouseButton(MouseButton::Secondary, isHeld);
  if (event.button == SDL_BUTTON_MIDDLE) InputFeed::SetMouseButton(MouseButton::Middle, isHeld);
}

static bool IsTouchScreen(SDL_TouchID device) {
  return SDL_GetTouchDeviceType(device) == SDL_TOUCH_DEVICE_DIRECT;  // a touch pad moves the mouse
}

static void TakeFinger(const SDL_TouchFingerEvent& event) {
  if (!IsTouchScreen(event.touchId)) return;
  // SDL gives shares of the window from the upper left: (0.25, 0.25) on a screen of 1000 by 800
  // becomes (250, 600).
  const Vector2 point = Vector2(event.x, 1 - event.y) * Screen::Size();
  if (event.type == SDL_FINGERDOWN) return InputFeed::BeginTouch(event.fingerId, point);
  // Also done when the finger lifts, so that the touch ends at its last point.
  InputFeed::MoveTouch(event.fingerId, point);
  if (event.type == SDL_FINGERUP) InputFeed::EndTouch(event.fingerId);
}

// A device without them simply has no controller and no gyroscope.
SystemInput::SystemInput(SDL_Window& window) : window_(window) {
  // SDL then reports the controllers that are already connected as added, and Take opens the first
  // from there.
  SDL_InitSubSystem(SDL_INIT_JOYSTICK);
  for (int device = 0; device < SDL_GetNumTouchDevices(); ++device) {
    if (IsTouchScreen(SDL_GetTouchDevice(device))) InputFeed::SetPlatform(PlatformKind::TouchScreen);
  }
}

static void OpenGyroscope() {
  if (SDL_InitSubSystem(SDL_INIT_SENSOR) != 0) return;
  for (int sensor = 0; sensor < SDL_NumSensors(); ++sensor) {
    // A sensor that can't be opened is passed over for the next. The open one sends its events
    // without the handle being kept.
    if (SDL_SensorGetDeviceType(sensor) == SDL_SENSOR_GYRO && SDL_SensorOpen(sensor)) return;
  }
}

void SystemInput::FollowWishes() {
  // Otherwise an input method would take the keys that steer the game.
  if (Input::IsTyping() && !SDL_IsTextInputActive()) SDL_StartTextInput();
  if (!Input::IsTyping() && SDL_IsTextInputActive()) SDL_StopTextInput();
  // The exchange is reached only once the game wants a gyroscope, and lets the search happen a
  // single time, whether it finds one or not.
  if (Input::IsGyroscopeEnabled() && !std::exchange(hasLookedForGyroscope_, true)) OpenGyroscope();
}

void SystemInput::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_MOUSEMOTION:
      return InputFeed::MoveMouse(MousePoint(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      // The pointer moves first, so that the press counts where it happened and not at the last
      // reported motion.
      InputFeed::MoveMouse(MousePoint(event.button.x, event.button.y));
      return TakeMouseButton(event.button);
    case SDL_MOUSEWHEEL:
      return InputFeed::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return TakeFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return TakeKey(event.key);
    case SDL_TEXTINPUT:
      return InputFeed::Type({.Text = event.text.text});
    case SDL_JOYDEVICEADDED:
    case SDL_JOYDEVICEREMOVED:
      return OpenFirstController();
    case SDL_JOYBUTTONDOWN:
    case SDL_JOYBUTTONUP:
      return InputFeed::SetControllerButton(event.jbutton.button, event.jbutton.state == SDL_PRESSED);
    case SDL_SENSORUPDATE:
      // The kind of sensor needs no check, as only a gyroscope is opened here.
      return InputFeed::SetRotationRate({event.sensor.data[0], event.sensor.data[1], event.sensor.data[2]});
    default:
      return;
  }
}

// The system counts from the upper left, and on a dense display not in pixels.
Vector2 SystemInput::MousePoint(int x, int y) const {
  int width = 0, height = 0;
  SDL_GetWindowSize(&window_, &width, &height);
  // The top row, 0, becomes height - 1 and the lowest becomes 0. In a window of 800 by 600 on a
  // screen of 1600 by 1200, (100, 99) gives (100, 500) and then (200, 1000).
  return Vector2(x, height - 1 - y) * Screen::Size() / Vector2(width, height);
}

void SystemInput::OpenFirstController() {
  // Places in SDL's list shift when a device goes, but instance numbers stay. If the first device
  // is still the open one, a further controller changes nothing.
  if (controller_ == SDL_JoystickGetDeviceInstanceID(0)) return;
  // Asks whether there is a number, not whether it is 0, which is a valid one.
  if (controller_) SDL_JoystickClose(SDL_JoystickFromInstanceID(*controller_));
  SDL_Joystick* first = SDL_JoystickOpen(0);
  controller_ = first ? std::optional(SDL_JoystickInstanceID(first)) : std::nullopt;
}

}  // namespace Engine
