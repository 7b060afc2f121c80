#pragma once

#include <vector>

#include "game/data/values/key_value_text.h"

namespace Game {

// The behaviour graph of a quest that a live event brings along.
struct FSMQuestData {
  std::string Addressable;              // of the graph
  std::vector<KeyValueText> Variables;  // that it begins with

  static void Describe(Engine::ClassDescription<FSMQuestData>& about);
};

}  // namespace Game
