/*
 * Writes values to bytes and reads them back in the same order, comparing the bytes themselves so
 * that the format can't drift. Reading beyond the end throws EndOfBytes.
 */
#include "engine/base/binary.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

using Bytes = std::vector<uint8_t>;

TEST(Binary, WritesTheSameBytesEverywhere) {
  BinaryWriter writer;
  writer.Write(-2);
  writer.Write(1.5f);
  writer.Write(true);
  // The length in front of a text counts bytes, not characters, so this one letter has length 2.
  writer.Write("é");
  EXPECT_EQ(writer.Bytes(), (Bytes{0xFE, 0xFF, 0xFF, 0xFF, 0, 0, 0xC0, 0x3F, 1, 2, 0xC3, 0xA9}));

  BinaryReader reader(writer.Bytes());
  EXPECT_EQ(reader.Read<int32_t>(), -2);
  EXPECT_EQ(reader.Read<float>(), 1.5f);
  EXPECT_TRUE(reader.Read<bool>());
  EXPECT_EQ(reader.ReadText(), "é");
  EXPECT_THROW(reader.Read<uint8_t>(), EndOfBytes);
}

TEST(Binary, LengthsGrowWithTheText) {
  for (const size_t length : {0u, 127u, 128u, 20000u}) {
    BinaryWriter writer;
    writer.Write(std::string(length, 'x'));
    // Each length byte carries seven bits: 127 fits in one, 128 needs two, and 16384 would need
    // three.
    EXPECT_EQ(writer.Bytes().size() - length, length < 128 ? 1u : length < 16384 ? 2u : 3u);
    EXPECT_EQ(BinaryReader(writer.Bytes()).ReadText().size(), length);
  }
}

TEST(Binary, RefusesTextsLongerThanTheData) {
  EXPECT_THROW(BinaryReader(Bytes{5, 'a'}).ReadText(), EndOfBytes);
  // The high bit announces another length byte, which never comes.
  EXPECT_THROW(BinaryReader(Bytes{0x80}).ReadText(), EndOfBytes);
  EXPECT_THROW(BinaryReader(Bytes{0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF}).ReadText(), EndOfBytes);
}

}  // namespace
}  // namespace Engine
