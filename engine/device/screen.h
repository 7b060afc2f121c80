#pragma once

#include <cstdint>

#include "engine/base/vectors.h"

namespace Engine {

// The pixels that the game is shown on. Points count from the lower left corner, y upward.
class Screen {
 public:
  // What a notch or a rounded corner takes away at each edge, in pixels.
  struct Insets {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
  };
  // Without a window they stay as they stand here.
  struct Facts {
    int32_t Width = 1280;
    int32_t Height = 720;
    float DotsPerInch = 96;
    Insets Unsafe{};
  };
  // The window tells them, or a test. A size or density that is no use leaves the one before.
  static void Set(Facts facts);

  static int32_t Width();
  static int32_t Height();
  static Vector2 Size();
  static float DotsPerInch();  // never 0

  struct Area {
    Vector2 Minimum, Maximum;
  };
  static Area SafeArea();  // where nothing hides a control

  // The rest is what the game wants. The window follows it.

  // One that is kept awake never goes dark by itself, however long the player only watches.
  static bool IsKeptAwake();
  static void KeepAwake();
  static bool IsFull();
  static void SetFull(bool full);
  static int32_t TargetFrameRate();                       // frames a second at most: 60 at first
  static void SetTargetFrameRate(int32_t framesASecond);  // 0 or less is that first rate
  static bool HasVerticalSync();
  static void SetVerticalSync(bool synchronised);
};

}  // namespace Engine
