/*
 * Joins the steps between a shared pointer and its bytes: on the way out a graph, its records and
 * then bytes, on the way back records and then objects. Identifiers skip all this and go as bare
 * bytes.
 */
#include "game/core/serialization/serialization_helper.h"

#include <algorithm>

#include "game/core/serialization/object_decoder.h"
#include "game/core/serialization/object_encoder.h"

namespace Game::SerializationHelper {

std::vector<uint8_t> Detail::SerializeTarget(const Engine::Type& type, const void* pointer) {
  // The cast isn't checked: type must describe a pointer, as the templates in the header ensure.
  const ObjectGraph graph(static_cast<const Engine::PointerType&>(type), pointer);
  // Only an empty pointer gives an empty graph.
  if (graph.Objects().empty()) return {};
  return WriteObjectRecords(EncodeObjects(graph));
}

void Detail::DeserializeTarget(std::span<const uint8_t> bytes, const Engine::Type& type, void* pointer) {
  DecodeObjects(ReadObjectRecords(bytes), static_cast<const Engine::PointerType&>(type), pointer);
}

void Write(Engine::BinaryWriter& writer, const Engine::Guid& guid) {
  writer.Write(guid.Bytes);
}

Engine::Guid ReadGuid(Engine::BinaryReader& reader) {
  Engine::Guid guid;
  std::ranges::copy(reader.ReadBytes(guid.Bytes.size()), guid.Bytes.begin());
  return guid;
}

}  // namespace Game::SerializationHelper
