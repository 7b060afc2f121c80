#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

// Protects texts and bytes with a key made of a password. The scene sets the password, the salt (at least 8 bytes) and
// the initial vector (16 bytes); a call may bring its own, and what it leaves empty is taken from here.
// Waiting: for programmers.
class DataHelperComponent : public Engine::Component {
 public:
  std::string Password;
  std::string Salt;        // read when the component starts
  std::string InitVector;  // read when the component starts

  // As Base64 text.
  std::string Encrypt(std::string_view plainText, std::string_view password = {}, std::string_view salt = {},
                      std::string_view initialVector = {}) const;
  std::vector<uint8_t> EncryptToBytes(std::string_view plainText, std::string_view password = {},
                                      std::string_view salt = {}, std::string_view initialVector = {}) const;
  std::vector<uint8_t> EncryptToBytes(std::span<const uint8_t> plainTextBytes, std::string_view password = {},
                                      std::string_view salt = {}, std::string_view initialVector = {}) const;

  // These throw when the text isn't Base64, or wasn't encrypted with the same password, salt and vector.
  std::string Decrypt(std::string_view cipherText, std::string_view password = {}, std::string_view salt = {},
                      std::string_view initialVector = {}) const;
  std::string Decrypt(std::span<const uint8_t> cipherTextBytes, std::string_view password = {},
                      std::string_view salt = {}, std::string_view initialVector = {}) const;

 private:
  void OnStarted() override;

  enum class Direction { Decrypt, Encrypt };
  std::vector<uint8_t> Transform(Direction direction, std::span<const uint8_t> input, std::string_view password,
                                 std::string_view salt, std::string_view initialVector) const;

  std::string saltBytes_;
  std::string initVectorBytes_;
};

DataHelperComponent* FindDataHelper();  // the last one that started
DataHelperComponent& DataHelper();

}  // namespace Game
