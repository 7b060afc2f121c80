/*
 * Writes SHA-256 digests and random bytes as hexadecimal text, through one shared helper.
 */
#include "engine/device/digest.h"

#include <span>
#include <stdexcept>
#include <vector>

#include <openssl/rand.h>
#include <openssl/sha.h>

namespace Engine {

static std::string HexadecimalDigits(std::span<const uint8_t> bytes) {
  static constexpr std::string_view digits = "0123456789abcdef";
  std::string text;
  // The upper half of a byte comes first: 175 is 10 * 16 + 15 and gives "af".
  for (const uint8_t byte : bytes) text += {digits[byte / 16], digits[byte % 16]};
  return text;
}

std::string Sha256Text(std::string_view bytes) {
  uint8_t digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size(), digest);
  return HexadecimalDigits(digest);
}

std::string ContentHash(std::string_view bytes) {
  // 32 digits are the first 16 of the digest's 32 bytes.
  return Sha256Text(bytes).substr(0, 32);
}

std::string SecretText(size_t byteCount) {
  std::vector<uint8_t> bytes(byteCount);
  // The count must fit in an int. A failed draw throws, so the zeros in the buffer are not handed
  // out as a secret.
  if (RAND_bytes(bytes.data(), static_cast<int>(byteCount)) != 1) throw std::runtime_error("No random bytes to be had");
  return HexadecimalDigits(bytes);
}

}  // namespace Engine
