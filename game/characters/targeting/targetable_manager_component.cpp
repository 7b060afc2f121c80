/*
 * Holds the registered targets and answers who is there by class, life, alarm and distance.
 * Questions go through SelectionOf, which gathers the targets once for each pair of classes and
 * test and hands out the same selection until ForgetSelections. The TargetQuery around it tests
 * each target again when it is reached. So a target that stops fitting is skipped at once, but one
 * that begins to fit is missed until the selections are forgotten.
 */
#include "game/characters/targeting/targetable_manager_component.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/base/random.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/physics.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/game_layers.h"
#include "game/core/services.h"
#include "game/levels/loot/chest_component.h"

namespace Game {

// The registry added last answers for everybody.
static Engine::GameStatic<Engine::Ref<TargetableManagerComponent>> latestRegistry;

// Ignores the classes, because IsAnyOf(None) is true for no target.
static bool IsThere(const ITargetable&, TargetClass) {
  return true;
}

static bool IsMatchWithHealth(const ITargetable& target, TargetClass classes) {
  // Inactive objects are left out of the selection itself, which is why TargetableComponent has
  // the selections forgotten when it is enabled.
  return target.IsAnyOf(classes) && target.Health() && target.Object().IsActive();
}

static bool IsLivingMatch(const ITargetable& target, TargetClass classes) {
  // The first test also makes sure that there is a Health() to ask.
  return IsMatchWithHealth(target, classes) && target.Health()->Alive();
}

static bool IsAlarmedMatch(const ITargetable& target, TargetClass classes) {
  const auto* character = IsLivingMatch(target, classes) ? target.Object().Get<CharacterComponent>() : nullptr;
  return character && character->HasAggro;
}

// The cheap questions come first and the path search last, as this may run for several candidates.
// If the nearest chest is open and the next can be reached, the next one wins.
static bool IsWorthTheWalk(const ITargetable& target, CharacterComponent* character) {
  constexpr float farthestFromMesh = 4;
  Engine::GameObject& object = target.Object();
  if (target.IsDead()) return false;
  const auto* chest = target.IsAnyOf(TargetClass::Chest) ? object.Get<ChestComponent>() : nullptr;
  if (chest && chest->WasChestOpened()) return false;
  if (!Engine::Navigation::NearestPoint(target.Position(), farthestFromMesh)) return false;
  // With no one to walk there, a place near the mesh is enough.
  if (!character) return true;
  if (character->autoplayCmp && character->autoplayCmp->LeavesAlone(object)) return false;
  // A path that leads only part of the way does not count.
  return character->NavMeshAgent && character->NavMeshAgent->FindPath(target.Position()).IsComplete;
}

TargetableManagerComponent* FindTargetables() {
  return latestRegistry->Get();
}

TargetableManagerComponent& Targetables() {
  return Existing(FindTargetables());
}

void TargetableManagerComponent::OnAdded() {
  *latestRegistry = this;
}

void TargetableManagerComponent::RegisterTarget(ITargetable& target) {
  ForgetSelections();  // one that was revived is still registered
  // A target is listed once, and TargetRegistered is raised only when it is really added.
  if (std::ranges::count(registeredTargets_, &target, &Engine::Ref<ITargetable>::Get) > 0) return;
  registeredTargets_.emplace_back(target);
  TargetRegistered.Raise(target);
}

bool TargetableManagerComponent::UnregisterTarget(ITargetable& target) {
  // Raised while the target is still listed, and also for one that never was; only the result
  // tells them apart.
  TargetUnregistered.Raise(target);
  ForgetSelections();
  return std::erase_if(registeredTargets_, [&](const auto& each) { return each.Get() == &target; }) > 0;
}

std::shared_ptr<TargetSelection> TargetableManagerComponent::SelectionOf(TargetClass classes,
                                                                         TargetQuery::Test test) const {
  for (const KnownSelection& known : selections_) {
    // Tests are compared by address, so they must be plain functions such as those above, without
    // state of their own.
    if (known.Classes == classes && known.Test == test) return known.Selection;
  }
  auto selection = std::make_shared<TargetSelection>();
  for (const auto& target : registeredTargets_) {
    if (!target || !test(*target, classes)) continue;
    // Both lists must grow together: TargetQuery uses one number for a target and for its place.
    // Skipping a target in only one of them would shift all that follow.
    selection->Targets.push_back(target);
    selection->Places.Add(target->Object());
  }
  // The query shares ownership, so a loop that is under way keeps its selection when a target
  // registers or leaves inside it.
  return selections_.emplace_back(classes, test, std::move(selection)).Selection;
}

TargetQuery TargetableManagerComponent::GetRegisteredTargets() const {
  return {SelectionOf(TargetClass::None, &IsThere), TargetClass::None, &IsThere};
}

TargetQuery TargetableManagerComponent::GetTargetsOfClasses(TargetClass classes) const {
  return {SelectionOf(classes, &IsLivingMatch), classes, &IsLivingMatch};
}

TargetQuery TargetableManagerComponent::GetTargetsOfClassesEvenDead(TargetClass classes) const {
  return {SelectionOf(classes, &IsMatchWithHealth), classes, &IsMatchWithHealth};
}

TargetQuery TargetableManagerComponent::GetEnemyHaveAggro() const {
  // Gathered by life but tested for alarm. HasAggro can change without the selections being
  // forgotten, so all living enemies must be in it, or one alarmed later would be missed.
  return {SelectionOf(TargetClass::Enemy, &IsLivingMatch), TargetClass::Enemy, &IsAlarmedMatch};
}

ITargetable* TargetableManagerComponent::GetFirstTargetOfClasses(TargetClass classes) const {
  return GetTargetsOfClasses(classes).First();
}

ITargetable* TargetableManagerComponent::GetRandomTarget(TargetClass classes) const {
  const TargetQuery targets = GetTargetsOfClasses(classes);
  const int count = targets.Count();
  // Fitting targets have no numbers of their own, so they are counted and then walked: of three, a
  // draw of 2 gives the third. With none, nothing is drawn.
  return count > 0 ? *std::ranges::next(targets.begin(), Engine::Random::Shared().Range(0, count)) : nullptr;
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClasses(Engine::Vector3 position,
                                                                   TargetClass classes) const {
  return GetTargetsOfClasses(classes).Closest(position);
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClassesEvenDead(Engine::Vector3 position,
                                                                           TargetClass classes) const {
  return GetTargetsOfClassesEvenDead(classes).Closest(position);
}

ITargetable* TargetableManagerComponent::GetClosestTargetOfClassesEnable(Engine::Vector3 position,
                                                                         CharacterComponent* character,
                                                                         TargetClass classes) const {
  // Candidates come nearest first and the search ends at the first that passes, so far targets
  // seldom cost a path search.
  return GetTargetsOfClasses(classes).ClosestWhere(
      position, [&](const ITargetable& target) { return IsWorthTheWalk(target, character); });
}

ITargetable* TargetableManagerComponent::GetClosestEnemy(Engine::Vector3 position, bool shouldBeActif) const {
  // TargetableComponent puts its objects on the Targetable layer; without the mask they would
  // block the view of themselves and of each other.
  constexpr Engine::LayerMask inTheWay = Engine::Physics::defaultLayers & ~Engine::LayerBit(GameLayers::Targetable);
  // Lifts both ends, so that the line does not scrape along the ground.
  constexpr Engine::Vector3 offTheGround{0, 0.3f, 0};
  return GetTargetsOfClasses(TargetClass::Enemy).ClosestWhere(position, [&](const ITargetable& target) {
    const auto* enemy = target.Object().Get<EnemyComponent>();
    const AggroComponent* sense = enemy ? enemy->Aggro.Get() : nullptr;
    // An enemy without a sense is never chosen, whichever state is asked for.
    if (!sense || sense->IsActif() != shouldBeActif) return false;
    const Engine::Vector3 place = sense->Object().Transform.Position();
    // The line ends at the object of the sense, while nearness is judged by the target's own
    // place.
    return !Engine::Physics::Linecast(position + offTheGround, place + offTheGround, inTheWay);
  });
}

ITargetable* TargetableManagerComponent::GetClosestEnemyHasAggro(Engine::Vector3 position) const {
  return GetEnemyHaveAggro().Closest(position);
}

}  // namespace Game
