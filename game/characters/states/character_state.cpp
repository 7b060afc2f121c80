/*
 * Sets the done flag around a state's own entering and leaving, and gives the states short ways to
 * the character's animator, outlines and side.
 */
#include "game/characters/states/character_state.h"

#include "engine/render/renderers/outline.h"
#include "game/characters/character/character_component.h"

namespace Game {

void CharacterState::Enter() {
  // Comes before OnEnter, so that a state can declare itself done while it is entered.
  isDone_ = false;
  OnEnter();
}

void CharacterState::Exit() {
  isDone_ = true;
  OnExit();
}

CharacterAnimatorComponent* CharacterState::Animator() const {
  return character_.CharacterAnimator();
}

void CharacterState::SetOutlinesEnabled(bool enabled) const {
  for (Engine::Outline* outline : character_.Object().GetAllBelow<Engine::Outline>()) outline->SetEnabled(enabled);
}

bool CharacterState::IsEnemy() const {
  return character_.TargetClass == TargetClass::Enemy;
}

}  // namespace Game
