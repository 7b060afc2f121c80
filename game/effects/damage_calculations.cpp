/*
 * Works out what a weapon's hit does to DamageToApply, in three calculations that run on one
 * EffectContext. The falloff calculation rolls for a hit and gives the source's damage or 0 to
 * add; the resistance and level calculations give factors to multiply by, where 1 changes nothing
 * and 0 cancels the hit. They share no fields: what happened is recorded as DamageResult tags in
 * the context, and the instigator is told of misses and resisted hits by events. The level
 * calculation takes back the Hit tag that the falloff calculation sets, so it has to run after it.
 */
#include "game/effects/damage_calculations.h"

#include <limits>

#include "engine/base/random.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/combatant.h"
#include "game/effects/effect_context.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/drovask_tags.h"

namespace Game::GameplayEffects {

// Describes the classes to the reflection system. StringToGameStatModifierCalculationConverter
// makes one instance of each described calculation and shares it among all cells, so a calculation
// must not keep anything about a single hit in its fields.
static const Engine::Described<FalloffDamageCalculation> falloff("Game.FalloffDamageCalculation");
static const Engine::Described<DamageResistanceCalculation> resistance("Game.DamageResistanceCalculation");
static const Engine::Described<LevelResistCalculation> levelResist("Game.LevelResistCalculation");

// One template serves the three classes above, since each derives from
// GameStatModifierCalculation.
template <std::derived_from<GameStatModifierCalculation> Calculation>
static void Describe(Engine::ClassDescription<Calculation>& about) {
  about.template Interface<GameStatModifierCalculation>();
}

static float ThrowDice() {
  return Engine::Random::Shared().Fraction(0.0f, 1.0f);
}

// Callers needn't check for null: a missing object, or one without an ICombatant, is answered for
// by a plain ICombatant with its defaults, that is level 1, a Common weapon of level 1 and radius
// 0.
static const ICombatant& AskCombatant(const Engine::Ref<Engine::GameObject>& object) {
  static const ICombatant unarmed;
  const auto* combatant = object ? object->Get<ICombatant>() : nullptr;
  return combatant ? *combatant : unarmed;
}

// Effects without an instigator are valid; then nobody is told.
static void TellInstigator(const EffectContext& context, const GameplayTag& event) {
  if (context.Instigator) GameplayEvent::Raise(*context.Instigator, context.Instigator.Get(), event);
}

FalloffDamageCalculation::FalloffDamageCalculation() {
  CaptureForModify(GameplayStat::DamageToApply, ModifierOp::Add);
  CaptureForRead(GameplayStat::DamageResistancePhysical, BackingStatSource::Target);
  for (const GameplayStat stat :
       {GameplayStat::Damage, GameplayStat::MinDamage, GameplayStat::Range, GameplayStat::OptimalRange,
        GameplayStat::HitChance, GameplayStat::OptimalHitChance}) {
    // These belong to the weapon's side, unlike the resistance above, which is the target's.
    CaptureForRead(stat, BackingStatSource::Source);
  }
}

static float DistanceToTarget(const EffectContext& context) {
  // Without both ends there is nothing to measure. A distance of 0 then counts as point-blank and
  // gets the optimal hit chance.
  if (!context.Instigator || !context.Target) return 0;
  const float distance = glm::distance(context.Instigator->Transform.Position(), context.Target->Transform.Position()) -
                         AskCombatant(context.Target).GetRadius();
  // Inside a large target the distance to its edge is negative: centres 3 apart and a radius of 5
  // give -2, which becomes 0.
  return std::clamp(distance, 0.0f, std::numeric_limits<float>::max());
}

// The chance is flat up to the optimal range, falls in a straight line to the end of the range,
// and stays at hitChance beyond it.
float FalloffDamageCalculation::GetHitChance(float optimalRange, float range, float optimalHitChance, float hitChance,
                                             float distance) {
  if (distance <= optimalRange) return optimalHitChance;
  if (distance > range) return hitChance;
  // With an optimal range of 10, a range of 30 and chances of 0.9 and 0.5, a distance of 20 gives
  // 0.9 - 0.4 * (10 / 20) = 0.7. The two returns above leave only distances beyond optimalRange
  // and up to range, so the divisor is above 0 here.
  return optimalHitChance - (optimalHitChance - hitChance) * ((distance - optimalRange) / (range - optimalRange));
}

GameStatModifierCalculation::Magnitudes FalloffDamageCalculation::ExecuteCalculateMagnitude(EffectContext& context) {
  // Stands in for missing source stats, so that the lookups below need no null checks.
  static const GameplayStatCollection none;
  const GameplayStatCollection& source = context.SourceStats ? *context.SourceStats : none;
  const float damage = source[GameplayStat::Damage];
  const float optimalRange = source[GameplayStat::OptimalRange];
  const float hitChance =
      GetHitChance(optimalRange, source[GameplayStat::Range], source[GameplayStat::OptimalHitChance],
                   source[GameplayStat::HitChance], DistanceToTarget(context));
  // An optimal range of 0 or less switches falloff off: the hit lands without a roll, whatever the
  // hit chances are.
  if (optimalRange <= 0 || ThrowDice() <= hitChance) {
    context.ContextTags.AddTag(DrovaskTags::DamageResult::Hit);  // weapons knock back only with this
    return {{GameplayStat::DamageToApply, damage}};
  }

  TellInstigator(context, DrovaskTags::Events::Player::Combat::Miss);
  context.ContextTags.AddTag(DrovaskTags::DamageResult::Miss);
  // The result is added to DamageToApply, so 0 means that a miss contributes nothing.
  return {{GameplayStat::DamageToApply, 0.0f}};
}

// Which resistance protects from what.
static const std::pair<GameplayTag, GameplayStat> resistances[] = {
    {GameplayTag("DamageType.Physical"), GameplayStat::DamageResistancePhysical},
    {GameplayTag("DamageType.Fire"), GameplayStat::DamageResistanceFire},
    {GameplayTag("DamageType.Frost"), GameplayStat::DamageResistanceFrost},
    {GameplayTag("DamageType.Bleed"), GameplayStat::DamageResistanceBleed},
    {GameplayTag("DamageType.Acid"), GameplayStat::DamageResistanceAcid},
    {GameplayTag("ClassType.Tank"), GameplayStat::DamageResistanceTank},
    {GameplayTag("ClassType.Sniper"), GameplayStat::DamageResistanceSniper},
    {GameplayTag("ClassType.Stealth"), GameplayStat::DamageResistanceStealth},
    {GameplayTag("ClassType.Kiter"), GameplayStat::DamageResistanceKiter},
    {GameplayTag("ClassType.AOE"), GameplayStat::DamageResistanceAoE},
    {GameplayTag("MonsterType.Undead"), GameplayStat::DamageResistanceUndead},
    {GameplayTag("MonsterType.Human"), GameplayStat::DamageResistanceHuman},
    {GameplayTag("MonsterType.Magical"), GameplayStat::DamageResistanceMagical},
    {GameplayTag("MonsterType.Critter"), GameplayStat::DamageResistanceCritter},
    {GameplayTag("WeaponGroup.Melee"), GameplayStat::DamageResistance_WG_Melee},
    {GameplayTag("WeaponGroup.SMG"), GameplayStat::DamageResistance_WG_SMG},
    {GameplayTag("WeaponGroup.Shotgun"), GameplayStat::DamageResistance_WG_Shotgun},
    {GameplayTag("WeaponGroup.Pistol"), GameplayStat::DamageResistance_WG_Pistol},
    {GameplayTag("WeaponGroup.Heavy"), GameplayStat::DamageResistance_WG_Heavy},
    {GameplayTag("WeaponGroup.SniperRifle"), GameplayStat::DamageResistance_WG_SniperRifle},
    {GameplayTag("WeaponGroup.Bow"), GameplayStat::DamageResistance_WG_Bow},
    {GameplayTag("WeaponGroup.AssaultRifle"), GameplayStat::DamageResistance_WG_AssaultRifle},
};

DamageResistanceCalculation::DamageResistanceCalculation() {
  CaptureForModify(GameplayStat::DamageToApply, ModifierOp::Multiply);
  // Goes through the same table as the lookup, so a new row in it is captured here without further
  // change.
  for (const auto& [tag, stat] : resistances) CaptureForRead(stat, BackingStatSource::Target);
  CaptureForRead(GameplayStat::DamageResistanceMin, BackingStatSource::Target);
  CaptureForRead(GameplayStat::DamageResistanceMax, BackingStatSource::Target);
  CaptureForRead(GameplayStat::CriticalChance, BackingStatSource::Source);
}

// Tells a stat that is absent from one that is 0: the fallback is used only when the collection
// has no entry.
static float ValueOr(const GameplayStatCollection& stats, GameplayStat stat, float otherwise) {
  const GameplayStatData* found = stats.Find(stat);
  return found ? found->Current : otherwise;
}

float DamageResistanceCalculation::FindMostRelevantResistanceValue(const GameplayStatCollection& target,
                                                                   const GameplayTagCollection& tags) {
  // Starts at the minimum, so only values from there up can be chosen. isFound keeps a weakness,
  // which is negative, apart from no resistance at all, which gives 0.
  float best = ValueOr(target, GameplayStat::DamageResistanceMin, -1);
  bool isFound = false;
  for (const GameplayTag& tag : tags) {
    for (const auto& [protectedFrom, stat] : resistances) {
      const GameplayStatData* resistance = tag.Matches(protectedFrom) ? target.Find(stat) : nullptr;
      // A stat the target lacks is skipped, not counted as 0. With -0.2 against one tag and no
      // entry for another the result is -0.2; with -0.2 and 0.3 it is 0.3.
      if (!resistance || resistance->Current < best) continue;
      best = resistance->Current;
      isFound = true;
    }
  }
  return isFound ? best : 0;
}

float DamageResistanceCalculation::GetCriticalChance(const EffectContext& context) {
  return context.SourceStats ? ValueOr(*context.SourceStats, GameplayStat::CriticalChance, 0) : 0;
}

GameStatModifierCalculation::Magnitudes DamageResistanceCalculation::ExecuteCalculateMagnitude(EffectContext& context) {
  // The target's stats are required here, unlike the source's, which may be missing.
  const GameplayStatCollection& target = *context.TargetStats;
  const float value = FindMostRelevantResistanceValue(target, context.Effect->EffectTags);
  const float min = ValueOr(target, GameplayStat::DamageResistanceMin, -1);
  const float max = ValueOr(target, GameplayStat::DamageResistanceMax, 1);
  // Written out because std::clamp is undefined when the minimum is above the maximum, and both
  // come from stats.
  const float resistance = value < min ? min : value > max ? max : value;
  // What burns on is worked out anew now and then, and has its last result on it.
  for (const GameplayTag& result : {DrovaskTags::DamageResult::Glancing, DrovaskTags::DamageResult::Critical}) {
    context.ContextTags.RemoveTag(result);
  }

  // A resistance applies without a roll. The dice are thrown only for a weakness, and without
  // source stats the critical chance is 0, so a weakness then has no effect.
  if (resistance > 0) {
    context.ContextTags.AddTag(DrovaskTags::DamageResult::Glancing);
  } else if (resistance < 0 && ThrowDice() < GetCriticalChance(context)) {
    context.ContextTags.AddTag(DrovaskTags::DamageResult::Critical);
  } else {
    // Reached with a resistance of exactly 0, or with a weakness when the hit isn't critical.
    return {{GameplayStat::DamageToApply, 1.0f}};
  }
  // One formula serves both cases: a resistance of 0.25 leaves 0.75 of the damage, a weakness of
  // -0.5 raises it to 1.5. With the default limits of -1 and 1 the factor stays between 0 and 2.
  return {{GameplayStat::DamageToApply, 1 - resistance}};
}

LevelResistCalculation::LevelResistCalculation() {
  CaptureForModify(GameplayStat::DamageToApply, ModifierOp::Multiply);
  SetSumModifierOp(StatSumModifierOp::Multiply);
}

// The constant counts as extra weapon levels. Without meta data or a row for the rarity it is 0
// and the level stands alone.
float LevelResistCalculation::GetRarityModifier(Rarity rarity) {
  const auto* metaData = FindMetaData();
  const RarityConstantData* row = FindRow(metaData ? metaData->Effects.rarityConstantData : nullptr,
                                          [&](const auto& constant) { return constant.Rarity() == rarity; });
  return row ? row->RarityConstant() : 0;
}

float LevelResistCalculation::GetResistChance(float levelDifference) {
  const auto* metaData = FindMetaData();
  // More than one threshold can lie at or below the difference, so the outcome depends on which
  // matching row FindRow returns.
  const LevelDifferenceModifierData* row =
      FindRow(metaData ? metaData->Effects.levelDifferenceModifierData : nullptr,
              [&](const auto& threshold) { return threshold.LevelDifference() <= levelDifference; });
  // No row means that the difference lies below all thresholds, or that there is no table; the
  // chance to resist is then 1.
  return row ? row->ResistChance() : 1;
}

GameStatModifierCalculation::Magnitudes LevelResistCalculation::ExecuteCalculateMagnitude(EffectContext& context) {
  const auto weapon = AskCombatant(context.Instigator).GetWeaponLevelAndRarity();
  const auto targetLevel = static_cast<float>(AskCombatant(context.Target).GetCharacterLevel());
  // Positive when the weapon is ahead: a rarity constant of 2 and weapon level 10 against a target
  // of level 15 give -3.
  const float difference = GetRarityModifier(weapon.Rarity) + static_cast<float>(weapon.Level) - targetLevel;
  const float chance = GetResistChance(difference);
  // A chance of 0 or less skips the roll. Otherwise the hit is resisted when the roll is below the
  // chance: at 0.3, a roll of 0.2 resists and 0.3 doesn't.
  if (chance <= 0 || ThrowDice() >= chance) return {{GameplayStat::DamageToApply, 1.0f}};

  TellInstigator(context, DrovaskTags::Events::Player::Combat::Resist);
  // The hit had landed by its roll; without this the context would still carry Hit, which weapons
  // need for their knockback.
  context.ContextTags.RemoveTag(DrovaskTags::DamageResult::Hit);
  context.ContextTags.AddTag(DrovaskTags::DamageResult::LevelResist);
  return {{GameplayStat::DamageToApply, 0.0f}};
}

}  // namespace Game::GameplayEffects
