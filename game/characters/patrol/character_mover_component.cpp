/*
 * Walks a character by placing a marker object at the destination and having him follow it.
 * OnCreated registers the mover with its character and OnStarted makes the marker, so WalkTo needs
 * both to have run. The navigation agent is asked about the wanted point first, and the patrol
 * path supplies a substitute if it refuses.
 */
#include "game/characters/patrol/character_mover_component.h"

#include "engine/base/log.h"
#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/characters/patrol/marker.h"

namespace Game {

void CharacterMoverComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  character_->Mover = *this;
}

void CharacterMoverComponent::OnStarted() {
  targetToReach_ = MakeMarker(markerTemplate.get(), Object(), character_->Position());
}

void CharacterMoverComponent::OnDestroyed() {
  // The marker isn't the character's child, so it wouldn't go with him.
  if (targetToReach_) Engine::Destroy(*targetToReach_);
}

void CharacterMoverComponent::WalkTo(Engine::Vector3 position, bool shouldLookAt) {
  try {
    // This throws if the agent refuses and there is no patrol path. The marker then stays where it
    // was.
    const Engine::Vector3 destination = ChooseDestination(position);
    targetToReach_->Transform.SetPosition(destination);
    if (shouldLookAt) character_->FaceCharacterToward(destination - character_->Position());
    character_->MoveTowardGameObject(*targetToReach_);
  } catch (const std::exception& error) {
    Engine::Log::Warning("EnemyComponent:WalkTo - {0}", error.what());
  }
}

// The path's next point doesn't change by asking for it, so there is only one to fall back on.
Engine::Vector3 CharacterMoverComponent::ChooseDestination(Engine::Vector3 wanted) const {
  Engine::NavigationAgent& agent = *character_->NavMeshAgent;
  if (agent.SetDestination(wanted)) return wanted;

  const Engine::Vector3 fallback = character_->PatrollingComponent->GetNextWayPoint();
  // A fallback equal to the wanted point has just been refused, so the agent isn't asked twice.
  if (fallback == wanted || !agent.SetDestination(fallback)) {
    Engine::Log::Error("Error found in pathfinding logic. Breaking out of infinite loop!");
  }
  return fallback;
}

bool CharacterMoverComponent::ReachedTarget() const {
  constexpr float reach = 2;
  return targetToReach_ && glm::distance(character_->Position(), targetToReach_->Transform.Position()) <= reach;
}

}  // namespace Game
