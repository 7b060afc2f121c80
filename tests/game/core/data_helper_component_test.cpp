/*
 * Checks the encryption helper: text comes back as it went in, the stored form stays the same, and
 * what does not fit is refused. The component takes its password, salt and vector when it starts,
 * so AddHelper sets them before it steps a frame.
 */
#include "game/core/data_helper_component.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Game {
namespace {

constexpr std::string_view password = "secret", salt = "salt and more", vector = "0123456789abcdef";

DataHelperComponent& AddHelper() {
  DataHelperComponent& helper = Engine::Scenes::Active().Add("Helper").Add<DataHelperComponent>();
  helper.Password = password;
  helper.Salt = salt;
  helper.InitVector = vector;
  Engine::FrameLoop::Step(0);
  return helper;
}

TEST(DataHelper, GivesBackWhatItEncrypted) {
  const DataHelperComponent& helper = AddHelper();
  EXPECT_EQ(FindDataHelper(), &helper);
  // Nothing, exactly 16 bytes and 1000 bytes, which is 62 blocks of 16 and a half: lengths on and
  // off the edge of a block.
  for (const std::string& text : {std::string(), std::string("sixteen letters!"), std::string(1000, 'x')}) {
    EXPECT_EQ(helper.Decrypt(helper.Encrypt(text)), text);
    EXPECT_EQ(helper.Decrypt(helper.EncryptToBytes(text)), text);
  }
}

// The encrypted text was made with another program: what was stored once must stay readable.
TEST(DataHelper, KeepsItsForm) {
  DataHelperComponent& helper = AddHelper();
  const std::string plain = "Blé & bois 30", encrypted = "f/6gOKOtwRWrua9++QAi1A==";
  EXPECT_EQ(helper.Encrypt(plain), encrypted);
  // A plus can become a space on its way through a web address, so Decrypt must read spaces as
  // pluses.
  EXPECT_EQ(helper.Decrypt(Engine::Replace(encrypted, "+", " ")), plain);

  helper.Salt = "changed after the start";
  EXPECT_EQ(helper.Encrypt(plain), encrypted);
  EXPECT_EQ(helper.Encrypt(plain, password, salt, vector), encrypted);
  EXPECT_NE(helper.Encrypt(plain, {}, "another salt"), encrypted);
}

TEST(DataHelper, RefusesWhatDoesNotFit) {
  const DataHelperComponent& helper = AddHelper();
  const std::string encrypted = helper.Encrypt("wood");
  EXPECT_THROW(helper.Encrypt("wood", {}, "short"), std::invalid_argument);
  EXPECT_THROW(helper.Encrypt("wood", {}, {}, "short"), std::invalid_argument);
  // Each breaks Base64 in its own way: a length that is no multiple of four, padding in the
  // middle, too much padding, a foreign sign, and padding alone.
  for (const std::string text : {"abc", "ab=c", "a===", "a*cd", "===="}) {
    EXPECT_THROW(helper.Decrypt(text), std::invalid_argument) << text;
  }
  // Well-formed Base64 that cannot be decrypted gives another type of error; "abcd" is only three
  // bytes, less than a block.
  EXPECT_THROW(helper.Decrypt(encrypted, "wrong"), std::runtime_error);
  EXPECT_THROW(helper.Decrypt("abcd"), std::runtime_error);
}

}  // namespace
}  // namespace Game
