#include "game/characters/targeting/targetable_manager_component.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/base/random.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/physics.h"
#include "game/characters/character/character_component.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/game_layers.h"
#include "game/levels/loot/chest_component.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<TargetableManagerComponent>> latestRegistry;

static bool IsLivingMatch(const ITargetable& target, TargetClass classes) {
  const HealthComponent* health = target.IsAnyOf(classes) ? target.Health() : nullptr;
  return health && health->Alive();
}

// Only a target that would be the closest so far is tested, because tests can be dear.
template <class Targets, class Test>
static ITargetable* ClosestWhere(const Targets& targets, Engine::Vector3 position, Test isWanted) {
  ITargetable* closest = nullptr;
  float closestSquared = Engine::Physics::endless;
  for (const auto& each : targets) {
    if (!each) continue;
    ITargetable* target = &*each;
    const Engine::Vector3 away = target->Position() - position;
    const float squared = glm::dot(away, away);
    if (squared >= closestSquared || !isWanted(*target)) continue;
    closest = target;
    closestSquared = squared;
  }
  return closest;
}

static ITargetable* ClosestOf(const TargetQuery& targets, Engine::Vector3 position) {
  return ClosestWhere(targets, position, [](const ITargetable&) { return true; });
}

static bool IsWorthTheWalk(const ITargetable& target, CharacterComponent* character) {
  constexpr float farthestFromMesh = 4;
  Engine::GameObject& object = target.Object();
  if (!object.IsActiveSelf() || target.IsDead()) return false;
  const auto* chest = target.IsAnyOf(TargetClass::Chest) ? object.Get<ChestComponent>() : nullptr;
  if (chest && chest->WasChestOpened()) return false;
  if (!Engine::Navigation::NearestPoint(target.Position(), farthestFromMesh)) return false;
  if (!character) return true;

  auto* obstacle = character->IsAutoplay() ? object.Get<Engine::NavigationObstacle>() : nullptr;
  if (obstacle) obstacle->SetEnabled(false);
  return character->NavMeshAgent && character->NavMeshAgent->FindPath(target.Position()).IsComplete;
}

TargetableManagerComponent* TargetableManagerComponent::Instance() {
  return latestRegistry->Get();
}

void TargetableManagerComponent::OnAdded() {
  *latestRegistry = this;
}

void TargetableManagerComponent::RegisterTarget(ITargetable& target) {
  if (std::ranges::count(*registeredTargets_, &target, &Engine::Ref<ITargetable>::Get) > 0) return;
  TargetsToChange().push_back(target);
  TargetRegistered.Raise(target);
}

bool TargetableManagerComponent::UnregisterTarget(ITargetable& target) {
  TargetUnregistered.Raise(target);
  return std::erase_if(TargetsToChange(), [&](const auto& each) { return each.Get() == &target; }) > 0;
}

// A list that a query is walking must not change: the registry goes on with a copy.
TargetQuery::Targets& TargetableManagerComponent::TargetsToChange() {
  ForgetSelections();
  if (registeredTargets_.use_count() > 1)
    registeredTargets_ = std::make_shared<TargetQuery::Targets>(*registeredTargets_);
  return *registeredTargets_;
}

std::shared_ptr<const TargetQuery::Targets> TargetableManagerComponent::SelectionOf(TargetClass classes) const {
  for (const auto& [asked, selection] : selections_) {
    if (asked == classes) return selection;
  }
  auto selection = std::make_shared<TargetQuery::Targets>();
  std::ranges::copy_if(*registeredTargets_, std::back_inserter(*selection),
                       [&](const auto& target) { return target && target->IsAnyOf(classes); });
  return selections_.emplace_back(classes, std::move(selection)).second;
}

TargetQuery TargetableManagerComponent::GetRegisteredTargets() const {
  return {registeredTargets_, TargetClass::None, [](const ITargetable&, TargetClass) { return true; }};
}

TargetQuery TargetableManagerComponent::GetTargetsOfClasses(TargetClass classes) const {
  return {SelectionOf(classes), classes, &IsLivingMatch};
}

TargetQuery TargetableManagerComponent::GetTargetsOfClassesEvenDead(TargetClass classes) const {
  return {SelectionOf(classes), classes,
          [](const ITargetable& target, TargetClass wanted) { return target.IsAnyOf(wanted) && target.Health(); }};
}

TargetQuery TargetableManagerComponent::GetEnemyHaveAggro() const {
  return {SelectionOf(TargetClass::Enemy), TargetClass::Enemy, [](const ITargetable& target, TargetClass wanted) {
            const auto* enemy = IsLivingMatch(target, wanted) ? target.Object().Get<CharacterComponent>() : nullptr;
            return enemy && enemy->HasAggro;
          }};
}

ITargetable* TargetableManagerComponent::GetFirstTargetOfClasses(TargetClass classes) const {
  return GetTargetsOfClasses(classes).First();
}

ITargetable* TargetableManagerComponent::GetRandomTarget(TargetClass classes) const {
  const TargetQuery targets = GetTargetsOfClasses(classes);
  const int count = targets.Count();
  return count > 0 ? *std::ranges::next(targets.begin(), Engine::Random::Shared().Range(0, count)) : nullptr;
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClasses(Engine::Vector3 position,
                                                                   TargetClass classes) const {
  // Every enemy asks this in every frame.
  return ClosestWhere(*SelectionOf(classes), position,
                      [classes](const ITargetable& target) { return IsLivingMatch(target, classes); });
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClassesEvenDead(Engine::Vector3 position,
                                                                           TargetClass classes) const {
  return ClosestOf(GetTargetsOfClassesEvenDead(classes), position);
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClassesEnable(Engine::Vector3 position,
                                                                         CharacterComponent* character,
                                                                         TargetClass classes) const {
  return ClosestWhere(GetTargetsOfClasses(classes), position,
                      [&](const ITargetable& target) { return IsWorthTheWalk(target, character); });
}

ITargetable* TargetableManagerComponent::GetClosestEnemy(Engine::Vector3 position, bool shouldBeActif) const {
  constexpr Engine::LayerMask inTheWay = Engine::Physics::defaultLayers & ~Engine::LayerBit(GameLayers::Targetable);
  constexpr Engine::Vector3 offTheGround{0, 0.3f, 0};
  return ClosestWhere(GetTargetsOfClasses(TargetClass::Enemy), position, [&](const ITargetable& target) {
    const auto* enemy = target.Object().Get<EnemyComponent>();
    const AggroComponent* sense = enemy ? enemy->Aggro.Get() : nullptr;
    if (!sense || sense->IsActif() != shouldBeActif) return false;
    const Engine::Vector3 place = sense->Object().Transform.Position();
    return !Engine::Physics::Linecast(position + offTheGround, place + offTheGround, inTheWay);
  });
}

ITargetable* TargetableManagerComponent::GetClosestEnemyHasAggro(Engine::Vector3 position) const {
  return ClosestOf(GetEnemyHaveAggro(), position);
}

}  // namespace Game
