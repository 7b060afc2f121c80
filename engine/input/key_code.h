#pragma once

#include "engine/base/enumeration.h"

namespace Engine {

// A key by where it lies on an American keyboard, so that W, A, S and D are neighbours on every one.
// clang-format off
GAME_ENUM(KeyCode,
          None = 0, Backspace = 8, Tab, Return = 13, Escape = 27, Space = 32, Minus = 45,
          Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Equals = 61,
          BackQuote = 96, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Delete = 127,
          UpArrow = 273, DownArrow, RightArrow, LeftArrow, Insert, Home, End, PageUp, PageDown,
          F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
          RightShift = 303, LeftShift, RightControl, LeftControl, RightAlt, LeftAlt)
// clang-format on

}  // namespace Engine
