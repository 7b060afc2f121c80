#pragma once

#include <string>

#include "engine/reflect/described.h"

namespace Game {

// A text under a name, as the backend's documents list them.
struct KeyValueText {
  std::string Key;
  std::string Value;

  static void Describe(Engine::ClassDescription<KeyValueText>& about);
};

}  // namespace Game
