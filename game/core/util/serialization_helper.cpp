/*
 * Writes and reads an identifier as its bare bytes in stored order, without mark or length, so the
 * reader must know where one stands.
 */
#include "game/core/util/serialization_helper.h"

#include <algorithm>

namespace Game::SerializationHelper {

void Write(Engine::BinaryWriter& writer, const Engine::Guid& guid) {
  writer.Write(guid.Bytes);
}

Engine::Guid ReadGuid(Engine::BinaryReader& reader) {
  Engine::Guid guid;
  std::ranges::copy(reader.ReadBytes(guid.Bytes.size()), guid.Bytes.begin());
  return guid;
}

}  // namespace Game::SerializationHelper
