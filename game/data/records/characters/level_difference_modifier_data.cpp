/*
 * Pairs the level difference and the resist chance of a row with their names for the reflection.
 * Both are fractional numbers that start at 0.
 */
#include "game/data/records/characters/level_difference_modifier_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<LevelDifferenceModifierData> levelDifferenceModifierDataClass(
    "Game.LevelDifferenceModifierData");

void LevelDifferenceModifierData::Describe(Engine::ClassDescription<LevelDifferenceModifierData>& about) {
  about.Base<OverridableData>()
      .Field<&LevelDifferenceModifierData::levelDifference_>("LevelDifference")
      .Field<&LevelDifferenceModifierData::resistChance_>("ResistChance");
}

}  // namespace Game
