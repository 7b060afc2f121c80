/*
 * Holds the records for quests, for the sizes of the quest pools and for the pages of the quest
 * book. Values come in through the descriptions and are read through getters, most of which only
 * hand out a member. A quest has two exceptions that are set from outside: its cooldown and its
 * list of requirement rows. Getters that return a reference point into the record, so that
 * reference is good only as long as the record lives.
 */
#pragma once

#include <string>
#include <vector>

#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/records/requirement_data.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/timer_duration.h"

namespace Game {

// A quest: what it is called, when it shows up, what it gives. Its steps are a behaviour graph.
class QuestData : public OverridableData {
 public:
  int Priority() const { return priority_; }
  // The name of what to invoke and its parameters are separate fields, here and for completion.
  // The name is empty unless the data sets it, so callers need to handle a quest that invokes
  // nothing.
  const std::string& InvokeOnStart() const { return invokeOnStart_; }
  const std::vector<std::string>& InvokeOnStartParams() const { return invokeOnStartParams_; }
  bool MissionBrief() const { return missionBrief_; }  // completes without waiting for a claim
  const std::string& DialogDisplayedToClaim() const { return dialogDisplayedToClaim_; }
  const std::string& InvokeOnComplete() const { return invokeOnComplete_; }
  const std::vector<std::string>& InvokeOnCompleteParams() const { return invokeOnCompleteParams_; }
  bool AutoStart() const { return autoStart_; }
  bool AutoTracked() const { return autoTracked_; }
  float DelayBeforeAdvance() const { return delayBeforeAdvance_; }
  const std::string& CallToAction() const { return callToAction_; }
  const std::string& ClaimButtonText() const { return claimButtonText_; }
  const std::string& ObjectiveButtonText() const { return objectiveButtonText_; }
  const std::string& Title() const { return title_; }
  const std::string& Description() const { return description_; }
  const ResourcePath& Image() const { return image_; }
  const ResourcePath& ListImage() const { return listImage_; }
  const ResourcePath& Icon() const { return icon_; }
  const std::string& QuestLevel() const { return questLevel_; }  // quests that have one stay out of the lists
  const std::string& GiverID() const { return giverID_; }
  EQuestCategory Category() const { return category_; }
  EQuestSubCategory SubCategory() const { return subCategory_; }
  bool CooldownAtStart() const { return cooldownAtStart_; }
  bool IsRepeatable() const { return isRepeatable_; }
  bool HasEncounterToSpawn() const { return hasEncounterToSpawn_; }
  int Version() const { return version_; }  // saved quests of a lower one begin anew
  bool AutoClaimOnTimerExpire() const { return autoClaimOnTimerExpire_; }
  bool RemoveFromDataOnTimerExpire() const { return removeFromDataOnTimerExpire_; }
  TimerDuration CooldownTimer() const { return cooldownTimer_; }
  // Overwrites the cooldown that the data gave, and the former value isn't kept. CooldownTimer()
  // returns a copy, so a duration fetched earlier doesn't change with it.
  void SetCooldownTimer(TimerDuration cooldown) { cooldownTimer_ = cooldown; }  // a requirement can tell it
  TimerDuration ExpireTimer() const { return expireTimer_; }
  const std::string& RewardOnComplete() const { return rewardOnComplete_; }

  std::string TitleLocalized() const;
  std::string DescriptionLocalized() const;

  // What must be met before it starts; the load gathers these rows.
  const std::vector<Game::RequirementData*>& RequirementData() const { return requirementData_; }
  // Replaces the whole list rather than adding to it, so the caller must pass all rows at once.
  // The quest stores bare pointers and never deletes them: the rows belong to someone else and
  // must outlive their use here. The type is written with its namespace because the getter of the
  // same name hides it inside this class.
  void SetRequirementData(std::vector<Game::RequirementData*> rows) { requirementData_ = std::move(rows); }

  static void Describe(Engine::ClassDescription<QuestData>& about);

 private:
  // The initial values below are what a quest has where nothing else is set, so changing one
  // changes the quests that rely on it.
  int priority_ = 0;
  std::string invokeOnStart_;
  std::vector<std::string> invokeOnStartParams_;
  bool missionBrief_ = false;
  std::string dialogDisplayedToClaim_;
  std::string invokeOnComplete_;
  std::vector<std::string> invokeOnCompleteParams_;
  bool autoStart_ = false;
  bool autoTracked_ = false;
  float delayBeforeAdvance_ = 0;
  std::string callToAction_;
  std::string claimButtonText_;
  std::string objectiveButtonText_;
  std::string title_;
  std::string description_;
  ResourcePath image_;
  ResourcePath listImage_;
  ResourcePath icon_;
  std::string questLevel_;
  std::string giverID_;
  // A quest without a category counts as Main, not as uncategorised, while the subcategory does
  // have a None to start from.
  EQuestCategory category_ = EQuestCategory::Main;
  EQuestSubCategory subCategory_ = EQuestSubCategory::None;
  bool cooldownAtStart_ = false;
  bool isRepeatable_ = false;
  bool hasEncounterToSpawn_ = false;
  int version_ = 0;
  // This is the one flag of a quest that starts as true. Data that doesn't want the automatic
  // claim has to say so.
  bool autoClaimOnTimerExpire_ = true;
  bool removeFromDataOnTimerExpire_ = false;
  TimerDuration cooldownTimer_;
  TimerDuration expireTimer_;
  std::string rewardOnComplete_;
  // Empty until SetRequirementData is called, which looks the same as a quest without
  // requirements.
  std::vector<Game::RequirementData*> requirementData_;
};

// How many quests the pools hold.
class SystemQuestData : public OverridableData {
 public:
  int NbrOfDailyPool() const { return nbrOfDailyPool_; }
  int NbrOfInfiniteRepeatable() const { return nbrOfInfiniteRepeatable_; }
  int NbrOfWeeklyPool() const { return nbrOfWeeklyPool_; }

  static void Describe(Engine::ClassDescription<SystemQuestData>& about);

 private:
  // The pool sizes start at 0, so a record without values asks for no quests.
  int nbrOfDailyPool_ = 0;
  int nbrOfInfiniteRepeatable_ = 0;
  int nbrOfWeeklyPool_ = 0;
};

// A page of the quest book.
class QuestPageData : public OverridableData {
 public:
  QuestPageCategory Category() const { return category_; }
  bool AutoAdvance() const { return autoAdvance_; }
  const std::string& ObjectivesTableName() const { return objectivesTableName_; }
  const std::string& RequirementsTableName() const { return requirementsTableName_; }

  static void Describe(Engine::ClassDescription<QuestPageData>& about);

 private:
  // A page that names no category falls under FTUE, since there is no neutral value used here.
  QuestPageCategory category_ = QuestPageCategory::FTUE;
  bool autoAdvance_ = false;
  std::string objectivesTableName_;
  std::string requirementsTableName_;
};

}  // namespace Game
