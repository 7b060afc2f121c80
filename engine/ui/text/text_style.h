#pragma once

#include "engine/ui/rectangles/rect.h"

namespace Engine {

// All that decides where the letters of a text stand.
struct TextStyle {
  float Size = 16;
  bool IsBold = false;
  bool IsItalic = false;
  bool IsCapitals = false;
  float Spacing = 0;        // added between letters
  float LineHeight = 1.3f;  // in shares of the size
  Vector2 Alignment = Anchor::left;

  // What it does when its rectangle is too small, in this order. Else it reaches beyond.
  bool Wraps = false;
  float ShrinksTo = 0;  // the smallest size that it may take; 0 for none but its own
  bool EndsInDots = false;

  bool IsRich = true;  // see RichText; off for what players write

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace Engine
