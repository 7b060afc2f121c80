/*
 * Ties four actions to the four attacks of the boss on the same object and passes the run action
 * on to its character in each frame.
 */
#include "game/characters/controls/boss_controls_component.h"

#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/character_component.h"

namespace Game {

void BossControlsComponent::OnCreated() {
  boss_ = Object().Get<CharacterComponent>();
  Bind(Attack01, &BossComponent::Attack01);
  Bind(Attack02, &BossComponent::Attack02);
  Bind(Attack03, &BossComponent::Attack03);
  Bind(Attack04, &BossComponent::Attack04);
  ResetInputs();
}

void BossControlsComponent::Bind(InputAction& action, void (BossComponent::*attack)()) {
  action.Changed.Subscribe(*this, [this, &action, attack] {
    // Changed also comes on release, so only a press may start the attack. The boss is looked up
    // at that moment, and without one nothing happens.
    auto* boss = Object().Get<BossComponent>();
    if (boss && action.IsPressed()) (boss->*attack)();
  });
}

void BossControlsComponent::OnFrame() {
  boss_->UpdateRun(RunAction.IsPressed(), /*activatedByCode=*/true);
}

void BossControlsComponent::ResetMovementInputs(bool resetPlayerInputs) {
  // Movement stays as it is unless the player's inputs are to be reset too.
  if (resetPlayerInputs) ReleaseMoveActions();
}

}  // namespace Game
