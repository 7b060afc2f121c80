#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// The chance that a target resists an effect, from this difference of levels on.
class LevelDifferenceModifierData : public OverridableData {
 public:
  float LevelDifference() const { return levelDifference_; }
  float ResistChance() const { return resistChance_; }

  static void Describe(Engine::ClassDescription<LevelDifferenceModifierData>& about);

 private:
  float levelDifference_ = 0;
  float resistChance_ = 0;
};

}  // namespace Game
