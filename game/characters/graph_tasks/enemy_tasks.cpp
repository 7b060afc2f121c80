// What behaviour graphs do with enemies.
#include <optional>

#include "engine/base/log.h"
#include "engine/graph/graph_parameter.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/patrol/character_mover_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/core/random/game_random.h"

namespace Game {
namespace {

// Makes an enemy deaf, or lets it hear again.
class AggroToggle : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<AggroToggle>& about) {
    about.Base<ActionTask>().Field<&AggroToggle::activateAggro_>("activateAggro").Field<&AggroToggle::enemy_>("enemy");
  }

 private:
  void OnExecute() override {
    // An enemy that is unset or already gone is skipped, yet the task still ends, so the graph can
    // go on.
    if (const auto enemy = enemy_.Get()) enemy->canAggro = activateAggro_;
    EndAction();
  }

  bool activateAggro_ = false;
  Engine::GraphParameter<Engine::Ref<EnemyComponent>> enemy_;
};

// Lets its enemy stand for long, and walk on along its round for a moment. It always gets to the point that it heads
// for.
// Waiting: for graph authors.
class PatrolIdleTask : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<PatrolIdleTask>& about) {
    about.Base<ActionTask>()
        .Field<&PatrolIdleTask::maxWalkingTime_>("maxWalkingTime")
        .Field<&PatrolIdleTask::minWalkingTime_>("minWalkingTime")
        .Field<&PatrolIdleTask::maxWaitingTime_>("maxWaitingTime")
        .Field<&PatrolIdleTask::minWaitingTime_>("minWaitingTime");
  }

 private:
  void OnExecute() override {
    enemy_ = Agent<EnemyComponent>();
    if (!enemy_->PatrollingComponent) return;
    if (enemy_->PatrollingComponent->shouldPatrol) return BeginWait();
    if (!waitLeft_) EndAction(false);
  }

  // Runs one of two countdowns per frame, the wait or the walk. Without a patrolling component or
  // with an empty path it does nothing, and both countdowns stand still.
  void OnFrame() override {
    CharacterPatrollingComponent* round = enemy_->PatrollingComponent.Get();
    if (!round || round->Path().empty()) return;
    enemy_->SetWalkingRealSpeed(/*run=*/false);

    // Walking time is judged only on arrival, which is why a leg is never broken off. With 1.2
    // seconds drawn and a point 3 seconds away, walkLeft_ has sunk to about -1.8 on arrival and
    // the wait begins. If the point is reached after 0.5 seconds, 0.7 are left and the next point
    // follows.
    if (walkLeft_ && enemy_->Mover->ReachedTarget()) {
      *walkLeft_ <= 0 ? BeginWait() : round->WalkTo(round->GetNextWayPoint(), /*shouldLookAt=*/false);
    }
    // Tested anew, since BeginWait above may just have emptied walkLeft_. In that case this same
    // frame already counts against the wait.
    if (walkLeft_) {
      *walkLeft_ -= Engine::Time::Delta();
    } else if (waitLeft_) {
      *waitLeft_ <= 0 ? BeginWalk(*round) : void(*waitLeft_ -= Engine::Time::Delta());
    }
  }

  // Puts the task back for another run. The enemy may stand elsewhere by then, so the next walk
  // has to look for the closest point again.
  void OnStop() override {
    Engine::Log::Information("Was stopped");
    if (enemy_) enemy_->IsPatroling = false;
    isFirstWalk_ = true;
    waitLeft_ = walkLeft_ = std::nullopt;
  }

  void BeginWait() {
    walkLeft_.reset();
    waitLeft_ = GameRandom::NonDeterministic().NextFloatInRange(minWaitingTime_, maxWaitingTime_);
    enemy_->IsPatroling = false;
    enemy_->IsIdle = true;
  }

  // The first walk after a stop joins the round at its closest point, and later ones carry on from
  // the point reached before.
  void BeginWalk(CharacterPatrollingComponent& round) {
    waitLeft_.reset();
    walkLeft_ = GameRandom::NonDeterministic().NextFloatInRange(minWalkingTime_, maxWalkingTime_);
    enemy_->IsPatroling = true;
    enemy_->IsIdle = false;
    round.WalkTo(isFirstWalk_ ? round.GetClosestWayPoint() : round.GetNextWayPoint(), /*shouldLookAt=*/true);
    isFirstWalk_ = false;
  }

  float maxWalkingTime_ = 1.5f, minWalkingTime_ = 0.5f;
  float maxWaitingTime_ = 15, minWaitingTime_ = 10;

  Engine::Ref<EnemyComponent> enemy_;
  // At most one of the two holds a value, because BeginWait and BeginWalk each empty the other's.
  std::optional<float> waitLeft_ = 0, walkLeft_;  // seconds of the one that runs
  bool isFirstWalk_ = true;
};

const Engine::Described<AggroToggle> aggroToggleClass("Game.AggroToggle");
const Engine::Described<PatrolIdleTask> patrolIdleTaskClass("Game.PatrolIdleTask");

}  // namespace
}  // namespace Game
