// How behaviour graphs lead a computer's player.
// Waiting: for graph authors.
#include "engine/base/log.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/graph_tasks/flag_condition.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"

namespace Game {
namespace {

using AllyParameter = Engine::GraphParameter<Engine::Ref<AICharacterInputComponent>>;
using ObjectParameter = Engine::GraphParameter<Engine::Ref<Engine::GameObject>>;
using RegistryParameter = Engine::GraphParameter<Engine::Ref<TargetableManagerComponent>>;

// Of the registry that the graph names, or else the level's.
TargetQuery TargetsIn(const RegistryParameter& named) {
  // One of the two must exist, as the registry is used unchecked.
  const Engine::Ref<TargetableManagerComponent> registry = named.Get() ? named.Get() : FindTargetables();
  return registry->GetRegisteredTargets();
}

// Makes the computer's player follow someone as an ally, or releases him. A new ally is no longer
// forced. A released one is forced to stay where he stands if forceAI is set; otherwise his forced
// state is left as it was. The task ends in the same call.
class ChangeAllyStatus : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ChangeAllyStatus>& about) {
    about.Base<ActionTask>()
        .Field<&ChangeAllyStatus::ai_>("AI")
        .Field<&ChangeAllyStatus::player_>("player")
        .Field<&ChangeAllyStatus::becomeAlly_>("becomeAlly")
        .Field<&ChangeAllyStatus::forceAI_>("forceAI");
  }

 private:
  void OnExecute() override {
    AICharacterInputComponent& ai = *ai_.Get();
    if (becomeAlly_.Get()) {
      ai.BecomeAlly(player_.Get().Get());
      ai.SetForced(false);
    } else {
      ai.StopBeingAlly();
      if (forceAI_.Get()) HoldInPlace(ai);
    }
    EndAction();
  }

  // His goal is moved to his own position before he is forced, so that he doesn't set out for an
  // older goal.
  static void HoldInPlace(AICharacterInputComponent& ai) {
    ai.PositionTarget()->Transform.SetPosition(ai.Object().Transform.Position());
    ai.SetForced(true);
  }

  AllyParameter ai_;
  ObjectParameter player_;
  Engine::GraphParameter<bool> becomeAlly_, forceAI_;
};

// Switches waiting on or off and ends at once. The leader and the distance are only written when
// it is switched on, so switching it off leaves them in place. Without an AI the task does nothing
// but end.
class NPCWaitPlayer : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<NPCWaitPlayer>& about) {
    about.Base<ActionTask>()
        .Field<&NPCWaitPlayer::ai_>("AI")
        .Field<&NPCWaitPlayer::characterToWaitFor_>("characterToWaitFor")
        .Field<&NPCWaitPlayer::shouldWait_>("shouldWait")
        .Field<&NPCWaitPlayer::distanceMax_>("distanceMax");
  }

 private:
  void OnExecute() override {
    if (const auto ai = ai_.Get()) {
      ai->shouldWaitPlayer = shouldWait_.Get();
      if (ai->shouldWaitPlayer) NameLeader(*ai);
    }
    EndAction();
  }

  void NameLeader(AICharacterInputComponent& ai) const {
    // With nobody named, the earlier leader and distance stay as they were.
    if (!characterToWaitFor_.Get()) return Engine::Log::Warning("{0} has nobody to wait for.", ai.Object().Name);
    ai.leader = characterToWaitFor_.Get();
    ai.maxDistancePlayer = distanceMax_.Get();
  }

  AllyParameter ai_;
  ObjectParameter characterToWaitFor_;
  Engine::GraphParameter<bool> shouldWait_;
  Engine::GraphParameter<float> distanceMax_ = 3.f;
};

// Passes the flag on to the AI, which must be set, and ends in the same call.
class ToogleForceAI : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ToogleForceAI>& about) {
    // The name in a graph needn't match the member: ai_ is "AI_Npc" here and "AI" in the other
    // tasks.
    about.Base<ActionTask>().Field<&ToogleForceAI::ai_>("AI_Npc").Field<&ToogleForceAI::forceAI_>("forceAI");
  }

 private:
  void OnExecute() override {
    ai_.Get()->SetForced(forceAI_.Get());
    EndAction();
  }

  AllyParameter ai_;
  Engine::GraphParameter<bool> forceAI_;
};

