#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Engine {

static_assert(std::endian::native == std::endian::little, "Numbers are sent as they lie in memory.");

// Numbers and texts as bytes, the same on every device: the least significant byte of a number comes first.
class BinaryWriter {
 public:
  template <class T>
    requires std::is_arithmetic_v<T>
  void Write(T number) {
    uint8_t bytes[sizeof(T)];
    std::memcpy(bytes, &number, sizeof(T));
    Write(std::span<const uint8_t>(bytes));
  }
  void Write(std::string_view text);            // its length in bytes before it
  void Write(std::span<const uint8_t> bytes) {  // only these
    bytes_.insert(bytes_.end(), bytes.begin(), bytes.end());
  }

  const std::vector<uint8_t>& Bytes() const { return bytes_; }

 private:
  std::vector<uint8_t> bytes_;
};

// There are fewer bytes than what should stand there needs.
struct EndOfBytes : std::runtime_error {
  EndOfBytes() : std::runtime_error("The data ends in the middle.") {}
};

// Reads in the same order what a BinaryWriter wrote. The bytes may come from anybody.
class BinaryReader {
 public:
  explicit BinaryReader(std::span<const uint8_t> bytes) : left_(bytes) {}

  template <class T>
    requires std::is_arithmetic_v<T>
  T Read() {
    if constexpr (std::is_same_v<T, bool>) {
      return Read<uint8_t>() != 0;
    } else {
      T number;
      std::memcpy(&number, ReadBytes(sizeof(T)).data(), sizeof(T));
      return number;
    }
  }
  std::string ReadText();
  std::span<const uint8_t> ReadBytes(size_t count);
  size_t Left() const { return left_.size(); }

 private:
  std::span<const uint8_t> left_;
};

}  // namespace Engine
