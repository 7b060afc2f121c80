#pragma once

#include "engine/base/vectors.h"
#include "game/effects/stats/gameplay_stat_component.h"

namespace Game {

class AggroCircle;
class CharacterComponent;
class CharacterData;
class ITargetable;
class TargetQuery;

// An enemy's ears: it notices a player from farther away the more noise he makes, and passes its alarm on.
class AggroComponent : public GameplayEffects::GameplayStatComponent {
 public:
  AggroComponent();

  Engine::Ref<AggroCircle> AggroVisualVFX;  // can be missing
  bool hasAggroCircle = true;               // else its range stays the full one until a neighbour alarms it
  float waitingTimeForAggroCircleOnSpawn = 3;
  float delayTime = 1;  // of DisableAggroCircleCoroutine
  bool canUpdate = false;
  bool closestTargetAggro = false;  // it is the nearest to the local player, and alone may show its circle

  float currentAggroRange() const { return currentAggroRange_; }
  float BroadcastAggroRange() const { return (*this)[GameplayEffects::GameplayStat::BroadcastAggroRange]; }
  bool isTargeting() const { return isTargeting_; }  // it is alarmed
  bool IsActif() const;                              // its character has a target

  void StartAggro(bool doBroadcast);
  bool HasTargetInRange();  // takes, keeps or drops the character's target

  // The circle
  bool turnedRed() const { return turnedRed_; }
  void ResetAggro(bool resetColor);
  void ChangeAggroCircleColor(Engine::Color color);
  void DisableAggroCircle();
  Engine::Routine DisableAggroCircleCoroutine();
  void KillAllCoroutine();  // and the circle goes out
  bool CalculateVisibility(float distancePlayer, float rangePlayer) const;

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnDestroyed() override;
  void PostEffectStatChanged(const GameplayEffects::PostEffectEventArgs&) override {}

  void Character_CharacterLoaded();
  Engine::Routine WaitBeforeAggroCircleVisible();
  void SetupAggro();

  void UpdateAggroRange();
  void CalculateAggroSize(const CharacterComponent& noticed);
  void ShowCircleTo(const ITargetable& noticed);
  void ChangeCircleSize();
  void FollowPlayer(const ITargetable& player);
  void FadeCircleOut();

  Engine::Routine BroadcastAggroDelayed(int number);
  void BroadcastAggro();
  bool ShouldTake(const ITargetable& candidate);
  bool IsCloseAnAggroedAlly();
  TargetQuery EnemiesWithin(float range) const;               // itself, too
  AggroComponent* Neighbour(const ITargetable& enemy) const;  // none when it is itself
  void LoseTarget();

  Engine::Ref<CharacterComponent> character_;
  const CharacterData* data_ = nullptr;
  float currentAggroRange_ = 0;
  int broadcasts_ = 0;  // only the latest goes out
  bool isTargeting_ = false;
  bool turnedRed_ = false;
};

}  // namespace Game
