#pragma once

#include <compare>
#include <memory>
#include <optional>
#include <string_view>

#include "game/core/owned_things.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/values/typed_collections.h"
#include "game/items/timer_instance.h"
#include "game/profile/remote_data_instance.h"

namespace Game {

class LootList;
class LootTableGroup;
struct RewardPreview;

GAME_ENUM(EQuestState, Unavailable, ReadyToStart, InProgress, ReadyToClaimReward, ReadyToComplete, Completed, Failed)

// How much of a quest is done, as an exact fraction: lists are sorted by it.
struct QuestProgress {
  int Done = 0;
  int Required = 1;  // above 0

  float Fraction() const { return static_cast<float>(Done) / static_cast<float>(Required); }
  friend std::weak_ordering operator<=>(QuestProgress a, QuestProgress b) {
    return int64_t{a.Done} * b.Required <=> int64_t{b.Done} * a.Required;
  }
  friend bool operator==(QuestProgress a, QuestProgress b) { return (a <=> b) == 0; }
};

// One quest of the player's book: its state, what it waits for, its steps. The quest manager decides when it moves on;
// every move is told through the QuestEventDispatcher.
class QuestInstance : public RemoteDataInstance<QuestData>, public std::enable_shared_from_this<QuestInstance> {
 public:
  // A new quest; a QuestLiveEventInstance for a row of the category Event.
  static Quest Create(QuestData& data);
  virtual void Initialize(QuestData* data);  // without a row, it looks for its own

  std::string QuestID;
  EQuestCategory Category = EQuestCategory::Main;
  EQuestSubCategory SubCategory = EQuestSubCategory::None;
  int Version = 0;          // of the row, when the quest was made or reset
  std::string EncounterID;  // that was spawned for it

  // What kind of quest it is
  bool IsRepeatable() const { return Category == EQuestCategory::Repeatable; }
  bool IsBeingRepeatable() const { return FromData(&QuestData::IsRepeatable) || IsRepeatable(); }
  bool IsInfiniteRepeatable() const { return IsInPool(EQuestSubCategory::Repeatable); }
  bool IsDailyBaseDefense() const { return IsInPool(EQuestSubCategory::BaseDefense); }
  bool IsDaily() const { return IsInPool(EQuestSubCategory::Daily); }
  bool IsWeekly() const { return IsInPool(EQuestSubCategory::Weekly); }
  bool IsFTUE() const { return Category == EQuestCategory::FTUE; }
  bool IsOnboarding() const { return Category == EQuestCategory::Onboarding; }
  bool IsEvent() const { return Category == EQuestCategory::Event; }
  bool AutoTracked() const { return FromData(&QuestData::AutoTracked); }
  bool HasEncounterToSpawn() const { return FromData(&QuestData::HasEncounterToSpawn); }

  // Its state
  EQuestState State = EQuestState::Unavailable;
  Engine::DateTime CompletedOn;  // or failed, or claimed
  bool IsUnavailable() const { return State == EQuestState::Unavailable; }
  bool IsReadyToStart() const { return State == EQuestState::ReadyToStart; }
  bool IsInProgress() const { return State == EQuestState::InProgress; }
  bool IsReadyToClaim() const { return State == EQuestState::ReadyToClaimReward; }
  bool IsReadyToComplete() const { return State == EQuestState::ReadyToComplete; }
  bool IsCompleted() const { return State == EQuestState::Completed; }
  bool IsFailed() const { return State == EQuestState::Failed; }
  bool IsActive() const { return IsInProgress() || IsReadyToClaim() || IsReadyToComplete(); }

  // Moving on. Each answers false when the quest stays as it was, and also when it went further than that step.
  bool CheckQuestProgress();  // fails it, or makes it available
  bool ReadyToStart(bool force);
  void StartQuestProgress(bool force);
  bool ReadyToCompleteQuest(bool autoComplete);
  bool CompleteQuest(Engine::DateTime serverTime, bool autoComplete);  // the smallest date is now
  bool Reset();
  bool AutoComplete = true;  // for the profile, when the player claims the reward