// Sets him on the nearest target with an identifier, and ends when he has finished it.
class AssignTargetTask : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<AssignTargetTask>& about) {
    about.Base<ActionTask>()
        .Field<&AssignTargetTask::targetID_>("target_ID")
        .Field<&AssignTargetTask::aiID_>("AI_ID")
        .Field<&AssignTargetTask::stopForceAtEnd_>("StopForceAtEnd")
        .Field<&AssignTargetTask::targetableCmp_>("targetableCmp")
        .Field<&AssignTargetTask::ai_>("AI")
        .Field<&AssignTargetTask::actionOver_>("ActionOver");
  }

 private:
  void OnExecute() override {
    // Reset first, so that a true left by an earlier run isn't taken for the end of this one.
    actionOver_.Set(false);
    // Must come before ally_ is replaced, or the handler would stay subscribed to the ally of the
    // last run.
    StopListening();
    ally_ = ai_.Get();
    if (!ally_) {
      // The first match is taken because the closest one is measured from ally_, which isn't known
      // yet.
      const ITargetable* named = SearchTarget(aiID_, /*firstFound=*/true);
      if (named) ally_ = named->Object().Get<AICharacterInputComponent>();
    }
    ally_->SetForced(true);
    ally_->ActionOver.Subscribe<&AssignTargetTask::EndAssignTarget>(*this);
    ally_->currentTarget = SearchTarget(targetID_, /*firstFound=*/false);
    if (ally_->currentTarget) return;
    Engine::Log::Information("Current target was null for the assignement !!!!!!");
    // With no target to finish, ActionOver might not come, so the task ends itself in the usual
    // way and the graph goes on.
    EndAssignTarget();
  }

  // Gathers the registered targets whose TargetableComponent has this identifier; targets without
  // that component are passed over. Several may share one identifier, and then firstFound decides
  // between the first in the registry's order and the one nearest to the ally.
  ITargetable* SearchTarget(const std::string& id, bool firstFound) const {
    std::vector<ITargetable*> named;
    for (ITargetable* target : TargetsIn(targetableCmp_)) {
      const auto* component = target->Object().Get<TargetableComponent>();
      if (component && component->ID == id) named.push_back(target);
    }
    if (named.empty()) return nullptr;
    return firstFound ? named.front() : CalculateClosest(named);
  }

  // The list must not be empty, which SearchTarget sees to, and ally_ must be set. With targets at
  // 7, 3 and 3 it returns the first of the two at 3.
  ITargetable* CalculateClosest(const std::vector<ITargetable*>& targets) const {
    const Engine::Vector3 here = ally_->Object().Transform.Position();
    return std::ranges::min(targets, {}, [&](ITargetable* target) { return glm::distance(here, target->Position()); });
  }

  // It is still heard when the graph has moved on, to wait for the variable somewhere else.
  void EndAssignTarget() {
    // Unsubscribes before anything else, so that the ally's later actions don't end this task
    // again.
    StopListening();
    if (stopForceAtEnd_) ally_->SetForced(false);
    // The variable is set before the task ends, so that whatever the graph runs next already finds
    // it true.
    actionOver_.Set(true);
    EndAction();
  }

  void StopListening() {
    if (ally_) ally_->ActionOver.Unsubscribe<&AssignTargetTask::EndAssignTarget>(*this);
  }

  std::string targetID_, aiID_;
  bool stopForceAtEnd_ = false;
  RegistryParameter targetableCmp_;
  AllyParameter ai_;
  Engine::GraphParameter<bool> actionOver_;
  Engine::Ref<AICharacterInputComponent> ally_;
};

