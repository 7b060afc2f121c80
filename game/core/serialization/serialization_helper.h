#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/binary.h"
#include "engine/base/guid.h"
#include "engine/reflect/type.h"
#include "game/core/serialization/serialization_error.h"

// How objects and identifiers go over the wire.
namespace Game::SerializationHelper {

namespace Detail {
std::vector<uint8_t> SerializeTarget(const Engine::Type& type, const void* pointer);
void DeserializeTarget(std::span<const uint8_t> bytes, const Engine::Type& type, void* pointer);
}  // namespace Detail

// An object with all that it owns, by their descriptions; no bytes for nothing. What was sent makes objects of the
// registered class and of those that its members are declared to hold, and of no others. Both throw SerializationError.
template <class Registered>
std::vector<uint8_t> Serialize(const std::shared_ptr<Registered>& customType) {
  return Detail::SerializeTarget(Engine::TypeOf<std::shared_ptr<Registered>>(), &customType);
}
template <class Registered>
std::shared_ptr<Registered> Deserialize(std::span<const uint8_t> bytes) {
  std::shared_ptr<Registered> object;
  Detail::DeserializeTarget(bytes, Engine::TypeOf<std::shared_ptr<Registered>>(), &object);
  return object;
}

// The 16 bytes of the identifier and nothing else.
void Write(Engine::BinaryWriter& writer, const Engine::Guid& guid);
Engine::Guid ReadGuid(Engine::BinaryReader& reader);

}  // namespace Game::SerializationHelper
