#pragma once

#include <map>
#include <vector>

#include "engine/reflect/described.h"
#include "game/data/enumerations/rarity.h"

namespace Game {

// A row of a scaling table: by how much the values of an item grow with that level, for each rarity.
struct ScalingRawData {
  int Level = 0;
  float Common = 0;
  float Uncommon = 0;
  float Rare = 0;
  float Epic = 0;
  float Legendary = 0;

  static void Describe(Engine::ClassDescription<ScalingRawData>& about);
};

// The factors of each rarity, at the index of the level.
using ScalingTable = std::map<Rarity, std::vector<float>>;

}  // namespace Game
