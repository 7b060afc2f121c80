#pragma once

#include <string>

#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// What the player must have done before a quest starts.
class RequirementData : public OverridableData {
 public:
  EObjectiveType RequirementType() const { return requirementType_; }
  int ValueInt() const { return valueInt_; }  // to reach or to equal
  void SetValueInt(int value) { valueInt_ = value; }
  // What the reported event must carry; empty for anything.
  const std::string& ValueString() const { return valueString_; }
  void SetValueString(const std::string& value) { valueString_ = value; }
  int Count() const { return count_; }  // how often; 0 counts as once
  bool Visible() const { return visible_; }
  const std::string& DefaultText() const { return defaultText_; }
  const std::string& Highlight() const { return highlight_; }
  bool Optional() const { return optional_; }
  const std::string& EncounterID() const { return encounterID_; }  // when set, only events of that encounter count
  int Probability() const { return probability_; }
  int HQLevel() const { return hqLevel_; }
  bool ShowInfo() const { return showInfo_; }  // the information of that headquarters level hints at the quest
  const std::string& QuestID() const { return questID_; }

  static void Describe(Engine::ClassDescription<RequirementData>& about);

 private:
  EObjectiveType requirementType_ = EObjectiveType::None;
  int valueInt_ = 0;
  std::string valueString_;
  int count_ = 0;
  bool visible_ = false;
  std::string defaultText_;
  std::string highlight_;
  bool optional_ = false;
  std::string encounterID_;
  int probability_ = 1;
  int hqLevel_ = 0;
  bool showInfo_ = false;
  std::string questID_;
};

// How one kind of requirement is compared and worded.
class RequirementTypeData : public OverridableData {
 public:
  EObjectiveType Type() const { return type_; }
  const std::string& Text() const { return text_; }  // with placeholders such as "{ItemName}"
  const std::string& Redirection() const { return redirection_; }
  RequirementCompareMethod CompareMethod() const { return compareMethod_; }
  bool Consume() const { return consume_; }
  bool CheckIfCheckIfAlreadyCompleted() const { return checkIfCheckIfAlreadyCompleted_; }
  const std::string& CheckIfCompleteMethod() const { return checkIfCompleteMethod_; }
  bool RequireItem() const { return requireItem_; }

  std::string GeneratedID() const override { return Engine::ToText(type_); }

  static void Describe(Engine::ClassDescription<RequirementTypeData>& about);

 private:
  EObjectiveType type_ = EObjectiveType::None;
  std::string text_;
  std::string redirection_;
  RequirementCompareMethod compareMethod_ = RequirementCompareMethod::none;
  bool consume_ = false;
  bool checkIfCheckIfAlreadyCompleted_ = false;
  std::string checkIfCompleteMethod_;
  bool requireItem_ = false;
};

}  // namespace Game
