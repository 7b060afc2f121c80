/*
 * Ties the columns that style damage numbers to the members of their row.
 */
#include "game/effects/gameplay_damage_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<GameplayDamageData> gameplayDamageDataClass("Game.GameplayDamageData");

// The strings are the names used outside the code, so a member can be renamed freely, but a
// changed string no longer matches its column.
void GameplayDamageData::Describe(Engine::ClassDescription<GameplayDamageData>& about) {
  about.Base<OverridableData>()
      .Field<&GameplayDamageData::gameplayTag_>("GameplayTag")
      .Field<&GameplayDamageData::glancingColor_>("GlancingColor")
      .Field<&GameplayDamageData::glancingScale_>("GlancingScale")
      .Field<&GameplayDamageData::normalColor_>("NormalColor")
      .Field<&GameplayDamageData::normalScale_>("NormalScale")
      .Field<&GameplayDamageData::criticalColor_>("CriticalColor")
      .Field<&GameplayDamageData::criticalScale_>("CriticalScale");
}

}  // namespace Game
