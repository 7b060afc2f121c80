/*
 * Applies an item's effects to its holder and its targets, and keeps the accepted applications so
 * that those same ones can be removed later. The holder's effects are replaced as a whole. Those
 * on targets are recorded per container and add up from hit to hit, unless one of them is
 * infinite.
 */
#include "game/items/granted_effects.h"

#include <algorithm>
#include <utility>

#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"

namespace Game {

using GameplayEffects::ActiveEffectsContainer;

// Whoever hears of an application may change the item, so the effects are a list of their own.
GrantedEffects::Applications GrantedEffects::ApplyAll(GameplayEffects::GameplayEffectList effects,
                                                      ActiveEffectsContainer& host, Engine::GameObject* instigator) {
  Applications accepted;
  for (const auto& effect : effects) {
    auto application = host.ApplyEffect(GameplayEffects::EffectContext::Create(effect, instigator, &item_));
    // The host can refuse an effect by answering null, and then there is nothing to take back
    // later.
    if (application) accepted.push_back(std::move(application));
  }
  return accepted;
}

void GrantedEffects::ApplyToOwner(ActiveEffectsContainer& host, Engine::GameObject* owner) {
  RemoveFromOwner();
  ownerAccepted_ = ApplyAll(ToOwner, host, owner);
}

void GrantedEffects::RemoveFromOwner() {
  // The record is emptied before the first removal, so code that reacts to a removal and comes
  // back here doesn't find the same applications again.
  for (const auto& application : std::exchange(ownerAccepted_, {})) {
    auto* owner = application->Target ? application->Target->Get<GameplayEffects::IActiveEffectsComponent>() : nullptr;
    if (owner && owner->ActiveEffects()) owner->ActiveEffects()->RemoveEffect(application);
  }
}

static bool HasInfiniteEffect(const GameplayEffects::GameplayEffectList& effects) {
  return std::ranges::any_of(effects, [](const auto& effect) {
    return effect->DurationPolicy == GameplayEffects::GameplayEffectDurationPolicy::Infinite;
  });
}

GrantedEffects::Applications GrantedEffects::ApplyToTarget(ActiveEffectsContainer& host,
                                                           Engine::GameObject* instigator) {
  // Targets that have died are dropped first, which keeps the list from growing with each new
  // enemy.
  std::erase_if(hits_, [](const Hits& hits) { return !hits.Target; });
  // One infinite effect holds back the whole list: if it stands beside a timed one, a second hit
  // applies neither and returns an empty list.
  if (HasInfiniteEffect(ToTarget) && FindHits(host) != hits_.end()) return {};
  Applications accepted = ApplyAll(ToTarget, host, instigator);
  // Searched anew because applying effects can run other code that changes hits_, which would
  // invalidate an iterator found earlier.
  auto hits = FindHits(host);
  if (hits == hits_.end()) hits = hits_.insert(hits, {host, {}});
  hits->Accepted.insert(hits->Accepted.end(), accepted.begin(), accepted.end());
  return accepted;
}

void GrantedEffects::RemoveFromTarget(ActiveEffectsContainer& host) {
  const auto hits = FindHits(host);
  if (hits == hits_.end()) return;
  const Applications applications = std::move(hits->Accepted);
  hits_.erase(hits);
  for (const auto& application : applications) host.RemoveEffect(application);
}

std::vector<GrantedEffects::Hits>::iterator GrantedEffects::FindHits(ActiveEffectsContainer& host) {
  return std::ranges::find_if(hits_, [&](const Hits& hits) { return hits.Target == &host; });
}

}  // namespace Game
