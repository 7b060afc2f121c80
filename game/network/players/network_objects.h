#pragma once

#include <string>

#include "game/profile/save/save_serializer.h"

namespace Game {

// Objects of the game as the texts that other players' games read. What doesn't fit throws Engine::JsonError.
template <class T>
std::string SerializeNetworkObject(const T& object) {
  return Engine::PrintJson(MakeSaveSerializer()->Write(object));
}
template <class T>
T DeserializeNetworkObject(std::string_view data) {
  return MakeSaveSerializer()->Read<T>(Engine::ParseJson(data));
}

}  // namespace Game
