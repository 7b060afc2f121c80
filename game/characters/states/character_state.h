#pragma once

#include "engine/base/handle.h"

namespace Game {

class CharacterAnimatorComponent;
class CharacterComponent;

// What something that a character is doing leaves it free to do.
class ICharacterStateEffect : public virtual Engine::Referable {
 public:
  virtual bool CanMove() const = 0;
  virtual bool CanRotate() const = 0;
};

// One thing that a character can be doing. It decides little: it reads the character's flags and starts animations.
class CharacterState : public ICharacterStateEffect {
 public:
  explicit CharacterState(CharacterComponent& character) : character_(character) {}

  virtual bool ShouldEnter() const = 0;  // asked in every frame: it must be cheap and change nothing
  void Enter();
  virtual void Update(float /*seconds*/) { isDone_ = !ShouldEnter(); }
  void Exit();
  virtual void Cleanup() {}

  bool IsDone() const { return isDone_; }
  virtual bool CanStop() const { return true; }  // before it is done
  virtual bool Force() const { return false; }   // it also ends one that can't stop
  bool CanMove() const override { return true; }
  bool CanRotate() const override { return true; }

 protected:
  virtual void OnEnter() {}
  virtual void OnExit() {}

  CharacterAnimatorComponent* Animator() const;  // can be missing
  void SetOutlinesEnabled(bool enabled) const;
  bool IsEnemy() const;

  CharacterComponent& character_;
  bool isDone_ = true;
};

// One in which the character neither walks nor turns.
class StandingState : public CharacterState {
 public:
  using CharacterState::CharacterState;

  bool CanMove() const override { return false; }
  bool CanRotate() const override { return false; }
};

}  // namespace Game
