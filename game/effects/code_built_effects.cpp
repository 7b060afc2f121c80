/*
 * Builds gameplay effects in code from values that the caller has at hand. The public functions
 * choose an ID and a list of modifiers and pass them to Make: those that act once go through
 * Instant, those that last name another policy and may then set Duration and Period on the result.
 * Modifiers carry either a fixed amount (Change, Override) or a share of another stat, read from
 * the source or the target (ChangeBy). Nothing is applied here and no state is kept between calls,
 * so applying the effect is up to the caller.
 */
#include "game/effects/code_built_effects.h"

#include "game/data/records/characters/character_data.h"

namespace Game::GameplayEffects {

// Makes a new object on each call, so a caller can still set fields such as Duration on the result
// without touching an effect that was handed out before. Fields not set here keep the defaults of
// GameplayEffect.
static NewEffect Make(std::string id, GameplayEffectDurationPolicy policy, std::vector<GameStatModifier> modifiers) {
  auto effect = std::make_shared<GameplayEffect>();
  effect->ID = std::move(id);
  effect->DurationPolicy = policy;
  effect->Modifiers = std::move(modifiers);
  return effect;
}

static NewEffect Instant(std::string id, std::vector<GameStatModifier> modifiers) {
  return Make(std::move(id), GameplayEffectDurationPolicy::Instant, std::move(modifiers));
}

// The amount is fixed when the effect is built. Coefficient and backing stat keep their defaults.
static GameStatModifier Change(GameplayStat stat, ModifierOp operation, float value) {
  return {.Stat = stat, .Operation = operation, .PreCoefficientAdd = value};
}

static GameStatModifier Override(GameplayStat stat, float value) {
  return Change(stat, ModifierOp::Override, value);
}

// Stores which stat to read and on which side, not a number, so the amount needn't be known when
// the effect is built. The share is a fraction: 1 takes the whole backing stat, 0.5 half of it.
static GameStatModifier ChangeBy(GameplayStat stat, ModifierOp operation, BackingStatSource source,
                                 GameplayStat backingStat, float share = 1) {
  // Designated initializers must follow the order in which GameStatModifier declares its fields,
  // or this won't compile.
  return {.Stat = stat,
          .Operation = operation,
          .Coefficient = share,
          .BackingStat = backingStat,
          .BackingStatSource = source};
}

static GameStatModifier FullHealth() {
  return ChangeBy(GameplayStat::Health, ModifierOp::Override, BackingStatSource::Target, GameplayStat::HealthMax);
}

NewEffect ForceHealth(float newAmount) {
  return Instant("ForceHealth", {Override(GameplayStat::Health, newAmount)});
}

NewEffect ResetHealthToMax() {
  return Instant("ResetHealthToMax", {FullHealth()});
}

NewEffect ReviveEffect(float reviveHealth) {
  return Instant("ReviveEffect", {reviveHealth > 0 ? Override(GameplayStat::Health, reviveHealth) : FullHealth()});
}

NewEffect NetworkSynchronizeHealthEffect(float current, float max) {
  return Instant("NetworkSynchronizationHealthEffect",
                 {Override(GameplayStat::Health, current), Override(GameplayStat::HealthMax, max)});
}

// Writes DamageToApply, not Health. As an Override, the amount replaces what the stat holds
// instead of adding to it.
NewEffect GenericApplyDamageEffect(float damageAmount) {
  return Instant("GenericApplyDamageEffect", {Override(GameplayStat::DamageToApply, damageAmount)});
}

// Takes the amount straight from Health, without passing through DamageToApply, the stat that the
// calculations in damage_calculations.cpp work on.
NewEffect GenericDamageEffect() {
  return Instant("GenericDamageEffect", {ChangeBy(GameplayStat::Health, ModifierOp::Subtract, BackingStatSource::Source,
                                                  GameplayStat::Damage)});
}

NewEffect GenericHealEffect() {
  return Instant("GenericHealEffect",
                 {ChangeBy(GameplayStat::Health, ModifierOp::Add, BackingStatSource::Source, GameplayStat::Heal)});
}

// The percent is used as a fraction, without dividing by 100: 0.25 with a maximum of 200 sets the
// stat to 50.
NewEffect GenericScaleEffect(GameplayStat stat, GameplayStat statMax, float percent) {
  return Instant("GenericScaleEffect",
                 {ChangeBy(stat, ModifierOp::Override, BackingStatSource::Target, statMax, percent)});
}

NewEffect TempDamageOverTimeEffect(float damage, float duration, float period) {
  // Splits the total over the periods that fit in the duration: 60 damage over 10 with a period of
  // 2 gives 60 / (10 / 2) = 12 each time. Both duration and period must be above 0. The parts add
  // up to the total only if the effect acts duration / period times.
  const float share = damage / (duration / period);
  NewEffect effect = Make("TempDamageOverTimeEffect", GameplayEffectDurationPolicy::HasDuration,
                          {Change(GameplayStat::DamageToApply, ModifierOp::Add, share)});
  effect->Duration = duration;
  effect->Period = period;
  return effect;
}

// Adds 1 to Health per period of 3. Duration is left alone because the policy is Infinite.
NewEffect TempHealOverTimeEffect() {
  NewEffect effect = Make("TempHealOverTimeEffect", GameplayEffectDurationPolicy::Infinite,
                          {Change(GameplayStat::Health, ModifierOp::Add, 1)});
  effect->Period = 3;
  return effect;
}

// Raises only the maximum, by 20; there is no modifier for Health itself.
NewEffect TempIncreaseMaxHealthEffect() {
  return Make("TempIncreaseMaxHealthEffect", GameplayEffectDurationPolicy::Infinite,
              {Change(GameplayStat::HealthMax, ModifierOp::Add, 20)});
}

NewEffect TestSlowMovementEffect() {
  // The factor is the coefficient 0.5 on the backing stat One, so Multiply gets it by way of
  // ChangeBy and not as a fixed amount.
  const auto halve = [](GameplayStat stat) {
    return ChangeBy(stat, ModifierOp::Multiply, BackingStatSource::Target, GameplayStat::One, 0.5f);
  };
  // The ID differs from the function's name, and it is the ID that peers go by.
  return Make("TempSlowMovementEffect", GameplayEffectDurationPolicy::Infinite,
              {halve(GameplayStat::WalkSpeed), halve(GameplayStat::RunSpeed), halve(GameplayStat::SprintSpeed)});
}

// Sets just the maximum. Current health needs an effect of its own, such as ResetHealthToMax.
NewEffect InitBreakableStats(float health) {
  return Instant("InitBreakableStats", {Override(GameplayStat::HealthMax, health)});
}

// Reads HealthMax from the source, so the source's stats must already hold the right maximum when
// this is applied. A profile value of 0.5 with a maximum of 200 gives 100 health.
NewEffect InitializePlayerHealthFromProfileEffect(float profileHealthPercent) {
  return Instant("InitializePlayerHealthFromProfileEffect",
                 {ChangeBy(GameplayStat::Health, ModifierOp::Override, BackingStatSource::Source,
                           GameplayStat::HealthMax, profileHealthPercent)});
}

NewEffect InitCharacterHealth(const CharacterData& data) {
  return Instant("InitCharacterHealth", {Override(GameplayStat::HealthMax, static_cast<float>(data.Health()))});
}

NewEffect InitializeAggroStats(const CharacterData& data) {
  return Instant("InitializeAggroStatsEffect",
                 {Override(GameplayStat::BroadcastAggroRange, data.BroadcastAggroRange())});
}

// Copies the numbers out of the record now and keeps no reference to it, so later changes to the
// data need a new effect. Override makes a second application set the same values again instead of
// adding them up. Stats without a modifier here, such as HealthMax or DamageResistanceUndead, are
// left as they are.
NewEffect InitializeCharacterStatsEffect(const CharacterData& data) {
  return Instant("InitializeCharacterStatsEffect",
                 {Override(GameplayStat::WalkSpeed, data.WalkSpeed()),
                  Override(GameplayStat::RunSpeed, data.RunSpeed()),
                  Override(GameplayStat::SprintSpeed, data.SprintSpeed()),
                  Override(GameplayStat::DamageResistanceMin, data.DamageResistanceMin()),
                  Override(GameplayStat::DamageResistanceMax, data.DamageResistanceMax()),
                  Override(GameplayStat::DamageResistancePhysical, data.ResistPhysical()),
                  Override(GameplayStat::DamageResistanceFire, data.ResistFire()),
                  Override(GameplayStat::DamageResistanceFrost, data.ResistFrost()),
                  Override(GameplayStat::DamageResistanceBleed, data.ResistBleed()),
                  Override(GameplayStat::DamageResistanceAcid, data.ResistAcid()),
                  Override(GameplayStat::DamageResistanceTank, data.ResistTank()),
                  Override(GameplayStat::DamageResistanceSniper, data.ResistSniper()),
                  Override(GameplayStat::DamageResistanceStealth, data.ResistStealth()),
                  Override(GameplayStat::DamageResistanceKiter, data.ResistKiter()),
                  Override(GameplayStat::DamageResistanceAoE, data.ResistAoE()),
                  Override(GameplayStat::DamageResistance_WG_Melee, data.ResistMelee()),
                  Override(GameplayStat::DamageResistance_WG_SMG, data.ResistSMG()),
                  Override(GameplayStat::DamageResistance_WG_Shotgun, data.ResistShotgun()),
                  Override(GameplayStat::DamageResistance_WG_Pistol, data.ResistPistol()),
                  Override(GameplayStat::DamageResistance_WG_Heavy, data.ResistHeavy()),
                  Override(GameplayStat::DamageResistance_WG_SniperRifle, data.ResistSniperRifle()),
                  Override(GameplayStat::DamageResistance_WG_Bow, data.ResistBow()),
                  Override(GameplayStat::DamageResistance_WG_AssaultRifle, data.ResistAssaultRifle())});
}

}  // namespace Game::GameplayEffects