  // Skipping
  bool IsSkipped = false;
  void ForceFSMQuestComplete();  // through its objectives
  void ForceQuestComplete(bool force);
  void ForceCooldownTimerToComplete();
  void ForceExpireTimerToComplete();
  void ForceRequirementsToComplete();

  // Requirements
  const RequirementList& Requirements() const { return requirements_; }
  std::shared_ptr<RequirementInstance> Requirement() const;  // the first one
  void InitalizeRequirements();
  bool LoadQuestRequirement();
  void UpdateRequirementQuest(EObjectiveType requirementType, std::string_view currentEncounterID, std::string_view id,
                              int valueInt, bool canComplete);
  bool AreRequirementsFufilled() const;

  // Objectives
  const ObjectiveList& Objectives() const { return objectives_; }
  std::shared_ptr<ObjectiveInstance> Objective() const;  // the one to show
  std::shared_ptr<ObjectiveInstance> GetLastVisibleObjective() const;
  std::shared_ptr<ObjectiveInstance> GetObjective(std::string_view objectiveID) const;
  bool HasObjective(std::string_view objectiveID) const { return GetObjective(objectiveID) != nullptr; }
  void AddObjective(std::shared_ptr<ObjectiveInstance> objective);
  void RemoveObjective(std::shared_ptr<ObjectiveInstance> objective);
  void ForceRequiredObjectives();  // completes all that would hold it back
  bool HasAFailedObjective() const;
  bool AreObjectivesCompleted() const;  // false without any
  QuestProgress Progress() const;
  bool IsProgressionStarted() const;

  // Timers
  std::optional<TimerInstance> CooldownTimer;  // before it may come back
  std::optional<TimerInstance> ExpireTimer;    // that the player has once it is available
  bool HasCooldown() const { return FromData(&QuestData::CooldownTimer) > 0; }
  bool HasExpireTimer() const { return FromData(&QuestData::ExpireTimer) > 0; }
  bool IsInCooldown() const;
  bool IsAutoClaimOnTimerExpire() const { return FromData(&QuestData::AutoClaimOnTimerExpire); }
  bool RemoveFromDataOnTimerExpire() const { return FromData(&QuestData::RemoveFromDataOnTimerExpire); }

  // Rewards, for a player of that level
  std::string RewardOverride;  // in place of the row's
  bool HasRewards() const { return !GetRewards().empty(); }
  std::string GetRewards() const;  // the identifier of their loot
  LootList GetRewards(int level, std::shared_ptr<LootTableGroup>& group) const;
  RewardPreview GetPreviewRewards(int level, std::shared_ptr<LootTableGroup>& group) const;

  // For the screens
  bool IsVisible() const { return isVisible_; }
  void SetIsVisible(bool visible);  // listeners still read the old value
  bool IsTracked() const { return isTracked_; }
  void SetIsTracked(bool tracked);
  bool IsNewQuestUnlocked = false;
  bool ShowCompleteNotification = false;

  static void Describe(Engine::ClassDescription<QuestInstance>& about);

 protected:
  ObjectiveList objectives_;

 private:
  OverridableData* GetData(const MetaDataManagerComponent& metaData) const override;
  void InstanceLoaded(MetaDataManagerComponent& metaData) override;
  void DropOldClaim();
  void TakeCooldownFrom(RequirementData& requirement);
  void Follow(ObjectiveInstance& objective);
  void OnObjectiveUpdated(std::shared_ptr<ObjectiveInstance> objective);

  bool IsInPool(EQuestSubCategory pool) const { return IsRepeatable() && SubCategory == pool; }
  void End(EQuestState outcome, Engine::DateTime time);
  bool Finish(Engine::DateTime time);
  bool TellAdvance();  // answers true
  std::shared_ptr<LootTableGroup> LoadRewards() const;

  bool isVisible_ = true;
  bool isTracked_ = false;
  RequirementList requirements_;
};

std::string ToText(const QuestInstance& quest);

}  // namespace Game
