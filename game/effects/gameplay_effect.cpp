/*
 * Makes a runtime effect by copying a table row. Every call gives a new object, yet two effects
 * from the same row compare equal, as only the ID counts.
 */
#include "game/effects/gameplay_effect.h"

#include "game/core/log/pretty_print.h"
#include "game/effects/gameplay_effect_data.h"

namespace Game::GameplayEffects {

static const PrettyColor<GameplayEffect> effectColor("#edbc64");

// A field added to GameplayEffect must be copied here as well, or it silently keeps its default.
// The row's EffectApplyTo is not carried over.
std::shared_ptr<GameplayEffect> GameplayEffect::FromData(const GameplayEffectData& data) {
  auto effect = std::make_shared<GameplayEffect>();
  effect->ID = data.ID();
  effect->Description = data.Description();
  effect->DurationPolicy = data.DurationPolicy();
  effect->Duration = data.Duration();
  effect->Period = data.Period();
  effect->Range = data.Range();
  effect->ApplyPeriodicEffectOnApplication = data.ApplyPeriodicEffectOnApplication();
  effect->Modifiers = data.Modifiers();
  effect->Calculations = data.Calculations();
  effect->StackingType = data.StackingType();
  effect->StackDurationPolicy = data.StackDurationPolicy();
  effect->EffectTags.AddTags(data.EffectTags());
  effect->GrantedTags.AddTags(data.GrantedTags());
  effect->ApplicationTagRequirements = data.ApplicationTagRequirements();
  effect->OngoingTagRequirements = data.OngoingTagRequirements();
  return effect;
}

}  // namespace Game::GameplayEffects
