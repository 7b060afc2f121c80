#include "engine/base/binary.h"

namespace Engine {

// A length takes as many bytes as it needs: seven bits each, and the highest bit says that another one follows.
void BinaryWriter::Write(std::string_view text) {
  size_t length = text.size();
  for (; length >= 0x80; length >>= 7) Write(static_cast<uint8_t>(length | 0x80));
  Write(static_cast<uint8_t>(length));
  Write(std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

std::string BinaryReader::ReadText() {
  uint64_t length = 0;
  uint8_t byte = 0x80;
  for (int bits = 0; byte & 0x80; bits += 7) {
    if (bits > 28) throw EndOfBytes();  // longer than anything that is sent
    byte = Read<uint8_t>();
    length |= static_cast<uint64_t>(byte & 0x7F) << bits;
  }
  const std::span<const uint8_t> text = ReadBytes(length);
  return std::string(text.begin(), text.end());
}

std::span<const uint8_t> BinaryReader::ReadBytes(size_t count) {
  if (count > left_.size()) throw EndOfBytes();
  const std::span<const uint8_t> read = left_.first(count);
  left_ = left_.subspan(count);
  return read;
}

}  // namespace Engine
