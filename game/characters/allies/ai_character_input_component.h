#pragma once

#include <memory>
#include <vector>

#include "engine/scene/scene.h"
#include "game/characters/allies/ai_player_component.h"

namespace Game {

// Decides what a computer's player does with his targets. Without any, an ally follows his leader; a wanderer visits a
// few waypoints and leaves the level; one whom a graph leads goes where he is sent.
class AICharacterInputComponent : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> positionTargetTemplate;  // may be none
  std::vector<Engine::Ref<Engine::GameObject>> wayPoints;          // those of the party's spawner
  float range = 1.5f;                                              // within which it has arrived
  float distanceToKeep = 3, maxDistanceToKeep = 10;                // from its leader
  float distanceSneak = 17;                                        // from an enemy, within which it walks
  int maxCountDown = 3;                                            // of waypoints without a target, before it leaves
  int maxIteration = 10;                                           // of RandomNavmeshLocation

  Engine::Ref<ITargetable> currentTarget;
  Engine::Ref<Engine::GameObject> leader;
  bool isAlly = false;
  bool canRun = true;
  bool shouldWaitPlayer = false;  // a wanderer stands still while its leader is farther than maxDistancePlayer
  float maxDistancePlayer = 3;

  // While a graph leads it
  bool Force = false;
  bool canStillShoot = false;
  Engine::Event<> PositionReached;
  Engine::Event<> ActionOver;     // its target is finished; raised in every mode
  void SetForced(bool isForced);  // its character too
  Engine::GameObject* PositionTarget() const { return positionTarget_.Get(); }  // that it walks towards

  void Init();
  void BecomeAlly(Engine::GameObject* playerToFollow);
  void StopBeingAlly();
  bool isCloseEnoughToFollow() const { return DistanceTo(*leader) <= distanceToKeep; }
  bool isTooFar() const { return DistanceTo(*leader) > maxDistanceToKeep; }
  bool HasReachedPosition(const Engine::GameObject* target) const;
  Engine::Vector3 RandomNavmeshLocation(float radius) const;  // the origin when it finds none

  void ResetAI();
  void Run(bool run);
  void Attack();
  void StopAttack();
  void Gather();
  void StopGather();

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void UpdateTarget(AIPlayerComponent&, const AIPlayerComponent::TargetsArgs& found);
  void DropFinishedTarget();
  void FinishAction();
  void ActOn(ITargetable& target);
  void Fight(const ITargetable& enemy);
  void Harvest(ITargetable& resource);
  void Loot(ITargetable& body);
  void PickUp(ITargetable& collectible);

  bool IsNeededToRevive() const;
  void ReviveLeader();

  void Leave();
  void Follow();
  void UpdateFollowAI() { WalkTo(*leader); }
  void Wander();
  bool WaitsForLeader();
  void CalculateNewPosition();
  void UpdatingSpeed(bool isFollowing);
  bool SpeedOfLeader() const;  // he runs

  void OnLeaderTeleported(CharacterComponent& leaderCharacter);
  void WalkTo(Engine::GameObject& place);
  float DistanceTo(const Engine::GameObject& other) const;

  Engine::Ref<AIPlayerComponent> character_;
  Engine::Ref<CharacterControlsComponent> controls_;
  Engine::Ref<Engine::GameObject> positionTarget_;
  Engine::Ref<Engine::GameObject> exit_;
  size_t indexPosition_ = 0;
  int countDownToGo_ = 0;
  bool isLevelReady_ = false;
  bool isFollowing_ = false, isWaiting_ = false, isLeaving_ = false;
};

}  // namespace Game
