// Whom a weapon reaches, and what its hit does to him.

#include <cmath>

#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/tags/drovask_tags.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/behaviours/directions.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

TargetClass WeaponComponent::TargetedClasses() const {
  const Game::WeaponData* record = WeaponData();
  return record ? record->TargetClass() : TargetClass::None;
}

// Except for Gather weapons this also refreshes currentTarget_, which HitTriggered relies on when
// it ignores the result. A Gather weapon keeps the target stored at its trigger.
ITargetable* WeaponComponent::GetCurrentTarget() {
  if (IsOfCategory(WeaponCategory::Gather)) return character_ ? character_->CurrentInteractTarget() : nullptr;
  currentTarget_ = Entity() ? Entity()->CurrentTarget() : nullptr;
  return currentTarget_.Get();
}

ITargetable* WeaponComponent::AttackedTarget() const {
  return currentTarget_.Get();
}

bool WeaponComponent::IsValidTarget(const ITargetable* target) const {
  return target && target->IsAnyOf(TargetedClasses());
}

// Measures to the target's edge, not its centre: with a range of 2, a target 2.4 away whose radius
// is 0.5 is at 1.9 and within reach. Without a holder or stats nobody is.
bool WeaponComponent::IsCloseEnough(const ITargetable* target) const {
  if (!target || !Entity() || !WeaponStats()) return false;
  return Stats().Range() >= glm::distance(Entity()->Position(), target->Position()) - target->GetRadius();
}

// The cone points at the holder's target; without one it points behind him.
bool WeaponComponent::IsEffective(const ITargetable* target) const {
  if (!IsCloseEnough(target)) return false;
  const float angle = Stats().EffectiveAngle();
  const EntityBaseComponent& holder = *Entity();
  const ITargetable* aimedAt = holder.CurrentTarget();
  // An angle of 0 or less means that there is no cone and range alone decides. The holder's own
  // target needs no angle test, since the cone is centred on him.
  if (angle <= 0 || target == aimedAt) return true;

  const Engine::Vector3 middle =
      aimedAt ? aimedAt->Position() - holder.Position() : -holder.Object().Transform.Forward();
  const Engine::Vector3 toTarget = target->Position() - holder.Position();
  // EffectiveAngle is the full width in degrees, so half of it lies on each side. At 90 the limit
  // is cos 45 = 0.707: a target 40 degrees off gives 0.766 and is reached, one 50 degrees off
  // gives 0.643 and isn't.
  return glm::dot(DirectionOf(OnGround(middle)), DirectionOf(OnGround(toTarget))) >= std::cos(glm::radians(angle / 2));
}

// IsValidTarget comes first because it also stops a null, which the last test would dereference.
// Without needToConsidereRange neither distance nor cone matters.
bool WeaponComponent::CanAttackTarget(const ITargetable* target) const {
  return IsValidTarget(target) && (!needToConsidereRange || IsEffective(target)) && !target->IsDead();
}

void WeaponComponent::RaiseHitTriggered() {
  OnHitTriggered.Raise({currentTarget_, this});
}

void WeaponComponent::HitTriggered() {
  // Raised before the target is looked up again, so listeners hear of the stored one, while the
  // damage goes to whoever is the target at the moment of the blow.
  RaiseHitTriggered();
  GetCurrentTarget();
  ITargetable* target = currentTarget_.Get();
  if (target && (!needToConsidereRange || CanAttackTarget(target))) DealDamage(*target);
}

// A swung weapon with a cone strikes everyone of its classes inside it; one without a cone or
// registry, or one that isn't swung, strikes just the given target. Each victim gets a routine of
// his own, so that one shot's flight time or failed check doesn't hold up the others.
void WeaponComponent::DealDamage(ITargetable& target) {
  if (!IsActive()) return;
  // Kept as a Ref because the damage below may remove the target before the recoil asks for it.
  const Engine::Ref<ITargetable> aimedAt = target;
  const bool isSwung = Record().AnimTypeID() >= 1;
  TargetableManagerComponent* registry = FindTargetables();
  if (isSwung && Stats().EffectiveAngle() > 0 && registry) {
    // A death may turn the holder to his next target: the cone is the one that he had when he struck.
    std::vector<Engine::Ref<ITargetable>> reached;
    for (ITargetable* candidate : registry->GetTargetsOfClasses(TargetedClasses())) {
      if (IsEffective(candidate)) reached.emplace_back(candidate);
    }
    for (const auto& victim : reached) (void)StartRoutine(ApplyDamage(victim));
  } else {
    (void)StartRoutine(ApplyDamage(aimedAt));
  }
  if (isSwung) RecoilCharacter(aimedAt.Get());
}

// Takes the Ref by value, since the routine may wait and outlast the caller's variables.
Engine::Routine WeaponComponent::ApplyDamage(Engine::Ref<ITargetable> target) {
  if (!target || target->IsDead()) co_return;
  const auto* magazineStats = AmmoWeapon() ? AmmoWeapon()->AmmoWeaponStats() : nullptr;
  if (magazineStats && magazineStats->BulletSpeed() > 0) {
    const float distance = glm::length(OnGround(target->Position() - Entity()->Position()));
    // The hit lands after the flight: 30 units at a speed of 60 take half a second. The target may
    // have died or gone meanwhile, hence the second check, and sight is tested at the landing and
    // not at the shot.
    co_await Engine::Seconds(distance / magazineStats->BulletSpeed());
    if (!target || target->IsDead()) co_return;
  }
  if (!Entity() || !Entity()->CanSee(target.Get(), /*any=*/true, EntityBaseComponent::sightRange)) co_return;
  for (const auto& victim : ReachedAround(*target)) {
    // Checked for each one again, because striking an earlier victim may have killed or removed
    // this one.
    if (victim && !victim->IsDead()) Strike(*victim);
  }
}

