/*
 * Copies table-free hits and answers questions about a received one. The answers are not stored in
 * the event but read from its effect context, so they follow any change to the context's tags, and
 * the context must be set before one asks.
 */
#include "game/characters/health/damage.h"

#include "engine/base/text.h"
#include "game/core/log/slog.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/tags/drovask_tags.h"

namespace Game {

// An amount of 0 counts as given; only an empty optional keeps the old one.
Damage Damage::Clone(std::optional<float> amount) const {
  Damage clone = *this;
  clone.Amount = amount.value_or(Amount);
  return clone;
}

const GameplayEffects::GameplayTagCollection& DamageReceivedEventArgs::DamageType() const {
  return Context->Effect->EffectTags;
}

bool DamageReceivedEventArgs::IsCriticalHit() const {
  return Context->ContextTags.HasTag(DrovaskTags::DamageResult::Critical);
}

bool DamageReceivedEventArgs::IsGlancingHit() const {
  return Context->ContextTags.HasTag(DrovaskTags::DamageResult::Glancing);
}

bool DamageReceivedEventArgs::IsMiss() const {
  return Context->ContextTags.HasTag(DrovaskTags::DamageResult::Miss);
}

bool DamageReceivedEventArgs::IsResist() const {
  return Context->ContextTags.HasTag(DrovaskTags::DamageResult::LevelResist);
}

std::string ToText(const DamageReceivedEventArgs& hit) {
  return Engine::Format("({0}, IsMiss={1}, IsResist={2})", SLog::P(*hit.Context), hit.IsMiss(), hit.IsResist());
}

}  // namespace Game