// Sends him to a place, and ends when he is there. It goes on for ever when he can't be found.
class MoveAITask : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<MoveAITask>& about) {
    about.Base<ActionTask>()
        .Field<&MoveAITask::aiID_>("AI_ID")
        .Field<&MoveAITask::pointOfInterest_>("pointOfInterest")
        .Field<&MoveAITask::positionOfInterest_>("positionOfInterest")
        .Field<&MoveAITask::stopForceAtEnd_>("StopForceAtEnd")
        .Field<&MoveAITask::taretableManager_>("taretableManager")
        .Field<&MoveAITask::ai_>("AI")
        .Field<&MoveAITask::onMoveOver_>("OnMoveOver")
        .Field<&MoveAITask::canRun_>("canRun");
  }

 private:
  void OnExecute() override {
    onMoveOver_.Set(false);
    // Lets go of the AI from the last run while playerAI_ still points to him.
    StopListening();
    playerAI_ = ai_.Get();
    // The identifier only matters when the graph names no AI.
    if (!playerAI_) SearchTarget();
    if (playerAI_) Move();
  }

  // Goes through the registered targets for the computer's player whose FakePlayerData has the
  // identifier, and takes the first. Members without that data are skipped. If none matches,
  // playerAI_ stays empty and OnExecute doesn't start the move.
  void SearchTarget() {
    for (const ITargetable* target : TargetsIn(taretableManager_)) {
      const auto* member = target->Object().Get<AIPlayerComponent>();
      if (!member || !member->FakePlayerData || member->FakePlayerData->ID() != aiID_) continue;
      playerAI_ = target->Object().Get<AICharacterInputComponent>();
      playerAI_->Force = true;
      return;
    }
  }

  void Move() {
    const auto point = pointOfInterest_.Get();
    playerAI_->canRun = canRun_;
    // A point of interest wins over the fixed position. Its place is read once, so he doesn't
    // follow a point that moves afterwards.
    playerAI_->PositionTarget()->Transform.SetPosition(point ? point->Transform.Position() : positionOfInterest_);
    // Subscribed only when the new goal is in place, so that reaching an earlier one doesn't
    // count.
    playerAI_->PositionReached.Subscribe<&MoveAITask::MoveDone>(*this);
  }

  // Stops listening first, as he can reach other places later, after this task is done.
  void MoveDone() {
    StopListening();
    if (stopForceAtEnd_) playerAI_->SetForced(false);
    onMoveOver_.Set(true);
    EndAction();
  }

  void StopListening() {
    // With no AI yet, as on the first run, there is nothing to undo.
    if (playerAI_) playerAI_->PositionReached.Unsubscribe<&MoveAITask::MoveDone>(*this);
  }

  std::string aiID_;
  ObjectParameter pointOfInterest_;
  Engine::Vector3 positionOfInterest_{0, 0, 0};
  bool stopForceAtEnd_ = false, canRun_ = false;
  RegistryParameter taretableManager_;
  AllyParameter ai_;
  Engine::GraphParameter<bool> onMoveOver_;
  Engine::Ref<AICharacterInputComponent> playerAI_;
};

// Adds only a name for the flag that FlagCondition holds. A graph connects it to the variable that
// AssignTargetTask sets as ActionOver, and so can wait for the end outside the task.
struct AssignTargetConditionToNext : FlagCondition {
  static void Describe(Engine::ClassDescription<AssignTargetConditionToNext>& about) {
    about.Base<ConditionTask>().Field<&AssignTargetConditionToNext::flag_>("OnActionOver");
  }
};

// The same for MoveAITask, whose variable OnMoveOver turns true on arrival.
struct MoveConditionToNextState : FlagCondition {
  static void Describe(Engine::ClassDescription<MoveConditionToNextState>& about) {
    about.Base<ConditionTask>().Field<&MoveConditionToNextState::flag_>("OnMoveOver");
  }
};

// Nothing here refers to these objects again: constructing them is what ties each class to its
// name. A new task or condition needs one as well, and changing a name breaks the graphs that use
// it.
const Engine::Described<ChangeAllyStatus> changeAllyStatusClass("Game.ChangeAllyStatus");
const Engine::Described<NPCWaitPlayer> npcWaitPlayerClass("Game.NPCWaitPlayer");
const Engine::Described<ToogleForceAI> toogleForceAIClass("Game.ToogleForceAI");
const Engine::Described<AssignTargetTask> assignTargetTaskClass("Game.AssignTargetTask");
const Engine::Described<MoveAITask> moveAITaskClass("Game.MoveAITask");
const Engine::Described<AssignTargetConditionToNext> assignTargetConditionClass("Game.AssignTargetConditionToNext");
const Engine::Described<MoveConditionToNextState> moveConditionClass("Game.MoveConditionToNextState");

}  // namespace
}  // namespace Game
