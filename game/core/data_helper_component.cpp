/*
 * Encrypts and decrypts with AES-256 in CBC mode, under a key that PBKDF2 derives from a password
 * and a salt. The public overloads convert between text, Base64 and bytes, and both directions
 * meet in Transform, which fills in the component's own values for empty arguments and does the
 * cipher work. The component makes itself findable in OnStarted, where it also copies the salt and
 * the vector; the password is read anew at each call.
 */
#include "game/core/data_helper_component.h"

#include <limits>

#include <openssl/evp.h>

#include "engine/base/game_static.h"
#include "engine/base/text.h"
#include "game/core/services.h"

namespace Game {

// Part of the data format, like the hash and the key length in MakeKey: after a change, what was
// encrypted earlier can't be decrypted any more.
static constexpr int keyRounds = 1000;
static constexpr size_t smallestSalt = 8;
// The AES block, which is also the length of the initial vector in CBC mode and the most that
// padding can add.
static constexpr size_t blockSize = 16;

static Engine::GameStatic<Engine::Ref<DataHelperComponent>> instance;

DataHelperComponent* FindDataHelper() {
  return instance->Get();
}

DataHelperComponent& DataHelper() {
  return Existing(FindDataHelper());
}

// A later start replaces the earlier instance. Changes to Salt or InitVector after this point have
// no effect on the copies that Transform uses.
void DataHelperComponent::OnStarted() {
  *instance = this;
  saltBytes_ = Salt;
  initVectorBytes_ = InitVector;
}

static std::span<const uint8_t> BytesOf(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

static std::string ToBase64(std::span<const uint8_t> bytes) {
  // Every 3 bytes, or what is left of them, become 4 characters: 16 bytes need 6 * 4 = 24, plus 1
  // for the closing zero, which the resize below cuts off.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the encoder ends its text with a zero
  const int length =
      EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
  text.resize(static_cast<size_t>(length));
  return text;
}

static std::vector<uint8_t> FromBase64(std::string_view text) {
  // Counts the equals signs at the end. For "QUI=" that is 4 - 3 = 1: the decoder fills 3 bytes,
  // and the last resize leaves the 2 real ones. Without any other character find_last_not_of gives
  // npos, and npos + 1 wraps to 0.
  const size_t padding = text.size() - (text.find_last_not_of('=') + 1);
  std::vector<uint8_t> bytes(text.size() / 4 * 3);
  // The decoder reads padding as zeros, wherever it stands.
  const bool isWellFormed = text.size() % 4 == 0 && padding <= 2 && text.find('=') >= text.size() - padding &&
                            EVP_DecodeBlock(bytes.data(), BytesOf(text).data(), static_cast<int>(text.size())) ==
                                static_cast<int>(bytes.size());
  if (!isWellFormed) throw std::invalid_argument("The text is no valid Base64.");
  bytes.resize(bytes.size() - padding);
  return bytes;
}

using Key = std::array<uint8_t, 32>;

// The same password and salt give the same key each time, which is what lets Decrypt undo Encrypt.
// The 32 bytes are the key length of AES-256.
static Key MakeKey(std::string_view password, std::string_view salt) {
  if (salt.size() < smallestSalt) throw std::invalid_argument("The salt is shorter than 8 bytes.");
  Key key;
  if (PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), BytesOf(salt).data(),
                        static_cast<int>(salt.size()), keyRounds, EVP_sha1(), static_cast<int>(key.size()),
                        key.data()) != 1) {
    throw std::runtime_error("No key could be made of the password.");
  }
  return key;
}

std::vector<uint8_t> DataHelperComponent::Transform(Direction direction, std::span<const uint8_t> input,
                                                    std::string_view password, std::string_view salt,
                                                    std::string_view initialVector) const {
  const std::string_view vector = initialVector.empty() ? initVectorBytes_ : initialVector;
  if (vector.size() != blockSize) throw std::invalid_argument("The initial vector isn't 16 bytes long.");
  // Keeps the size, even with one block added, within the int that the cipher functions count in.
  if (input.size() > std::numeric_limits<int>::max() - blockSize) throw std::length_error("The data is too long.");
  const Key key = MakeKey(password.empty() ? Password : password, salt.empty() ? saltBytes_ : salt);

  // The context is freed on every way out, the exceptions below included.
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               &EVP_CIPHER_CTX_free);
  // Encrypting adds 1 to 16 bytes of padding: 20 bytes become 32, and 16 become 32 as well, which
  // fills the buffer exactly. The resize at the end cuts it to what was written.
  std::vector<uint8_t> output(input.size() + blockSize);
  int length = 0, rest = 0;
  // The order matters: the final step writes behind the bytes that the update reported in length.
  // When decrypting, it also checks the padding and fails if that is malformed.
  const bool isDone =
      EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, key.data(), BytesOf(vector).data(),
                        direction == Direction::Encrypt) == 1 &&
      EVP_CipherUpdate(cipher.get(), output.data(), &length, input.data(), static_cast<int>(input.size())) == 1 &&
      EVP_CipherFinal_ex(cipher.get(), output.data() + length, &rest) == 1;
  if (!isDone) throw std::runtime_error("The data doesn't fit the password, the salt or the initial vector.");
  output.resize(static_cast<size_t>(length + rest));
  return output;
}

std::string DataHelperComponent::Encrypt(std::string_view plainText, std::string_view password, std::string_view salt,
                                         std::string_view initialVector) const {
  return ToBase64(EncryptToBytes(plainText, password, salt, initialVector));
}
std::vector<uint8_t> DataHelperComponent::EncryptToBytes(std::string_view plainText, std::string_view password,
                                                         std::string_view salt, std::string_view initialVector) const {
  return EncryptToBytes(BytesOf(plainText), password, salt, initialVector);
}
std::vector<uint8_t> DataHelperComponent::EncryptToBytes(std::span<const uint8_t> plainTextBytes,
                                                         std::string_view password, std::string_view salt,
                                                         std::string_view initialVector) const {
  return Transform(Direction::Encrypt, plainTextBytes, password, salt, initialVector);
}

std::string DataHelperComponent::Decrypt(std::string_view cipherText, std::string_view password, std::string_view salt,
                                         std::string_view initialVector) const {
  // A text that travelled in an address has lost its plus signs.
  const std::string restored = Engine::Replace(std::string(cipherText), " ", "+");
  // The decoded vector converts to a span and not to a string_view, so this calls the overload for
  // bytes.
  std::string plainText = Decrypt(FromBase64(restored), password, salt, initialVector);
  // Zeros at the end are dropped, so a text that ended in them comes back shorter; the overload
  // for bytes keeps them. A text of nothing but zeros becomes empty, since npos + 1 is 0.
  plainText.erase(plainText.find_last_not_of('\0') + 1);
  return plainText;
}
std::string DataHelperComponent::Decrypt(std::span<const uint8_t> cipherTextBytes, std::string_view password,
                                         std::string_view salt, std::string_view initialVector) const {
  const std::vector<uint8_t> plainText = Transform(Direction::Decrypt, cipherTextBytes, password, salt, initialVector);
  return std::string(plainText.begin(), plainText.end());
}

}  // namespace Game
