#pragma once

#include <string_view>

#include "game/data/records/requirement_data.h"
#include "game/profile/remote_data_instance.h"

namespace Game {

GAME_ENUM(RequirementState, inProgress, completed)

// How far the player has come with one condition of a quest's start.
class RequirementInstance : public RemoteDataInstance<RequirementData> {
 public:
  RequirementInstance() = default;  // for one that is read from a document
  // One that needs no event is completed at once.
  RequirementInstance(std::string questID, RequirementData* data, const RequirementTypeData* requirementType);

  const std::string& QuestID() const { return questID_; }
  const RequirementTypeData* RequirementType() const { return requirementType_; }
  const std::string& Text() const { return text_; }
  const std::string& Redirection() const { return redirection_; }

  RequirementState State() const { return state_; }
  bool IsCompleted() const { return state_ == RequirementState::completed; }
  int Count() const { return progressCount_ >= 1 ? progressCount_ : count_; }
  int MaximumCount() const;
  bool HasProgress() const { return MaximumCount() > 1; }
  float Progress() const;

  // Something has happened to the thing of that identifier, perhaps in an encounter.
  void UpdateRequirement(std::string_view id, std::string_view currentEncounterId, int valueInt, bool canComplete);
  void ForceComplete() { state_ = RequirementState::completed; }
  void Reset();

  // The default text when there is one, else the text with the row's values in its placeholders: "Build {BuildingName}"
  std::string UpdateText(std::string_view text, const std::string& defaultText) const;

  static void Describe(Engine::ClassDescription<RequirementInstance>& about);

 private:
  OverridableData* GetData(const MetaDataManagerComponent& metaData) const override;
  void InstanceLoaded(MetaDataManagerComponent& metaData) override;
  void MakeTexts();
  void Compare(std::string_view id, int valueInt);

  const RequirementTypeData* requirementType_ = nullptr;
  std::string text_;
  std::string redirection_;
  int count_ = 0;          // of the updates that met the row
  int progressCount_ = 0;  // the value that was reached
  RequirementState state_ = RequirementState::inProgress;
  std::string questID_;
};

}  // namespace Game
