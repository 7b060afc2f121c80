/*
 * Adds a warp to the usual hit, for attacked characters that have a navigation agent.
 */
#include "game/weapons/special/hook_weapon_component.h"

#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"
#include "game/weapons/behaviours/directions.h"

namespace Game {

void HookWeaponComponent::HitTriggered() {
  WeaponComponent::HitTriggered();
  const auto* victim = AttackedTarget() ? AttackedTarget()->Object().Get<CharacterComponent>() : nullptr;
  if (!victim || !victim->NavMeshAgent) return;
  const Engine::Vector3 hook = Object().Transform.Position();
  // The direction runs from the hook to the victim, so given unit length, one who stood 10 along x
  // lands 2 along x.
  victim->NavMeshAgent->Warp(hook + hookedCharacterEndDistance * DirectionOf(victim->Position() - hook));
}

}  // namespace Game
