/*
 * Keeps the codecs by which objects of the game's classes become a code with bytes and back, and
 * judges whether a point is in the world. A class must be registered before it is first written or
 * read.
 */
#include "engine/online/rooms/network_value.h"

#include <map>

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<std::map<std::type_index, CustomTypes::Codec>> customCodecs;

static const CustomTypes::Codec& CodecOf(std::type_index type) {
  const auto found = customCodecs->find(type);
  if (found == customCodecs->end()) throw NetworkValueError("The class isn't registered as a custom type.");
  return found->second;
}

bool IsPlace(Vector3 point) {
  constexpr float farthest = 10'000;
  // NaN fails as well, since it compares as false with any number.
  return glm::length(point) < farthest;
}

void CustomTypes::Add(std::type_index type, Codec codec) {
  customCodecs->insert_or_assign(type, std::move(codec));
}

CustomValue CustomTypes::Write(std::type_index type, const Object& object) {
  const Codec& codec = CodecOf(type);
  return {codec.code, codec.write(object)};
}

CustomTypes::Object CustomTypes::Read(std::type_index type, const CustomValue& value) {
  const Codec& codec = CodecOf(type);
  if (value.Code != codec.code) throw NetworkValueError("A value is of another custom type.");
  return codec.read(value.Bytes);
}

}  // namespace Engine
