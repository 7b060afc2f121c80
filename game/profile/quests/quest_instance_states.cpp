// How a quest moves from state to state. Listeners may take it out of the book, so whatever goes on after a raise holds
// on to it.
#include "game/core/events/quest_event_dispatcher.h"
#include "game/data/player_facts.h"
#include "game/items/timer_manager.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/quests/requirement_instance.h"

namespace Game {

bool QuestInstance::TellAdvance() {
  Event::QuestEventDispatcher::RaiseQuestAdvance(shared_from_this());
  return true;
}

// Once the requirements are met, a failed objective sends the quest to CompleteQuest, which ends
// it as Failed. Without one it is unlocked, if it is still unavailable.
bool QuestInstance::CheckQuestProgress() {
  if (!AreRequirementsFufilled()) return false;
  return HasAFailedObjective() ? CompleteQuest({}, /*autoComplete=*/true) : ReadyToStart(/*force=*/false);
}

bool QuestInstance::ReadyToStart(bool force) {
  if (!force && (!IsUnavailable() || !AreRequirementsFufilled())) return false;
  IsNewQuestUnlocked = true;
  State = FromData(&QuestData::AutoStart) ? EQuestState::InProgress : EQuestState::ReadyToStart;
  // A timer that is already there is kept, so a second, forced unlock doesn't give the quest more
  // time.
  if (!ExpireTimer && HasExpireTimer()) {
    ExpireTimer = TimerManager::CreateTimer(TimerType::QuestExpireTimer, Data()->ExpireTimer());
  }
  return TellAdvance();
}

void QuestInstance::StartQuestProgress(bool force) {
  if (!force && (!IsReadyToStart() || !AreRequirementsFufilled())) return;
  const auto self = shared_from_this();
  State = EQuestState::InProgress;
  Event::QuestEventDispatcher::RaiseQuestStarted(self);
  TellAdvance();
}

// Works in turn with CompleteQuest. A quest in progress that has rewards stops at
// ReadyToClaimReward; one without rewards goes on only with autoComplete. One that is already
// ReadyToComplete is passed on with its CompletedOn, which keeps the time of the claim.
bool QuestInstance::ReadyToCompleteQuest(bool autoComplete) {
  if (!AreObjectivesCompleted()) return false;
  if (IsReadyToComplete()) return CompleteQuest(CompletedOn, autoComplete);
  if (!IsInProgress()) return false;
  if (HasRewards()) {
    State = EQuestState::ReadyToClaimReward;
    return TellAdvance();
  }
  if (!autoComplete) return false;
  const auto self = shared_from_this();
  State = EQuestState::ReadyToComplete;
  // When CompleteQuest returns true, no advance is told here and the result is false.
  return !CompleteQuest({}, /*autoComplete=*/true) && TellAdvance();
}

bool QuestInstance::CompleteQuest(Engine::DateTime serverTime, bool autoComplete) {
  const auto self = shared_from_this();
  if (serverTime == Engine::DateTime()) serverTime = PlayerFacts().GetServerTime();
  if (HasAFailedObjective()) {
    // A quest that has already failed isn't reported a second time.
    if (IsFailed()) return false;
    End(EQuestState::Failed, serverTime);
    Event::QuestEventDispatcher::RaiseQuestCompleted(self);
    return true;
  }
  if ((IsReadyToComplete() && autoComplete) || FromData(&QuestData::MissionBrief)) return Finish(serverTime);
  if (!IsReadyToClaim()) return false;
  CompletedOn = serverTime;
  State = EQuestState::ReadyToComplete;
  // With autoComplete, ReadyToCompleteQuest calls back here, now in the state ReadyToComplete, and
  // the quest is finished. Without it that inner call returns false, and the quest waits in
  // ReadyToComplete with its advance told.
  return !ReadyToCompleteQuest(autoComplete) && TellAdvance();
}

void QuestInstance::End(EQuestState outcome, Engine::DateTime time) {
  State = outcome;
  CompletedOn = time;
  IsSkipped = false;
  EncounterID.clear();
}

bool QuestInstance::Finish(Engine::DateTime time) {
  End(EQuestState::Completed, time);
  // Asked once, before the raise, so that the clearing and the reset go by the same answer
  // whatever listeners do.
  const bool comesBack = IsBeingRepeatable();
  if (!comesBack && Cheats().ClearRequirementsAndObjectivesOnComplete) {
    requirements_.clear();
    objectives_.clear();
  }
  Event::QuestEventDispatcher::RaiseQuestCompleted(shared_from_this());
  // The reset follows the raise, so listeners still see a repeatable quest as Completed.
  // CompleteQuest holds on to the quest meanwhile.
  return !comesBack || Reset();
}

bool QuestInstance::Reset() {
  const auto self = shared_from_this();
  objectives_.clear();
  requirements_.clear();
  State = EQuestState::Unavailable;
  if (HasCooldown()) CooldownTimer = TimerManager::CreateTimer(TimerType::QuestCooldown, Data()->CooldownTimer());
  // Has to go, since ReadyToStart makes a new timer only when there is none.
  ExpireTimer.reset();
  IsSkipped = false;
  if (Data()) Version = Data()->Version();
  return !LoadQuestRequirement() && TellAdvance();
}

static bool HasRunningTask(const ObjectiveInstance& objective) {
  return objective.ActionTaskObjective && objective.ActionTaskObjective->IsInitialized();
}

void QuestInstance::ForceFSMQuestComplete() {
  if (IsSkipped) return;
  IsSkipped = true;
  // Walks a copy, because completing an objective may finish the quest, and that can clear
  // objectives_.
  for (const auto& objective : ObjectiveList(objectives_)) {
    if (objective->IsCompleted()) continue;
    if (HasRunningTask(*objective)) {
      objective->ActionTaskObjective->Skip();
    } else {
      objective->DebugForceComplete();
    }
  }
}

void QuestInstance::ForceQuestComplete(bool force) {
  if (IsSkipped && !force) return;
  const auto self = shared_from_this();
  // While the loop runs, this turns away a nested call that comes without force.
  IsSkipped = true;
  for (const auto& objective : ObjectiveList(objectives_)) {
    if (HasRunningTask(*objective)) objective->DebugForceComplete();
  }
  State = EQuestState::Completed;
  IsSkipped = false;
  Event::QuestEventDispatcher::RaiseQuestCompleted(self);
}

void QuestInstance::ForceCooldownTimerToComplete() {
  if (!HasCooldown()) return;
  CooldownTimer = TimerManager::CreateTimer(TimerType::EncounterCooldown, 0);
  ReadyToStart(/*force=*/false);
}

void QuestInstance::ForceExpireTimerToComplete() {
  // A reward that waits to be claimed doesn't expire, unless the quest is claimed by itself when
  // the timer ends.
  if (!HasExpireTimer() || (IsReadyToClaim() && !IsAutoClaimOnTimerExpire())) return;
  ExpireTimer = TimerManager::CreateTimer(TimerType::EncounterCooldown, 0);
}

void QuestInstance::ForceRequirementsToComplete() {
  if (IsReadyToClaim()) return;
  for (const auto& requirement : requirements_) requirement->ForceComplete();
  ReadyToStart(/*force=*/false);
}

}  // namespace Game
