#pragma once

#include "game/data/enumerations/rarity.h"
#include "game/effects/stats/game_stat_modifier_calculation.h"
#include "game/effects/tags/gameplay_tag_collection.h"

// What shapes the damage of a weapon's hit. Data names these classes.
namespace Game::GameplayEffects {

class GameplayStatCollection;

// Whether the hit lands at all: the farther the target, the less likely.
class FalloffDamageCalculation : public GameStatModifierCalculation {
 public:
  FalloffDamageCalculation();
  static float GetHitChance(float optimalRange, float range, float optimalHitChance, float hitChance, float distance);

 private:
  Magnitudes ExecuteCalculateMagnitude(EffectContext& context) override;
};

// What the target's resistance leaves of the damage. A weakness only counts in a critical hit.
class DamageResistanceCalculation : public GameStatModifierCalculation {
 public:
  DamageResistanceCalculation();
  // The greatest resistance to one of the tags, 0 when the target has none.
  static float FindMostRelevantResistanceValue(const GameplayStatCollection& target, const GameplayTagCollection& tags);
  static float GetCriticalChance(const EffectContext& context);  // of its source; 0 without

 private:
  Magnitudes ExecuteCalculateMagnitude(EffectContext& context) override;
};

// A target of a much higher level than the weapon can resist the hit as a whole.
class LevelResistCalculation : public GameStatModifierCalculation {
 public:
  LevelResistCalculation();
  static float GetRarityModifier(Rarity rarity);
  static float GetResistChance(float levelDifference);

 private:
  Magnitudes ExecuteCalculateMagnitude(EffectContext& context) override;
};

}  // namespace Game::GameplayEffects
