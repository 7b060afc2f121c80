#pragma once

#include <vector>

#include "game/core/serialization/object_graph.h"
#include "game/core/serialization/object_records.h"

namespace Game {

// The objects in their order, then what they hold by value: lists, maps and parts of their own. A map becomes a list in
// which each key stands before its value, an enumeration its number. Throws SerializationError for what can't be sent:
// values that nobody described, and records of the static tables, which the other side has itself.
std::vector<ObjectRecord> EncodeObjects(const ObjectGraph& graph);

}  // namespace Game
