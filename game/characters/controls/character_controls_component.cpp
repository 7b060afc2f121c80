/*
 * Carries the state of the actions over to the character: in each frame it lets listeners write
 * their input, then reads movement, run, weapon and interaction. Holding weapon or interaction
 * also ends autoplay. Changes that matter only once, such as a release, a sprint or a lost target,
 * come through events subscribed on creation. Code can steer the same actions through the writer,
 * Run and ForceMove.
 */
#include "game/characters/controls/character_controls_component.h"

#include <algorithm>

#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"

namespace Game {

float CharacterControlsComponent::CharacterInputWriter::Read(const InputAction& negative, const InputAction& positive) {
  // Joins two one-sided actions into one signed value: Left at 0.4 and Right at 0 read as -0.4. If
  // both are held, the positive one wins.
  return positive.Value().Value > 0 ? positive.Value().Value : -negative.Value().Value;
}

void CharacterControlsComponent::CharacterInputWriter::Write(InputAction& negative, InputAction& positive,
                                                             float value) {
  // Writes both sides, so the opposite action is released: -0.4 gives 0 to the positive and 0.4 to
  // the negative.
  positive.SetValue(std::max(value, 0.f));
  negative.SetValue(std::max(-value, 0.f));
}

void CharacterControlsComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  RunAction.Changed.Subscribe<&CharacterControlsComponent::OnRunChanged>(*this);
  WeaponAction.Changed.Subscribe<&CharacterControlsComponent::OnWeaponChanged>(*this);
  ReloadAction.Changed.Subscribe<&CharacterControlsComponent::OnReloadChanged>(*this);
  character_->OnSprintEvent.Subscribe<&CharacterControlsComponent::OnSprint>(*this);
  character_->CurrentTargetChangedEvent.Subscribe<&CharacterControlsComponent::OnTargetChanged>(*this);
  ResetInputs(/*resetPlayerInputs=*/true);
}

void CharacterControlsComponent::OnFrame() {
  // Raises the event in which the keyboard writes its actions, so it has to come before they are
  // read below.
  if (!IsBound) Commit();
  SetMoveInput(Move.Value);
  character_->UpdateRun(RunAction.IsPressed(), stopAutoplay_);
  if (WeaponAction.IsPressed() || holdingTouch) {
    StopAutoplay();
    character_->UseWeapon();
  }
  if (InteractAction.IsPressed() || holdingTouch) {
    StopAutoplay();
    character_->UseInteract(/*forceInteract=*/false);
  }
}

void CharacterControlsComponent::StopAutoplay() {
  if (character_->autoplayCmp) character_->autoplayCmp->UpdateAutoplayStatus(Autoplay::Disabled);
}

void CharacterControlsComponent::OnWeaponChanged() {
  // Presses are served by OnFrame for as long as they last; only the release is handled here.
  if (!WeaponAction.IsPressed()) character_->StopWeapon();
}

void CharacterControlsComponent::OnReloadChanged() {
  character_->Reload();
}

void CharacterControlsComponent::OnSprint(bool isSprinting) {
  // A sprint that starts during an attack drops the held weapon action, or OnFrame would go on
  // attacking.
  if (isSprinting && character_->IsAttacking()) WeaponAction.Reset();
}

void CharacterControlsComponent::OnTargetChanged(EntityBaseComponent&, ITargetable* target) {
  // Only the loss of a target matters, and only for the main character, whose button on the HUD
  // has to be let go as well.
  if (target || !character_->IsMainCharacter()) return;
  character_->StopWeapon();
  WeaponAction.Reset();
  if (FindCharacterHud()) CharacterHud().ReleaseShootingButton();
}

void CharacterControlsComponent::ResetInputs(bool resetPlayerInputs) {
  ResetMovementInputs(resetPlayerInputs);
  if (!resetPlayerInputs) return;
  // CanResetSkills shields these four actions only; movement and cheats are reset regardless of
  // it.
  if (CanResetSkills) {
    for (InputAction* skill : {&InteractAction, &WeaponAction, &RunAction, &ConsumableAction}) skill->SetValue(false);
  }
  for (InputAction* cheat : {&CheatKill, &CheatTakeDamage, &CheatAddBuff}) cheat->SetValue(false);
}

// The two axes are made of the four actions, so whoever asks, all of them are released.
void CharacterControlsComponent::ResetMovementInputs(bool) {
  ReleaseMoveActions();
}

void CharacterControlsComponent::ApplyInputs(bool forwardSet, float forward, bool turnSet, float turn, bool attack1Set,
                                             bool attack1) {
  // The flags tell a value of zero or false from one that was not given, which leaves its action
  // as it was. The attack goes to the interaction, not to the weapon.
  if (forwardSet) Writer().SetForward(forward);
  if (turnSet) Writer().SetTurn(turn);
  if (attack1Set) Writer().SetInteract(attack1);
}

void CharacterControlsComponent::Run(bool run) {
  stopAutoplay_ = !run;
  ToggleRun(run);
}

void CharacterControlsComponent::ForceMove(Engine::Vector3 direction, bool forceRun) {
  ToggleRun(forceRun);
  // A zero vector cannot be normalized. Height is dropped only afterwards, so a steep direction
  // walks slower: (0, 3, 4) becomes (0, 0.6, 0.8) and moves by (0, 0.8).
  if (length(direction) > 0) direction = normalize(direction);
  Move.Value = {direction.x, direction.z};
  Move.Commit();
}

bool CharacterControlsComponent::IsSkillSelected() const {
  return IsSkillSelected(WeaponAction) || IsSkillSelected(RunAction) || IsSkillSelected(ConsumableAction);
}

bool CharacterControlsComponent::IsMovedByPlayer(bool canBeInTouchControl) const {
  // Without touch control, or for anyone but the main character, the answer is false whatever Move
  // holds.
  return canBeInTouchControl && character_->IsMainCharacter() && Move.Value != Engine::Vector2(0);
}

}  // namespace Game
