/*
 * Maps the columns of an effect's row to its members and gathers the numbered cells into lists.
 * The row has a fixed number of cells for modifiers and calculations; the two list methods close
 * the gaps, so that GameplayEffect::FromData gets lists without empty entries.
 */
#include "game/effects/gameplay_effect_data.h"

#include "engine/reflect/description.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"

namespace Game {

static const Engine::Described<GameplayEffectData> gameplayEffectDataClass("Game.GameplayEffectData");

void GameplayEffectData::Describe(Engine::ClassDescription<GameplayEffectData>& about) {
  about.Base<OverridableData>()
      .Field<&GameplayEffectData::description_>("Description")
      .Field<&GameplayEffectData::durationPolicy_>("DurationPolicy")
      .Field<&GameplayEffectData::duration_>("Duration")
      .Field<&GameplayEffectData::period_>("Period")
      .Field<&GameplayEffectData::range_>("Range")
      .Field<&GameplayEffectData::applyPeriodicEffectOnApplication_>("ApplyPeriodicEffectOnApplication")
      .Field<&GameplayEffectData::stackingType_>("StackingType")
      .Field<&GameplayEffectData::stackDurationPolicy_>("StackDurationPolicy")
      .Field<&GameplayEffectData::modifier1_>("Modifier_1")
      .Field<&GameplayEffectData::modifier2_>("Modifier_2")
      .Field<&GameplayEffectData::modifier3_>("Modifier_3")
      .Field<&GameplayEffectData::modifier4_>("Modifier_4")
      .Field<&GameplayEffectData::modifier5_>("Modifier_5")
      .Field<&GameplayEffectData::effectApplyTo_>("EffectApplyTo")
      .Field<&GameplayEffectData::calculation1_>("Calculation_1")
      .Field<&GameplayEffectData::calculation2_>("Calculation_2")
      .Field<&GameplayEffectData::calculation3_>("Calculation_3")
      .Field<&GameplayEffectData::calculation4_>("Calculation_4")
      .Field<&GameplayEffectData::effectTags_>("EffectTags")
      .Field<&GameplayEffectData::grantedTags_>("GrantedTags")
      .Field<&GameplayEffectData::applicationRequirements_>("ApplicationTagRequirements")
      .Field<&GameplayEffectData::ongoingRequirements_>("OngoingTagRequirements");
}

std::vector<GameplayEffects::GameStatModifier> GameplayEffectData::Modifiers() const {
  std::vector<GameplayEffects::GameStatModifier> modifiers;
  // A sixth cell would need a member, a column in Describe and a place in this list. The order
  // here is the order of the modifiers, which counts where several override the same stat.
  for (const auto* cell : {&modifier1_, &modifier2_, &modifier3_, &modifier4_, &modifier5_}) {
    // The first star reaches the optional, the second its modifier, which is copied. With only
    // cells 1 and 3 filled, the result has two entries.
    if (*cell) modifiers.push_back(**cell);
  }
  return modifiers;
}

std::vector<GameplayEffects::GameStatModifierCalculation*> GameplayEffectData::Calculations() const {
  std::vector calculations{calculation1_, calculation2_, calculation3_, calculation4_};
  // Cells holding A, null, B, null become A, B. Only the pointers are copied, not the
  // calculations.
  std::erase(calculations, nullptr);
  return calculations;
}

}  // namespace Game
