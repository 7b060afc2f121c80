/*
 * Gives effects to entities while they touch a trigger collider, and takes them back on exit, on
 * death or when the component is switched off. Enabling first fills the effect list and then opens
 * the collider; each contact then goes through a filter to ApplyGameplayEffects. The list
 * visitors_ keeps, for each entity inside, the applications that it got, and removal goes by that
 * record. Applying an effect can kill the entity and so re-enter this code through the death
 * event, which is why entries are looked up afresh and taken out before they are worked on.
 */
#include "game/characters/zones/zone_gameplay_effect_component.h"

#include <algorithm>

#include "engine/physics/colliders.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_container.h"

namespace Game::GameplayEffects {

void ZoneGameplayEffectComponent::CreateRangeEffect(std::shared_ptr<const GameplayEffect> effect) {
  CreateRangeEffect(GameplayEffectList{std::move(effect)});
}

void ZoneGameplayEffectComponent::CreateRangeEffect(GameplayEffectList effects) {
  GameplayEffects = std::move(effects);
  Initialize();
}

// A record that yields no effect leaves the list and Duration as they were.
void ZoneGameplayEffectComponent::CreateRangeEffect(const GameplayEffectData& record) {
  auto effect = GameplayEffect::FromData(record);
  if (!effect) return;
  GameplayEffects.push_back(std::move(effect));
  Initialize();
}

void ZoneGameplayEffectComponent::CreateRangeEffect(const std::vector<GameplayEffectData*>& records) {
  for (const GameplayEffectData* record : records) {
    if (record) CreateRangeEffect(*record);
  }
  // Needed for an empty list of records too: a zone that is enabled with effects already set gets
  // its Duration here.
  Initialize();
}

void ZoneGameplayEffectComponent::Initialize() {
  // Durations of 2, 5 and 3 give 5. The maximum of an empty range is undefined, so without effects
  // the old value stays.
  if (!GameplayEffects.empty()) Duration = std::ranges::max(GameplayEffects, {}, &GameplayEffect::Duration)->Duration;
}

void ZoneGameplayEffectComponent::OnEnabled() {
  std::vector<GameplayEffectData*> records;
  // Effects that are there already stay the only ones, so switching the zone off and on doesn't
  // add the same ones twice.
  if (GameplayEffects.empty()) {
    for (const std::string& id : EffectIDs) records.push_back(MetaData().Effects.GetGameplayEffectData(id));
  }
  CreateRangeEffect(records);
  // Comes last, so that the effects are complete before the collider reports anybody.
  SwitchCollider(true);
}

void ZoneGameplayEffectComponent::OnDisabled() {
  SwitchCollider(false);
  // Walks a copy, because each removal erases an entry from visitors_.
  for (const Visitor& visitor : std::vector(visitors_)) {
    if (visitor.entity) RemoveGameplayEffects(*visitor.entity);
  }
  visitors_.clear();
}

Engine::Collider* ZoneGameplayEffectComponent::Collider() {
  // Looked up at first use, and again as long as the reference is empty.
  if (!collider_) collider_ = Object().Get<Engine::Collider>();
  return collider_.Get();
}

void ZoneGameplayEffectComponent::SwitchCollider(bool isOn) {
  if (!Collider()) return;
  Collider()->SetTrigger(isOn);
  Collider()->SetEnabled(isOn);
}

bool ZoneGameplayEffectComponent::Affects(const EntityBaseComponent& entity) const {
  // The mask must cover the entity fully: with a mask of 011, an entity of 001 passes, but one of
  // 101 is cut to 001 and fails.
  return entity.IsMine() && (entity.TargetClass & AffectedTargetClass) == entity.TargetClass;
}

void ZoneGameplayEffectComponent::OnContactBegan(const Engine::Contact& contact) {
  auto* entity = contact.Other.Get<EntityBaseComponent>();
  if (!IsActive() || !entity || entity->IsDead() || !Affects(*entity)) return;

  // Before the effects, whose first blow may be the last.
  auto& death = entity->Health()->DeathEvent;
  // Taken off first, so that a repeated contact doesn't leave two subscriptions.
  death.Unsubscribe<&ZoneGameplayEffectComponent::HealthComponent_DeathEvent>(*this);
  death.Subscribe<&ZoneGameplayEffectComponent::HealthComponent_DeathEvent>(*this);
  ApplyGameplayEffects(*entity);
}

// Whoever got the effects loses them, also when he has changed hands since.
void ZoneGameplayEffectComponent::OnContactEnded(const Engine::Contact& contact) {
  auto* entity = contact.Other.Get<EntityBaseComponent>();
  if (!entity) return;
  if (HealthComponent* health = entity->Health()) {
    health->DeathEvent.Unsubscribe<&ZoneGameplayEffectComponent::HealthComponent_DeathEvent>(*this);
  }
  RemoveGameplayEffects(*entity);
}

// The removal also erases the entry in visitors_, by which a running ApplyGameplayEffects learns
// of the death.
void ZoneGameplayEffectComponent::HealthComponent_DeathEvent(HealthComponent& sender, const DamageReceivedEventArgs&) {
  sender.DeathEvent.Unsubscribe<&ZoneGameplayEffectComponent::HealthComponent_DeathEvent>(*this);
  if (auto* entity = sender.Object().Get<EntityBaseComponent>()) RemoveGameplayEffects(*entity);
}

void ZoneGameplayEffectComponent::ApplyGameplayEffects(EntityBaseComponent& entity) {
  std::erase_if(visitors_, [](const Visitor& visitor) { return !visitor.entity; });
  // An entity that is already inside doesn't get the effects a second time.
  if (Find(entity) != visitors_.end()) return;
  // Entered before the first effect, so that a death during the loop has an entry to erase.
  visitors_.push_back({entity, {}});

  // Runs over a copy, so that a change of the public list during an application can't upset the
  // loop.
  for (const auto& effect : GameplayEffectList(GameplayEffects)) {
    const auto application = EffectContext::Create(effect, &Object(), this);
    entity.ActiveEffects()->ApplyEffect(application);
    // Looked up again each time, since the application may have changed visitors_ and made an
    // older iterator invalid.
    const auto visitor = Find(entity);
    if (visitor == visitors_.end()) {  // that has killed it
      // This application wasn't in the entry yet, so the death handler missed it. If the second of
      // three effects kills, the handler removes the first, this line the second, and the third is
      // not applied.
      entity.ActiveEffects()->RemoveEffect(application);
      return;
    }
    visitor->applications.push_back(application);
  }
}

void ZoneGameplayEffectComponent::RemoveGameplayEffects(EntityBaseComponent& entity) {
  const auto visitor = Find(entity);
  // Usual for an exit that follows a death: the effects are gone by then.
  if (visitor == visitors_.end()) return;
  // Moved out and erased before the first removal, so that a nested call for the same entity finds
  // nothing to remove twice.
  const auto applications = std::move(visitor->applications);
  visitors_.erase(visitor);
  for (const auto& application : applications) entity.ActiveEffects()->RemoveEffect(application);
}

auto ZoneGameplayEffectComponent::Find(const EntityBaseComponent& entity) -> std::vector<Visitor>::iterator {
  return std::ranges::find_if(visitors_, [&](const Visitor& visitor) { return visitor.entity == &entity; });
}

Engine::SphereCollider* RangeGameplayEffectComponent::SphereCollider() {
  // Null when there is no collider or when it has another shape.
  return dynamic_cast<Engine::SphereCollider*>(Collider());
}

void RangeGameplayEffectComponent::Initialize() {
  ZoneGameplayEffectComponent::Initialize();
  if (GameplayEffects.empty()) return;
  if (!SphereCollider()) throw std::logic_error("A range zone needs a sphere collider.");
  // Ranges of 3 and 8 give a radius of 8. Without effects the radius stays and no sphere is
  // demanded.
  SphereCollider()->SetRadius(std::ranges::max(GameplayEffects, {}, &GameplayEffect::Range)->Range);
}

}  // namespace Game::GameplayEffects
