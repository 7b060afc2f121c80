#pragma once

#include <vector>

#include "game/core/serialization/object_graph.h"
#include "game/core/serialization/object_records.h"

namespace Game {

// Lets a shared pointer hold the object of the first record. The records may come from anybody: only objects of the
// pointer's class and of those that its members are declared to hold are made. All else throws SerializationError.
void DecodeObjects(std::vector<ObjectRecord> records, const Engine::PointerType& type, void* pointer);

}  // namespace Game
