/*
 * Runs a tower that lists the enemies in its zone and fires at the nearest. Zone events fill and
 * thin targetList_, UpdateTarget picks from it, and TakeTarget passes the choice on to the crew,
 * so that both aim at the same one. Weapons are reached through Shooter(), which is the crew if
 * there is one and else the tower itself.
 */
#include "game/characters/structures/non_living_component.h"

#include <algorithm>

#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/structures/tower_building.h"
#include "game/characters/zones/zone_detection.h"
#include "game/core/async/more_async.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

void NonLivingComponent::OnCreated() {
  EntityBaseComponent::OnCreated();
  if (!collider) return;
  collider->OnEnterTrigger.Subscribe<&NonLivingComponent::TriggerEnter>(*this);
  collider->OnExitTrigger.Subscribe<&NonLivingComponent::TriggerExit>(*this);
}

void NonLivingComponent::OnStarted() {
  MoreAsync::FireAndForgetTask(PrepareEntity(/*isMainEntity=*/false));
}

Engine::Task<> NonLivingComponent::PrepareEntity(bool isMainEntity) {
  // A second run would subscribe to the crew's death again.
  if (IsLoaded) co_return;
  co_await EntityBaseComponent::PrepareEntity(isMainEntity);
  // The crew comes first: its weapon and its health are used below.
  if (AICharacterComponent) co_await AICharacterComponent->PrepareEntity(/*isMainEntity=*/false);
  if (!AICharacterComponent) co_return;

  if (WeaponComponent* weapon = AICharacterComponent->HeldWeapon()) weapon->needToConsidereRange = false;
  if (shouldKillAI) ShareFateWithCrew();
  if (attackTrigger_) Attack();
}

void NonLivingComponent::ShareFateWithCrew() {
  HealthComponent& crew = *AICharacterComponent->Health();
  // Only the direct parent counts. On a building the crew keeps its own maximum health, elsewhere
  // it gets the tower's.
  const bool isOnBuilding = Object().Parent() && Object().Parent()->Get<ITowerBuilding>();
  if (!isOnBuilding) crew.InitializeStat(GameplayEffects::GameplayStat::HealthMax, Health()->Max());
  crew.DeathEvent.Subscribe<&NonLivingComponent::OnCrewDied>(*this);
}

void NonLivingComponent::OnFrame() {
  EntityBaseComponent::OnFrame();
  if (IsDead()) return Death();
  UpdateTarget();

  const WeaponComponent* weapon = Shooter().HeldWeapon();
  // Being in the zone is not enough: the weapon has its own say on each target.
  if (Shooter().IsAttacking() || !CurrentTarget() || !weapon || !weapon->CanAttackTarget(CurrentTarget())) return;
  Attack();
  if (AICharacterComponent) return;
  OnAttackStart.Raise();
  StartAnimationAttack();
}

void NonLivingComponent::TriggerEnter(ZoneDetection&, Engine::GameObject& visitor) {
  const auto* entity = visitor.Get<EntityBaseComponent>();
  ITargetable* target = visitor.Get<ITargetable>();
  // The entity's class is compared as a whole, so Enemy joined with another class is not let in.
  if (!entity || !target || entity->TargetClass != Game::TargetClass::Enemy || target->IsDead()) return;

  // The first comer is shot at without waiting for the next frame. The target must be set before,
  // as Attack chooses the weapon by it.
  if (targetList_.empty()) {
    TakeTarget(target);
    Attack();
  }
  // Who enters twice is still listed once.
  if (std::ranges::find(targetList_, target, &Engine::Ref<ITargetable>::Get) != targetList_.end()) return;
  targetList_.emplace_back(target);
  UpdateTarget();
}

void NonLivingComponent::TriggerExit(ZoneDetection&, Engine::GameObject& visitor) {
  std::erase(targetList_, visitor.Get<ITargetable>());
  UpdateTarget();
}

void NonLivingComponent::UpdateTarget() {
  // Must come before the distances are measured, which reads the position of every target left.
  std::erase_if(targetList_, [](const auto& target) { return !target || target->IsDead(); });
  const auto distance = [this](const auto& target) { return glm::distance(Position(), target->Position()); };
  // Of enemies at 5 and 3 the one at 3 is taken; at equal distances, the one that came first. An
  // empty list clears the target.
  TakeTarget(targetList_.empty() ? nullptr : std::ranges::min(targetList_, {}, distance).Get());
}

void NonLivingComponent::TakeTarget(ITargetable* target) {
  if (target == CurrentTarget()) return;
  SetCurrentTarget(target);
  if (AICharacterComponent) AICharacterComponent->SetCurrentTarget(target);
}

bool NonLivingComponent::Attack() {
  EntityWeaponManagerComponent* manager = Shooter().WeaponManager.Get();
  WeaponComponent* weapon = manager ? manager->GetMainWeapon(CurrentTarget()) : nullptr;
  if (!weapon) {
    // PrepareEntity makes up for this shot once the crew is ready.
    if (AICharacterComponent) attackTrigger_ = true;
    return false;
  }
  if (AICharacterComponent && shouldAim && CurrentTarget()) {
    // The direction is taken from where the crew stands, which need not be the tower's own
    // position.
    AICharacterComponent->FaceCharacterToward(CurrentTarget()->Position() - AICharacterComponent->Position());
  }
  return manager->UseWeapon(weapon);
}

EntityBaseComponent& NonLivingComponent::Shooter() {
  if (AICharacterComponent) return *AICharacterComponent;
  return *this;
}

void NonLivingComponent::HideZone() {
  if (zoneVisual) zoneVisual->SetActive(false);
}

void NonLivingComponent::Death() {
  Object().SetActive(false);
  if (destroyVisual) destroyVisual->SetActive(true);
}

}  // namespace Game
