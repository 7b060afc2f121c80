#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/reflect/value.h"

namespace Game {

// Objects on their way between devices, in the published binary format for graphs of objects: flat records that refer
// to each other by number. A value is a flag, a number, a text, a date, a reference or nothing.
struct ObjectReference {
  int32_t id = 0;  // 1 for the first record
};

struct ObjectRecord {
  std::string ClassName;                 // empty for a list
  std::vector<std::string> MemberNames;  // one for each value, none in a list
  std::vector<Engine::Value> Values;
};

std::vector<uint8_t> WriteObjectRecords(std::span<const ObjectRecord> records);
// Throws SerializationError for anything that doesn't follow the format. References may still lead nowhere.
std::vector<ObjectRecord> ReadObjectRecords(std::span<const uint8_t> bytes);

}  // namespace Game
