#pragma once

#include "engine/base/binary.h"
#include "engine/base/guid.h"

namespace Game::SerializationHelper {

// The 16 bytes of the identifier and nothing else.
void Write(Engine::BinaryWriter& writer, const Engine::Guid& guid);
Engine::Guid ReadGuid(Engine::BinaryReader& reader);

}  // namespace Game::SerializationHelper
