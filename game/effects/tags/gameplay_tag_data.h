#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// A row of the table "GameplayTags". The ID is the tag's name.
class GameplayTagData : public OverridableData {
 public:
  static void Describe(Engine::ClassDescription<GameplayTagData>& about);
};

}  // namespace Game
