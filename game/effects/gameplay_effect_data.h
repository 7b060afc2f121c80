/*
 * Holds the settings of one kind of effect as they stand in the table. Describe gives reflection
 * the private members under their column names, readers get them through const methods, and
 * GameplayEffect::FromData copies them into effects. Effects already made therefore don't follow a
 * later change of the row.
 */
#pragma once

#include <array>
#include <optional>

#include "game/data/records/overridable_data.h"
#include "game/effects/gameplay_effect.h"

namespace Game {

// Whom the effect of an equipped item concerns.
GAME_ENUM(EGameplayEffectApplyTo, None, Self, Owner, Target)

// A row of the table "GameplayEffects", from which any number of effects are made.
class GameplayEffectData : public OverridableData {
 public:
  const std::string& Description() const { return description_; }
  GameplayEffects::GameplayEffectDurationPolicy DurationPolicy() const { return durationPolicy_; }
  float Duration() const { return duration_; }
  float Period() const { return period_; }
  float Range() const { return range_; }
  bool ApplyPeriodicEffectOnApplication() const { return applyPeriodicEffectOnApplication_; }
  GameplayEffects::GameplayEffectStackingType StackingType() const { return stackingType_; }
  GameplayEffects::GameplayEffectStackDurationPolicy StackDurationPolicy() const { return stackDurationPolicy_; }
  // Not copied by GameplayEffect::FromData, so whoever needs it must ask the row and not the
  // effect.
  EGameplayEffectApplyTo EffectApplyTo() const { return effectApplyTo_; }
  const std::vector<GameplayEffects::GameplayTag>& EffectTags() const { return effectTags_; }
  const std::vector<GameplayEffects::GameplayTag>& GrantedTags() const { return grantedTags_; }
  const GameplayEffects::GameplayTagRequirements& ApplicationTagRequirements() const {
    return applicationRequirements_;
  }
  const GameplayEffects::GameplayTagRequirements& OngoingTagRequirements() const { return ongoingRequirements_; }

  // The cells that are filled, in their order.
  std::vector<GameplayEffects::GameStatModifier> Modifiers() const;
  // Builds a new list at each call; the calculations in it are not the caller's to delete.
  std::vector<GameplayEffects::GameStatModifierCalculation*> Calculations() const;

  static void Describe(Engine::ClassDescription<GameplayEffectData>& about);

 private:
  std::string description_;
  // Starts at the enum's zero value, while a GameplayEffect made without a row starts as Infinite.
  GameplayEffects::GameplayEffectDurationPolicy durationPolicy_{};
  float duration_ = 0;
  // Anything above zero makes the effect periodic and so permanent by GameplayEffect::IsPermanent,
  // whatever the policy: HasDuration with a period of 2 counts as permanent.
  float period_ = 0;
  float range_ = 0;
  bool applyPeriodicEffectOnApplication_ = true;
  GameplayEffects::GameplayEffectStackingType stackingType_{};
  GameplayEffects::GameplayEffectStackDurationPolicy stackDurationPolicy_{};
  // Optional, so that an empty cell differs from a modifier whose numbers are zero.
  std::optional<GameplayEffects::GameStatModifier> modifier1_, modifier2_, modifier3_, modifier4_, modifier5_;
  EGameplayEffectApplyTo effectApplyTo_{};
  // Null for an empty cell. The row doesn't own the calculations, which all effects share.
  GameplayEffects::GameStatModifierCalculation* calculation1_ = nullptr;
  GameplayEffects::GameStatModifierCalculation* calculation2_ = nullptr;
  GameplayEffects::GameStatModifierCalculation* calculation3_ = nullptr;
  GameplayEffects::GameStatModifierCalculation* calculation4_ = nullptr;
  std::vector<GameplayEffects::GameplayTag> effectTags_;
  std::vector<GameplayEffects::GameplayTag> grantedTags_;
  GameplayEffects::GameplayTagRequirements applicationRequirements_;
  GameplayEffects::GameplayTagRequirements ongoingRequirements_;
};

}  // namespace Game
