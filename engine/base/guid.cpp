#include "engine/base/guid.h"

#include "engine/base/game_static.h"
#include "engine/base/random.h"

namespace Engine {

static GameStatic<Random> source;  // its own, so that new objects don't change what the game's dice show

Guid Guid::New() {
  Guid guid;
  for (size_t i = 0; i < guid.Bytes.size(); i += 4) {
    const uint32_t bits = source->Next();
    for (size_t j = 0; j < 4; ++j) guid.Bytes[i + j] = static_cast<uint8_t>(bits >> 8 * j);
  }
  guid.Bytes[7] = static_cast<uint8_t>((guid.Bytes[7] & 0x0F) | 0x40);  // these bits say: drawn at random
  guid.Bytes[8] = static_cast<uint8_t>((guid.Bytes[8] & 0x3F) | 0x80);
  return guid;
}

std::string ToText(const Guid& guid) {
  std::string text;
  for (const int place : {3, 2, 1, 0, -1, 5, 4, -1, 7, 6, -1, 8, 9, -1, 10, 11, 12, 13, 14, 15}) {
    if (place < 0) {
      text += '-';
      continue;
    }
    constexpr char digits[] = "0123456789abcdef";
    const uint8_t byte = guid.Bytes[static_cast<size_t>(place)];
    text += digits[byte >> 4];
    text += digits[byte & 15];
  }
  return text;
}

}  // namespace Engine
