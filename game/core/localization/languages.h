#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Game {

// The translations that ship with the game. Each language is a file in content/texts, named as the game calls it
// (EN.json), that holds a text for each key.
class Languages {
 public:
  static std::vector<std::string> Enabled();  // by name
  static std::string Current();               // at first that of the device, or the first one there is
  // "FR-CA" is FR where it has no texts of its own. False, and nothing changed, when there is no such language.
  static bool SetCurrent(std::string_view language);

  // In the current language; none when it has no such text.
  static const std::string* Find(std::string_view key);
};

}  // namespace Game
