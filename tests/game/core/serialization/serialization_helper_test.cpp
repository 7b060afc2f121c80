/*
 * Checks the byte order of identifiers: the first three groups are stored with their lowest byte
 * first, the remaining eight bytes in the order of the text.
 */
#include "game/core/serialization/serialization_helper.h"

#include <gtest/gtest.h>

namespace Game::SerializationHelper {
namespace {

TEST(SerializationHelper, SendsIdentifiersAsTheirBytes) {
  const std::vector<uint8_t> bytes{0x33, 0x22, 0x11, 0x00, 0x55, 0x44, 0x77, 0x66,
                                   0x88, 0x99, 0xAA, 0xBB, 0xCC, 0xDD, 0xEE, 0xFF};
  Engine::BinaryReader reader(bytes);
  const Engine::Guid guid = ReadGuid(reader);
  EXPECT_EQ(ToText(guid), "00112233-4455-6677-8899-aabbccddeeff");
  Engine::BinaryWriter writer;
  Write(writer, guid);
  EXPECT_EQ(writer.Bytes(), bytes);
  // The first read took all 16 bytes.
  EXPECT_THROW(ReadGuid(reader), Engine::EndOfBytes);
}

}  // namespace
}  // namespace Game::SerializationHelper
