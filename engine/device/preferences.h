#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// Small settings of this device that outlast the run, each a text or an integer under a key.
// A change is in force at once, and stored with the next Save.
class Preferences {
 public:
  static bool Has(std::string_view key);
  // What was never set, or set as the other kind, reads as the second argument.
  static std::string Text(std::string_view key, std::string_view otherwise = "");
  static int32_t Integer(std::string_view key, int32_t otherwise = 0);

  static void SetText(std::string_view key, std::string_view value);
  static void SetInteger(std::string_view key, int32_t value);
  static void Delete(std::string_view key);
  // In turn with all WorkInTurn. A failure is logged: the game goes on with what it has.
  static void Save();
};

}  // namespace Engine
