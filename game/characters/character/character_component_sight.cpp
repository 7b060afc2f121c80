#include <algorithm>

#include "engine/navigation/navigation.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/game_layers.h"
#include "game/levels/exits/exit_component.h"

namespace Game {

// The icon over a bush takes taps, but hides nobody.
static constexpr Engine::LayerMask opaqueLayers =
    ~(Engine::LayerBit(GameLayers::SeeThrough) | Engine::LayerBit(GameLayers::TouchInteract));

static bool IsPartOf(const Engine::RayHit& hit, const ITargetable& target) {
  return hit.Object->GetAbove<ITargetable>() == &target;
}

static bool IsSeenPastEntities(const ITargetable& target, const Engine::Ray& look, float range) {
  for (const Engine::RayHit& hit : Engine::Physics::RaycastAll(look, range, opaqueLayers)) {
    if (!hit.Object->Get<EntityBaseComponent>()) return false;
    if (IsPartOf(hit, target)) return true;
  }
  return false;
}

bool CharacterComponent::CanSee(ITargetable* target, bool any, float distance) {
  if (!target) return false;
  const Game::TargetClass seen = target->TargetClasses();
  if (seen != TargetClass::Player && seen != TargetClass::Ally && seen != TargetClass::Enemy) return true;
  if (glm::distance(Position(), target->Position()) <= target->GetRadius()) return true;  // no ray hits it from within

  const Engine::Ray look{Position() + Engine::up * EyeHeight, target->Position() - Position()};
  const float range = TargetClass == TargetClass::Player || TargetClass == TargetClass::Ally ? sightRange : distance;
  if (any) return IsSeenPastEntities(*target, look, range);
  const auto hit = Engine::Physics::Raycast(look, range, opaqueLayers);
  return hit && IsPartOf(*hit, *target);
}

bool CharacterComponent::IsSafeFromTarget() {
  if (!HeldWeapon() && TargetableManager()) {
    closestTarget_ =
        TargetableManager()->GetClosestTargetOfClasses(Position(), TargetClass::Player | TargetClass::Ally);
  }
  return ToTargetDistance() >= currentSafeDistanceFromTarget;
}

Engine::Vector3 CharacterComponent::ToTargetVector() const {
  return Threat() ? Threat()->Position() - Position() : Engine::Vector3(0);
}

float CharacterComponent::ToTargetDistance() const {
  return Threat() ? length(ToTargetVector()) : Engine::Physics::endless;
}

bool CharacterComponent::FleeFromTarget(float multiplierSafeDistance) {
  constexpr float shortestFlight = 1.1f;
  if (!Threat() || IsSafeFromTarget()) return false;
  currentSafeDistanceFromTarget = MaxSafeDistanceFromTarget;

  const float gap = ToTargetDistance();
  const Engine::Vector3 away = gap > 0 ? -ToTargetVector() / gap : -Object().Transform.Forward();
  const Engine::Vector3 flight = away * std::max(shortestFlight, SafeDistanceFromTarget * multiplierSafeDistance - gap);
  for (const float turn : {0.f, 45.f, -45.f, 90.f, -90.f, 135.f, -135.f}) {
    if (CheckFleePosition(Position() + Engine::FromAngles({0, turn, 0}) * flight)) return true;
  }
  return false;
}

bool CharacterComponent::CheckFleePosition(Engine::Vector3 fleePosition) {
  const auto point = Engine::Navigation::NearestPoint(fleePosition, /*radius=*/1);
  if (point) MoveTowardGameObject(*point);
  return point.has_value();
}

void CharacterComponent::ExitMap() {
  if (!potentialExits_) InitPotentialExit();
  bestExit_ = SearchForBestExit();
  if (bestExit_) MoveTowardGameObject(*bestExit_);
}

void CharacterComponent::InitPotentialExit() {
  potentialExits_.emplace();
  for (const ExitComponent* border : Engine::Scenes::FindAll<ExitComponent>()) {
    for (const auto& exit : border->PossibleExits()) {
      if (exit && NavMeshAgent->FindPath(exit->Transform.Position()).IsComplete) potentialExits_->push_back(exit);
    }
  }
}

Engine::GameObject* CharacterComponent::SearchForBestExit() const {
  if (!potentialExits_ || potentialExits_->empty()) return nullptr;
  const auto wayTo = [&](const Engine::Ref<Engine::GameObject>& exit) {
    return exit ? glm::distance(exit->Transform.Position(), Position()) : Engine::Physics::endless;
  };
  return std::ranges::min_element(*potentialExits_, {}, wayTo)->Get();
}

}  // namespace Game
