#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {

struct LetterStyle {
  float Size = 16;
  bool IsBold = false;
  bool IsItalic = false;
  bool IsUnderlined = false;
  std::optional<Engine::Color> Color = std::nullopt;
  int Link = -1;  // the place among the text's links
};

struct StyledLetter {
  char32_t Code;
  LetterStyle Style;
};

// A text taken apart into letters. These tags are understood, and anything else is shown as it stands:
// <b> <i> <u> <color=#rrggbb> <color=orange> <size=20> <size=80%> <link="address"> <noparse>, their ends, and <br>.
struct RichText {
  static RichText Read(std::string_view text, const LetterStyle& style);
  static RichText Plain(std::string_view text, const LetterStyle& style);
  // For putting a text together. What a player wrote goes in as a literal, and is shown as it stands.
  static std::string Literal(std::string_view text);
  static std::string Colored(std::string_view text, Engine::Color color);

  std::vector<StyledLetter> Letters;
  std::vector<std::string> Links;
};

// Shows a colour that texts name as another one, which suits the game's look. Made before the game begins.
class ColorInPlace {
 public:
  ColorInPlace(Color named, Color shown);
};

}  // namespace Engine
