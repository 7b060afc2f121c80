#include "game/network/client/timestamp_text.h"

#include <charconv>

namespace Game {

std::string TimestampText(double milliseconds) {
  char digits[320];  // holds the largest number
  return {digits, std::to_chars(std::begin(digits), std::end(digits), milliseconds, std::chars_format::fixed).ptr};
}

}  // namespace Game
