#include "game/characters/controls/boss_controls_component.h"

#include "game/characters/character/character_component.h"

namespace Game {

void BossControlsComponent::OnCreated() {
  boss_ = Object().Get<CharacterComponent>();
  Bind(Attack01, &IBossAttacks::Attack01);
  Bind(Attack02, &IBossAttacks::Attack02);
  Bind(Attack03, &IBossAttacks::Attack03);
  Bind(Attack04, &IBossAttacks::Attack04);
  ResetInputs();
}

void BossControlsComponent::Bind(InputAction& action, void (IBossAttacks::*attack)()) {
  action.Changed.Subscribe(*this, [this, &action, attack] {
    auto* boss = Object().Get<IBossAttacks>();
    if (boss && action.IsPressed()) (boss->*attack)();
  });
}

void BossControlsComponent::OnFrame() {
  boss_->UpdateRun(RunAction.IsPressed(), /*activatedByCode=*/true);
}

void BossControlsComponent::ResetMovementInputs(bool resetPlayerInputs) {
  if (resetPlayerInputs) ReleaseMoveActions();
}

}  // namespace Game
