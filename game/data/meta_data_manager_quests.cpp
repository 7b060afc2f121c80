/*
 * Answers questions about quests, their requirements, the daily and weekly settings, dialogues and
 * speech. Quests carry the requirements that the load linked to them, so the lookups by level go
 * through the quest.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/quests/quest_data.h"

namespace Game {

QuestData* MetaDataManagerComponent::GetQuestData(std::string_view id) const {
  return FindEnabledByID(questData, id);
}

Rows<QuestData> MetaDataManagerComponent::GetGrimoire() const {
  return EnabledRows(questData);
}

// Adds a quest once for each shown requirement of exactly that level. A quest with two such
// requirements for level 3 is listed twice for 3 and not at all for 4.
std::vector<QuestData*> MetaDataManagerComponent::GetGrimoireQuestData(int currentHQLevel) const {
  std::vector<QuestData*> quests;
  for (QuestData* quest : AllRows(questData)) {
    for (const RequirementData* requirement : quest->RequirementData()) {
      if (requirement->ShowInfo() && requirement->HQLevel() == currentHQLevel) quests.push_back(quest);
    }
  }
  return quests;
}

RequirementTypeData* MetaDataManagerComponent::GetRequirementType(EObjectiveType requirementType) const {
  return FindRow(requirementTypeData,
                 [&](const RequirementTypeData& row) { return row.Enabled() && row.Type() == requirementType; });
}

int MetaDataManagerComponent::GetNbrOfDailyPool() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfDailyPool, 0);
}
int MetaDataManagerComponent::GetNbrOfDailyRepeatable() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfInfiniteRepeatable, 0);
}
int MetaDataManagerComponent::GetNbrOfWeeklPool() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfWeeklyPool, 0);
}

const Table<DialogLineData>* MetaDataManagerComponent::GetDialog(std::string_view id) const {
  return Dialogs.ValueOr(std::string(id), nullptr);
}

Rows<SpeechCueData> MetaDataManagerComponent::FindSpeechData(const GameplayEffects::GameplayTag& tag) const {
  // The rows are filtered while the caller walks them, after this call has returned, so the tag is
  // captured as a copy and not by reference.
  return {speechCueData, [tag](const SpeechCueData& cue) { return tag.Matches(cue.GameplayTag()); }};
}

}  // namespace Game
