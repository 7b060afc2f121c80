/*
 * Counts what happens towards one condition of a quest and makes the text that describes it. A
 * requirement first gets its row and type, then its texts. Updates come in through
 * UpdateRequirement, which filters them by encounter, lets Compare change the counts and completes
 * the requirement once Count reaches MaximumCount. The counts, the state and the quest's
 * identifier are saved, while type and texts are made again after a load that finds the row.
 */
#include "game/profile/quests/requirement_instance.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"

namespace Game {

static const Engine::Described<RequirementInstance> requirementInstanceClass("Game.RequirementInstance");

void RequirementInstance::Describe(Engine::ClassDescription<RequirementInstance>& about) {
  about.Base<RemoteDataInstanceBase>();
  about.Field<&RequirementInstance::count_>("count").Saved();
  about.Field<&RequirementInstance::progressCount_>("progressCount").Saved();
  about.Field<&RequirementInstance::state_>("State").Saved();
  about.Field<&RequirementInstance::questID_>("QuestID").Saved();
}

RequirementInstance::RequirementInstance(std::string questID, RequirementData* data,
                                         const RequirementTypeData* requirementType)
    : requirementType_(requirementType), questID_(std::move(questID)) {
  AssignData(data);
  if (!data) return;
  MakeTexts();
  UpdateRequirement({}, {}, 0, /*canComplete=*/true);
}

// The row is looked up inside its quest, so both saved identifiers are needed. If either leads
// nowhere, a loaded requirement has no row.
OverridableData* RequirementInstance::GetData(const MetaDataManagerComponent& metaData) const {
  const QuestData* quest = metaData.Quests.GetQuestData(questID_);
  if (!quest) return nullptr;
  return Engine::FirstOrNone(quest->RequirementData(), DataID(), &RequirementData::ID);
}

void RequirementInstance::InstanceLoaded(MetaDataManagerComponent& metaData) {
  RemoteDataInstance::InstanceLoaded(metaData);
  if (IsInvalid()) return;
  requirementType_ = metaData.Quests.GetRequirementType(Data()->RequirementType());
  MakeTexts();
}

// Needs a row: both callers leave earlier when there is none.
void RequirementInstance::MakeTexts() {
  text_ = UpdateText(requirementType_ ? requirementType_->Text() : "", Data()->DefaultText());
  redirection_ = UpdateText(requirementType_ ? requirementType_->Redirection() : "", "");
}

// A Count of 0 is taken as 1, and so is a ValueInt below 1: Count 0 with ValueInt 5 gives 5, Count
// 3 with ValueInt 0 gives 3. The product is made in floating point, so no int overflows before
// ToInteger.
int RequirementInstance::MaximumCount() const {
  const int count = FromData(&RequirementData::Count);
  return Engine::ToInteger((count == 0 ? 1.0 : count) * std::max(1, FromData(&RequirementData::ValueInt)));
}

// Can pass 1: amounts of 4 and then 3 cumulated towards 5 give 7 / 5 = 1.4. Without a row the
// maximum is 1, so there is no division by zero.
float RequirementInstance::Progress() const {
  return static_cast<float>(Count()) / static_cast<float>(MaximumCount());
}

void RequirementInstance::UpdateRequirement(std::string_view id, std::string_view currentEncounterId, int valueInt,
                                            bool canComplete) {
  if (IsCompleted() || IsInvalid() || !requirementType_) return;
  const std::string& encounterID = Data()->EncounterID();
  // An update or a row that names no encounter fits any; only two different names rule each other
  // out.
  if (!currentEncounterId.empty() && !encounterID.empty() && currentEncounterId != encounterID) return;
  Compare(id, valueInt);
  // Without canComplete the counts still change, but completion waits for a later update that
  // allows it. The type None is completed by whatever update gets this far.
  if (requirementType_->Type() == EObjectiveType::None || (canComplete && Count() >= MaximumCount())) ForceComplete();
}

void RequirementInstance::Compare(std::string_view id, int valueInt) {
  using enum RequirementCompareMethod;
  const RequirementCompareMethod method = requirementType_->CompareMethod();
  const int wanted = Data()->ValueInt();
  bool isMet = true;
  if (method == cumulateAndCompare) {
    progressCount_ = Engine::ToInteger(static_cast<double>(progressCount_) + valueInt);
    isMet = progressCount_ >= wanted;
  } else if (!Data()->ValueString().empty() && Data()->ValueString() != id) {
    return;
  } else if (method != none) {
    isMet = method == equals ? valueInt == wanted : valueInt >= wanted;
    // Nothing is gathered here: towards a wanted 5 with equals, a 3 sets the value back to 0 and a
    // 5 sets it to 5, which Count then returns.
    progressCount_ = isMet ? wanted : 0;
  }
  if (isMet) count_ = Engine::ToInteger(count_ + 1.0);
}

void RequirementInstance::Reset() {
  count_ = 0;
  progressCount_ = 0;
  state_ = RequirementState::inProgress;
}

template <class Record>
static std::string NameOrNothing(const Record* record) {
  return record ? record->Name() : "";
}

// What a placeholder stands for. An unknown one stands for nothing.
static std::string FillPlaceholder(std::string_view placeholder, const std::string& value, int valueInt) {
  MetaDataManagerComponent& metaData = *FindMetaData();
  const auto orFallback = [&](const std::string& name) { return name.empty() ? "??? " + value : name; };
  if (placeholder == "{ValueInt}") return Engine::ToText(valueInt);
  if (placeholder == "{ValueString}") return value;
  if (placeholder == "{EnemyName}") return NameOrNothing(metaData.Characters.GetCharacter(value));
  if (placeholder == "{EnemyGroupName}") return NameOrNothing(metaData.GetCategory(value));
  if (placeholder == "{ItemName}") return orFallback(NameOrNothing(metaData.Resources.GetResource(value)));
  if (placeholder == "{EncounterName}") return orFallback(NameOrNothing(metaData.Encounters.GetEncounter(value)));
  if (placeholder == "{RegionName}") return orFallback(NameOrNothing(metaData.WorldMap.GetRegionData(value)));
  if (placeholder == "{BuildingName}" || placeholder == "{TroopName}") {
    return orFallback(NameOrNothing(metaData.GetCategory(value)));
  }
  if (placeholder == "{NPCName}" || placeholder == "{QuestTitle}" || placeholder == "{MenuName}") return orFallback("");
  return {};
}

// In one pass: a value that looks like a placeholder stays as it is.
std::string RequirementInstance::UpdateText(std::string_view text, const std::string& defaultText) const {
  if (!defaultText.empty()) return defaultText;
  if (text.empty()) return "???";
  std::string filled;
  while (true) {
    const size_t opening = text.find('{');
    // Without an opening brace this search starts at npos and finds nothing either, so one check
    // covers both, and an unclosed brace stays in the text. In "Build {BuildingName}" the braces
    // are at 6 and 19: "Build " is copied, 14 characters are replaced and 20 are removed.
    const size_t closing = text.find('}', opening);
    if (closing == std::string_view::npos) return filled.append(text);
    filled += text.substr(0, opening);
    filled += FillPlaceholder(text.substr(opening, closing + 1 - opening), FromData(&RequirementData::ValueString),
                              FromData(&RequirementData::ValueInt));
    text.remove_prefix(closing + 1);
  }
}

}  // namespace Game
