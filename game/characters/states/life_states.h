#pragma once

#include <optional>

#include "game/characters/states/character_state.h"
#include "game/effects/tags/gameplay_tag.h"

// What happens to a character.
namespace Game {

class WeaponComponent;

class SpawnState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
  bool Force() const override { return true; }

 private:
  void OnEnter() override;
  void OnExit() override;
};

// Stunned for as long as the weapon that hit says; another hit begins that time anew.
class ReceiveDamageState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
  void Update(float seconds) override;
  bool CanMove() const override;
  bool CanRotate() const override { return CanMove(); }

 private:
  void OnEnter() override;
  void OnExit() override;
  void Flinch();
  void OnHitOver();
  const WeaponComponent* WeaponThatHit() const;

  int animationID_ = 0;
  float counter_ = 1;
  float maxCounter_ = 0;
  bool receivingDamageIsDone_ = false;
};

// Held by a trap, for one.
class ReactState : public StandingState {
 public:
  using StandingState::StandingState;

  bool ShouldEnter() const override;

 private:
  void OnEnter() override;
  void OnExit() override { TurnVisual(0); }
  void TurnVisual(float degrees) const;
};

class DeadState : public StandingState {
 public:
  using StandingState::StandingState;

  static GameplayEffects::GameplayTag Tag();

  bool ShouldEnter() const override;
  void Update(float seconds) override;
  bool Force() const override { return true; }

 private:
  void OnEnter() override;
  void OnExit() override;
  void OnRevived() { isDone_ = true; }  // also if it dies again before the next frame: that is another death
  void ReportDeathOfPlayer() const;
  void ReportDeathOfEnemy() const;

  std::optional<float> dropBackpackInMs_;
};

class ReviveState : public StandingState {
 public:
  using StandingState::StandingState;

  bool ShouldEnter() const override;
  void Update(float seconds) override;
  bool Force() const override { return true; }

 private:
  void OnExit() override;
};

}  // namespace Game
