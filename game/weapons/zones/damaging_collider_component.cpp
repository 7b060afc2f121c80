/*
 * Keeps a list of the healths inside a trigger and hurts them while it is switched on. Contacts
 * fill and empty the list whether or not the zone is on, so switching it on can strike those
 * already inside; later arrivals are struck as they enter. OnFrame then deals the repeated damage,
 * with a clock for each entry. Any damage can kill and so change the list through OnHealthChanged,
 * which is why loops here work on copies or check their place again.
 */
#include "game/weapons/zones/damaging_collider_component.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "engine/base/find.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/async/more_async.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/weapons/behaviours/gameplay_weapon_stats_component.h"

namespace Game {

void DamagingColliderComponent::OnStarted() {
  // A weapon that has already toggled the zone keeps its state, unless activeAtStart switches it
  // on.
  if (activeAtStart || !wasToggled_) ToggleActivation(activeAtStart);  // its weapon may have been first
}

// Its contacts end without a word, and begin anew with whoever stands in it when it comes back.
void DamagingColliderComponent::OnDisabled() {
  // If just the component was disabled, the object is still active and the list is kept.
  if (Object().IsActive()) return;
  // A copy, because Remove erases from the list.
  for (const CollidingHealth& entry : std::vector(collidingHealths_)) {
    if (entry.healthComponent) Remove(*entry.healthComponent);
  }
  // With a Duration of 0 there is no such wait, so the zone stays on and hurts again once it is
  // back.
  if (Duration > 0) isDamaging_ = false;  // the wait that would have ended it has stopped too
}

void DamagingColliderComponent::TakeNumbersOf(const GameplayWeaponStatsComponent& weapon) {
  const GameplayEffects::WeaponGameplayStats* stats = weapon.WeaponStats();
  // Without stats the zone keeps the numbers it has.
  if (!stats) return;
  targetedClasses = weapon.WeaponData()->TargetedClasses();
  Damage = stats->Damage();
  Duration = stats->DamageAreaDuration();
  DamagePerStep = stats->DamageAreaDamageStep();
  DamageStepTime = stats->DamageAreaTimeStep();
}

TargetClass DamagingColliderComponent::TargetedClasses() const {
  return std::accumulate(targetedClasses.begin(), targetedClasses.end(), TargetClass::None, std::bit_or());
}

void DamagingColliderComponent::ToggleActivation(bool toggle, float duration) {
  // A duration above 0 stays for later activations. After ToggleActivation(true, 3), a plain
  // ToggleActivation(true) lasts 3 as well.
  if (duration > 0) Duration = duration;
  wasToggled_ = true;
  isDamaging_ = toggle;
  // The old timer must go first, or it would cut a new activation short.
  StopRoutines();
  // Raised even when the zone was already off, so listeners must bear repeated calls.
  if (!toggle) return OnStopDamage.Raise();

  if (Duration > 0) (void)StartRoutine(MoreAsync::DelayFunctionCall(Duration, [this] { ToggleActivation(false); }));
  // A death takes its entry out of the list during this loop, so it walks a copy; DealFirstDamage
  // skips those who are gone by then.
  for (const CollidingHealth& entry : std::vector(collidingHealths_)) {
    if (entry.healthComponent) DealFirstDamage(*entry.healthComponent);
  }
}

void DamagingColliderComponent::OnContactBegan(const Engine::Contact& contact) {
  const auto* target = contact.Other.Get<TargetableComponent>();
  HealthComponent* health = target ? target->Health() : nullptr;
  // Find keeps one health from being listed, and subscribed to, twice.
  if (!health || !health->Alive() || !target->IsAnyOf(TargetedClasses()) || Find(health)) return;
  // Entries whose health no longer exists would otherwise take up places under maxTargets.
  std::erase_if(collidingHealths_, [](const CollidingHealth& entry) { return !entry.healthComponent; });
  // Whoever is turned away isn't remembered. When a place becomes free, he needs a new contact to
  // get in.
  if (maxTargets > 0 && std::ssize(collidingHealths_) >= maxTargets) return;

  health->HealthChangedEvent.Subscribe<&DamagingColliderComponent::OnHealthChanged>(*this);
  collidingHealths_.push_back({health});
  if (isDamaging_) DealFirstDamage(*health);
}

void DamagingColliderComponent::OnContactEnded(const Engine::Contact& contact) {
  const auto* target = contact.Other.Get<TargetableComponent>();
  if (target && target->Health()) Remove(*target->Health());
}

void DamagingColliderComponent::OnHealthChanged(HealthComponent& health, const HealthChangedEventArgs& change) {
  if (change.IsDead()) Remove(health);
}

void DamagingColliderComponent::Remove(HealthComponent& health) {
  health.HealthChangedEvent.Unsubscribe<&DamagingColliderComponent::OnHealthChanged>(*this);
  // Erasing moves the entries behind it, so pointers from Find and references into the list don't
  // outlive this call.
  std::erase_if(collidingHealths_, [&](const CollidingHealth& entry) { return entry.healthComponent == &health; });
}

DamagingColliderComponent::CollidingHealth* DamagingColliderComponent::Find(const HealthComponent* health) {
  return Engine::FirstOrNone(collidingHealths_,
                             [&](const CollidingHealth& each) { return each.healthComponent == health; });
}

bool DamagingColliderComponent::IsTargetInCollider(const ITargetable* target) const {
  return target && std::ranges::any_of(collidingHealths_, [&](const CollidingHealth& entry) {
           // Compares objects, since a target and a health are different components. It also works
           // while the zone is off, which lets a weapon ask before it strikes.
           return entry.healthComponent && &entry.healthComponent->Object() == &target->Object();
         });
}

// Backwards, because damage takes the dead out of the list.
void DamagingColliderComponent::OnFrame() {
  // isDamaging_ is asked again for each entry, because a listener may switch the zone off in the
  // middle.
  for (size_t place = collidingHealths_.size(); place-- > 0 && isDamaging_ && HasDamageOverTime();) {
    // One blow may remove several entries. If the one at place 2 leaves a single entry, place 1 is
    // skipped and place 0 comes next.
    if (place >= collidingHealths_.size()) continue;
    CollidingHealth& entry = collidingHealths_[place];
    entry.TimeElapsed += Engine::Time::Delta();
    // The surplus is dropped. With a step time of 0.5 and frames of 0.2 the damage comes at 0.6,
    // and the clock starts again from 0.
    if (entry.healthComponent && entry.TimeElapsed >= DamageStepTime) DealDamage(*entry.healthComponent, DamagePerStep);
  }
}

void DamagingColliderComponent::DealFirstDamage(HealthComponent& health) {
  if (!Find(&health)) return;
  OnFirstDamage.Raise(health);
  DealDamage(health, Damage);
}

void DamagingColliderComponent::DealDamage(HealthComponent& health, float amount) {
  // Set before the damage, which may erase the entry. The first damage resets it too, so the first
  // step comes a full DamageStepTime later.
  if (CollidingHealth* entry = Find(&health)) entry->TimeElapsed = 0;
  Game::Damage damage{.Amount = amount, .Inflictor = Object(), .Receiver = health.Object()};
  damage.DamageType.AddTag(DrovaskTags::ClassType::AoE);
  health.ApplyDamage(damage);
  OnDamage.Raise(health, damage);
}

void OnDamageSpawnerComponent::OnCreated() {
  // The source must already be on the object at this moment; one added later isn't heard.
  if (auto* source = Object().Get<IDamageInflictor>()) {
    source->OnDamage.Subscribe<&OnDamageSpawnerComponent::Reveal>(*this);
  }
}

void OnDamageSpawnerComponent::Reveal(HealthComponent&, const Damage&) {
  for (const auto& object : objectsToSpawn) {
    if (object) object->SetActive(true);
  }
}

}  // namespace Game
