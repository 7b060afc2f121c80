#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quest_data.h"
#include "game/data/records/speech_data.h"

namespace Game {

QuestData* MetaDataManagerComponent::GetQuestData(std::string_view id) const {
  return FindEnabledByID(questData, id);
}

Rows<QuestData> MetaDataManagerComponent::GetGrimoire() const {
  return EnabledRows(questData);
}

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

// One row tells the sizes of all pools.
static int PoolSize(const Table<SystemQuestData>* table, int (SystemQuestData::*size)() const) {
  const SystemQuestData* sizes = AllRows(table).FirstOrNone();
  return sizes ? (sizes->*size)() : 0;
}
int MetaDataManagerComponent::GetNbrOfDailyPool() const {
  return PoolSize(systemQuestData, &SystemQuestData::NbrOfDailyPool);
}
int MetaDataManagerComponent::GetNbrOfDailyRepeatable() const {
  return PoolSize(systemQuestData, &SystemQuestData::NbrOfInfiniteRepeatable);
}
int MetaDataManagerComponent::GetNbrOfWeeklPool() const {
  return PoolSize(systemQuestData, &SystemQuestData::NbrOfWeeklyPool);
}

const Table<DialogLineData>* MetaDataManagerComponent::GetDialog(std::string_view id) const {
  return Dialogs.ValueOr(std::string(id), nullptr);
}

Rows<SpeechCueData> MetaDataManagerComponent::FindSpeechData(const GameplayEffects::GameplayTag& tag) const {
  return {speechCueData, [tag](const SpeechCueData& cue) { return tag.Matches(cue.GameplayTag()); }};
}

}  // namespace Game
