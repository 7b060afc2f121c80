/*
 * Declares the states for what a character does by itself. Those built on StandingState hold it in
 * place; the others leave it free to move and turn, except that the attack leaves this to the
 * weapon. A state that doesn't replace Update is done as soon as its ShouldEnter turns false.
 */
#pragma once

#include "game/characters/states/character_state.h"

// What a character does.
namespace Game {

class ITargetable;

class AttackState : public CharacterState {
 public:
  static constexpr float armsLength = 1;  // that the player steps towards whom he strikes at

  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
  void Update(float seconds) override;
  bool CanMove() const override;
  bool CanRotate() const override;

 private:
  void OnEnter() override;
  void OnExit() override;
  void StartAnimation() const;
  void StepTowards(const ITargetable& target, float seconds);

  bool isFirstUpdate_ = true;
  // What remains of armsLength; it only shrinks until the state is entered again.
  float stepLeft_ = 0;
};

// Uses the consumable once, on entering, then holds the character still until IsUsingConsumable()
// turns false.
class UsingConsumableState : public StandingState {
 public:
  using StandingState::StandingState;

  bool ShouldEnter() const override;

 private:
  void OnEnter() override;
};

class EmojiState : public StandingState {
 public:
  using StandingState::StandingState;

  bool ShouldEnter() const override;
  void Update(float seconds) override;
  bool Force() const override { return true; }

 private:
  void OnEnter() override;
  void OnExit() override;

  bool hasAnimatorHeard_ = false;  // until its next turn, it still plays what came before
};

// Starts nothing itself: it holds the place of the current state while the character reloads, and
// leaves it free to walk.
class ReloadState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
  bool Force() const override { return true; }
};

// An enemy has noticed somebody, and shows it.
class AggroState : public StandingState {
 public:
  using StandingState::StandingState;

  bool ShouldEnter() const override;
  // Doesn't ask ShouldEnter, so a change of IsAggroing alone doesn't mark it done before the
  // animation is over.
  void Update(float) override { isDone_ = aggroIsDone_; }

 private:
  void OnEnter() override;
  void OnExit() override;
  void OnAggroOver() { aggroIsDone_ = true; }

  // Set by the animator's event at any moment, and passed on to isDone_ in the next Update.
  bool aggroIsDone_ = false;
};

class PatrolState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
};

class IdleState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override;
  bool Force() const override { return true; }

 private:
  void OnEnter() override;
};

// Wants to run at any time, so its Update never marks it done. It has to stand last in a list
// searched in order, or it would hide the states behind it.
class DefaultState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool ShouldEnter() const override { return true; }
};

}  // namespace Game
