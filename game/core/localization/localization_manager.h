#pragma once

#include <string>
#include <string_view>

#include "engine/base/text.h"

namespace Game {

// What the player reads is kept as a key ("UI_Btn_OK") and turned into a text when it is shown.
class LocalizationManager {
 public:
  // The text of a key in the current language; the key itself when it has none.
  static std::string Localize(std::string_view locId);

  // The same, with values in the places that the text has for them: "{0} joined the battle."
  // A text that asks for more values than there are shows as its key.
  template <class... Args>
  static std::string LocalizeWithVar(std::string_view locId, const Args&... arg) {
    const std::string text = Localize(locId);
    if (text == locId) return text;
    try {
      return Engine::Format(Localize(text), arg...);  // a text may name another key
    } catch (const Engine::FormatError&) {
      return std::string(locId);
    }
  }

  // As the current language writes numbers: whole ones without decimals, others with two.
  static std::string LocalizeNumber(int number);
  static std::string LocalizeNumber(float number);
  static std::string LocalizeShortNumber(float number);  // with no more decimals than it needs, at most two

  // Settles the language at the start: what the game is written in stays, any other becomes the first one there is.
  static void SetLanguageFromEnvironnement();
};

}  // namespace Game
