/*
 * Looks up quests, requirement types, quest pool sizes and dialogues. GetQuestData and GetGrimoire
 * see enabled quests only, while GetGrimoireQuestData goes through all rows and picks by the
 * requirements of each quest.
 */
#include "game/data/tables/quest_tables.h"

#include "game/data/records/characters/speech_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/quests/quest_data.h"

namespace Game {

QuestData* QuestTables::GetQuestData(std::string_view id) const {
  return FindEnabledByID(questData, id);
}

Rows<QuestData> QuestTables::GetGrimoire() const {
  return EnabledRows(questData);
}

std::vector<QuestData*> QuestTables::GetGrimoireQuestData(int currentHQLevel) const {
  std::vector<QuestData*> quests;
  for (QuestData* quest : AllRows(questData)) {
    for (const RequirementData* requirement : quest->RequirementData()) {
      // The level must be equal, not merely reached: at level 4 a requirement of 3 doesn't count.
      // A quest is added once for each requirement that fits, so two fitting ones list it twice.
      if (requirement->ShowInfo() && requirement->HQLevel() == currentHQLevel) quests.push_back(quest);
    }
  }
  return quests;
}

RequirementTypeData* QuestTables::GetRequirementType(EObjectiveType requirementType) const {
  return FindRow(requirementTypeData,
                 [&](const RequirementTypeData& row) { return row.Enabled() && row.Type() == requirementType; });
}
int QuestTables::GetNbrOfDailyPool() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfDailyPool, 0);
}
int QuestTables::GetNbrOfDailyRepeatable() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfInfiniteRepeatable, 0);
}
int QuestTables::GetNbrOfWeeklPool() const {
  return SettingOr(systemQuestData, &SystemQuestData::NbrOfWeeklyPool, 0);
}

const Table<DialogLineData>* QuestTables::GetDialog(std::string_view id) const {
  const Table<DialogLineData>* lines = Dialogs.ValueOr(std::string(id), nullptr);
  // A dialogue without lines is treated like an unknown one, so a result that isn't null has at
  // least one line.
  return lines && !lines->empty() ? lines : nullptr;
}

}  // namespace Game
