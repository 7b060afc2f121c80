#pragma once

#include "engine/scene/component.h"

namespace Game {

class CharacterControlsComponent;
class EnemyComponent;

// Drives an enemy on the peer that owns it: it idles or patrols, notices a target, chases it and strikes.
class AIBaseEnemyComponent : public Engine::Component {
 public:
  bool UpdateEnemy = true;  // off leaves the enemy to a behaviour graph

 protected:
  void OnCreated() override;
  void OnFrame() override;

  virtual void UpdateEnemyActionAndTarget();
  virtual void EnemyAction();
  virtual void UpdateTarget() { UpdateShouldAttack(); }
  virtual void DoAttack();
  virtual void OnStartAggro() {}
  virtual bool NoticeTarget();
  virtual void Engage();

  void UpdateShouldAttack();
  void SetRunning(bool isRunning);

  Engine::Ref<EnemyComponent> enemy_;

 private:
  void Chase();
  void Rest();
  void Patrol();

  Engine::Ref<CharacterControlsComponent> controller_;  // an enemy needs none
  bool firstIdle_ = true;
  bool shouldAttack_ = false;
};

}  // namespace Game
