#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace Engine {

// A number that is drawn at random and never comes twice, so that things made on different devices can be told apart.
struct Guid {
  // As peers send it. The text shows the bytes of its first three groups in reverse.
  std::array<uint8_t, 16> Bytes{};

  static Guid New();

  friend bool operator==(const Guid&, const Guid&) = default;
};

std::string ToText(const Guid& guid);  // "00112233-4455-6677-8899-aabbccddeeff"

}  // namespace Engine
