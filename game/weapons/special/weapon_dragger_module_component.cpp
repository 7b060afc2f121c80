/*
 * Turns the weapon's hits into a drag by steering the victim's own navigation agent. The reference
 * to the dragged character is the whole state: it is set only for a character with an agent, and
 * the frame loop does nothing while it is empty.
 */
#include "game/weapons/special/weapon_dragger_module_component.h"

#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

void WeaponDraggerModuleComponent::OnCreated() {
  const Engine::Ref weapon = Object().Get<WeaponComponent>();
  weapon->OnHitTriggered.Subscribe<&WeaponDraggerModuleComponent::Weapon_OnHitTriggered>(*this);
  weapon->OnAttackEnd.Subscribe(*this, [this](WeaponComponent&) { StopDrag(); });
}

void WeaponDraggerModuleComponent::Weapon_OnHitTriggered(const TargetEventArgs& hit) {
  StartDrag(hit.Target ? hit.Target->Object().Get<CharacterComponent>() : nullptr);
}

void WeaponDraggerModuleComponent::StartDrag(CharacterComponent* character) {
  // Comes before the checks, so the former victim is released even when the new hit yields nobody
  // who can be dragged.
  StopDrag();
  if (!character || !character->NavMeshAgent) return;
  characterToDrag_ = character;
  SetDestination();
}

void WeaponDraggerModuleComponent::SetDestination() {
  if (!characterToDrag_) return;
  Engine::NavigationAgent& agent = *characterToDrag_->NavMeshAgent;
  agent.ResetPath();
  agent.Speed = Speed;
  // Kept tiny so that the agent doesn't halt early by itself; the distance tested in OnFrame
  // decides where the drag ends.
  agent.StoppingDistance = 0.01f;
  agent.SetDestination(Target->Transform.Position());
}

void WeaponDraggerModuleComponent::OnFrame() {
  if (!characterToDrag_) return;
  // An agent that has lost or used up its path gets a new one, towards where Target is by then.
  if (!characterToDrag_->NavMeshAgent->HasPath()) SetDestination();
  if (glm::distance(Target->Transform.Position(), characterToDrag_->Position()) <= DistanceFromTarget) StopDrag();
}

void WeaponDraggerModuleComponent::StopDrag() {
  if (characterToDrag_) characterToDrag_->NavMeshAgent->ResetPath();
  characterToDrag_ = nullptr;
}

}  // namespace Game
