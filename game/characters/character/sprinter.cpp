/*
 * Chooses walking, running or sprinting speed and keeps the stamina behind it. Update sets the
 * pace and spends stamina, and Recharge waits out a delay and then refills it. End links the two:
 * it picks the delay and clears isRested_, without which Recharge does nothing.
 */
#include "game/characters/character/sprinter.h"

#include <algorithm>
#include <utility>

#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/states/character_state_machine.h"
#include "game/data/records/characters/character_data.h"
#include "game/presentation/sound/sound_manager.h"

namespace Game {

void Sprinter::Update(bool wantsToRun) {
  constexpr float usualWalkSpeed = 3.2f, usualRunSpeed = 6.7f;
  wantsToRun_ = wantsToRun;
  ChangeSteps(wantsToRun);

  if (!wantsToRun) {
    if (isSprinting_) End();
    character_.RealSpeed = character_.Data() ? character_.CharacterStats->WalkSpeed() : usualWalkSpeed;
  } else if (isSprinting_) {
    KeepSprinting();
  } else if (CanSprint()) {
    // OnSprintEvent isn't raised yet. KeepSprinting does that from the next update on, when it
    // knows whether the character moves.
    isSprinting_ = true;
    character_.RealSpeed = character_.CharacterStats->SprintSpeed();
  } else {
    character_.RealSpeed = character_.Data() ? character_.CharacterStats->RunSpeed() : usualRunSpeed;
  }
}

void Sprinter::ChangeSteps(bool isRunning) {
  // The sound is told only of a change. hasWalkingSteps_ starts as false, so a first update at a
  // walk counts as one.
  if (std::exchange(hasWalkingSteps_, !isRunning) == !isRunning) return;
  if (SoundManager* sound = FindGameSound()) sound->startRunning(isRunning, character_.Object());
}

void Sprinter::KeepSprinting() {
  const bool isMoving = character_.StateMachine() && character_.StateMachine()->IsMoving();
  if (isMoving && !character_.UnlimitedStamina) {
    stamina_ -= Engine::Time::Delta() * character_.Data()->StaminaDepletionSpeed();
  }
  // A sprint with no stamina left ends only on the move; a character that stands still keeps it.
  if (isMoving && !CanSprint()) return End();
  Tell(isMoving);
}

void Sprinter::Tell(bool isMoving) {
  if (std::exchange(toldMoving_, isMoving) != isMoving) character_.OnSprintEvent.Raise(isMoving);
}

void Sprinter::End() {
  const CharacterData& data = *character_.Data();
  isSprinting_ = isRested_ = false;
  // Stamina that was used up gets the full recharge delay, and a sprint broken off earlier gets
  // the other one.
  secondsToRecharge_ = CanSprint() ? data.StaminaRechargeDelay() : data.StaminaFullRechargeDelay();
  // An empty toldMoving_ also differs from false, so a sprint that ends before anything was said
  // still raises the event.
  if (std::exchange(toldMoving_, std::nullopt) != false) character_.OnSprintEvent.Raise(false);
}

void Sprinter::Refill() {
  stamina_ = character_.Data()->SprintStamina();
}

void Sprinter::Recharge() {
  if (isRested_) return;
  const CharacterData& data = *character_.Data();
  if (stamina_ >= data.SprintStamina() || isSprinting_) {
    secondsToRecharge_ = 0;
    isRested_ = true;
  } else if (wantsToRun_) {
    // Wanting to run halts both the delay and the refill, and neither loses what it has reached.
    return;
  } else if (IsRecharging()) {
    secondsToRecharge_ -= Engine::Time::Delta();
  } else {
    stamina_ = std::min(data.SprintStamina(), stamina_ + Engine::Time::Delta() * data.StaminaRechargeSpeed());
  }
}

}  // namespace Game