// It bursts where it lands, on whoever is there by then.
std::vector<Engine::Ref<ITargetable>> WeaponComponent::ReachedAround(ITargetable& struck) const {
  const TargetableManagerComponent* registry = FindTargetables();
  const bool isExplosive = std::ranges::any_of(WeaponInstance()->EquipEffectsToTarget(), [](const auto& effect) {
    return effect->EffectTags.HasTag(DrovaskTags::ClassType::AoE);
  });
  // The struck target goes in first and is skipped in the loop, so he is hit once, whether the
  // registry lists him or not.
  std::vector<Engine::Ref<ITargetable>> reached = {struck};
  if (!isExplosive || !registry) return reached;
  for (ITargetable* other : registry->GetTargetsOfClasses(TargetedClasses())) {
    // Again to the edge: with an AoeRange of 3, somebody 3.4 away with a radius of 0.5 is at 2.9
    // and caught in it.
    const float distance = glm::distance(other->Position(), struck.Position()) - other->GetRadius();
    if (other != &struck && distance <= Stats().AoeRange()) reached.emplace_back(other);
  }
  return reached;
}

// Without a Hit among the applications there is neither an event nor a push. The Ref is tested
// after the effects and once more after the event, since either may remove the target.
void WeaponComponent::Strike(ITargetable& target) {
  const Engine::Ref<ITargetable> struck = target;
  if (!ApplyEffects(target) || !struck) return;
  OnTargetStruck.Raise({struck, this});
  auto* victim = struck ? struck->Object().Get<CharacterComponent>() : nullptr;
  if (victim && !victim->isTrapped) KnockBackReaction(*victim, DamageAmountWithDistance(*struck));
}

// True if at least one application was tagged as a Hit. The item's target is set before the
// effects are applied, and is overwritten with each further victim of the same blow.
bool WeaponComponent::ApplyEffects(ITargetable& target) {
  auto* host = target.Object().Get<GameplayEffects::IActiveEffectsComponent>();
  if (!host || !host->ActiveEffects()) return false;
  const WeaponItem item = WeaponInstance();
  item->target = target;
  const auto applications = item->ApplyGameplayEffectToTarget(*host->ActiveEffects(), &Entity()->Object());
  return std::ranges::any_of(applications, [](const auto& application) {
    return application->ContextTags.HasTag(DrovaskTags::DamageResult::Hit);
  });
}

// Full damage up to OptimalRange, then a straight fall to MinDamage at Range, and 0 beyond. With
// Range 20, OptimalRange 15, Damage 50 and MinDamage 10, an edge 18 away leaves 2 of the 5 units
// of falloff: 2 * 40 / 5 + 10 = 26. If both ranges are equal, falloff is 0, but one of the two
// returns before the division is then taken.
float WeaponComponent::DamageAmountWithDistance(const ITargetable& target) const {
  const GameplayEffects::WeaponGameplayStats& stats = Stats();
  if (stats.OptimalRange() <= 0) return stats.Damage();
  const float remaining = stats.Range() - (glm::distance(Entity()->Position(), target.Position()) - target.GetRadius());
  const float falloff = stats.Range() - stats.OptimalRange();
  if (remaining >= falloff) return stats.Damage();
  if (remaining < 0) return 0;
  return remaining * (stats.Damage() - stats.MinDamage()) / falloff + stats.MinDamage();
}

// Scales the push by the share of the damage made, then by the resistance: 2 units at 26 of 50
// damage give 1.04, and a resistance of 0.25 leaves 0.78. A resistance above 1 is held at no push,
// or it would pull the target closer. The push is queued here and carried out by OnLateFrame.
void WeaponComponent::KnockBackReaction(CharacterComponent& target, float damageMade) {
  float distance = Stats().KnockBackDistance();
  if (distance <= 0) return;
  if (Stats().Damage() > 0) distance = distance * damageMade / Stats().Damage();
  const CharacterData* data = target.Data();
  if (data) distance *= std::max(0.0f, 1 - data->KnockbackResistance());
  if (distance > 0) knockBacks_.Add({target, distance, DirectionOf(target.Position() - Entity()->Position())});
}

void WeaponComponent::RecoilCharacter(const ITargetable* target) {
  const float distance = Stats().RecoilDistance();
  const Engine::NavigationAgent* agent = character_ ? character_->NavMeshAgent.Get() : nullptr;
  if (distance <= 0 || !agent || (!target && !Bone)) return;
  const Engine::Vector3 from = character_->Position();
  const Engine::Vector3 away = target ? from - target->Position() : OnGround(Bone->Transform.Forward());
  const Engine::Vector3 destination = from + DirectionOf(away) * distance;
  // All or nothing: if no complete path leads to the destination, the character stays where he is
  // and isn't moved a part of the way.
  if (agent->FindPath(destination).IsComplete) character_->Object().Transform.SetPosition(destination);
}

}  // namespace Game
