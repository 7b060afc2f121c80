#pragma once

#include "engine/base/ordered_map.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class DialogLineData;
class DialogsTables;
class QuestData;
class RequirementData;
class RequirementTypeData;
class SystemQuestData;

// Quests and their dialogues.
class QuestTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<QuestData>* questData = nullptr;
  Table<SystemQuestData>* systemQuestData = nullptr;
  Table<RequirementData>* requirementData = nullptr;
  Table<RequirementTypeData>* requirementTypeData = nullptr;
  Table<DialogsTables>* dialogsTables = nullptr;
  Engine::OrderedMap<std::string, Table<DialogLineData>*> Dialogs;  // by dialogue

  // Quests
  QuestData* GetQuestData(std::string_view id) const;
  Rows<QuestData> GetGrimoire() const;
  // Whose requirements give a hint at that level of the headquarters; once for each that does.
  std::vector<QuestData*> GetGrimoireQuestData(int currentHQLevel) const;
  RequirementTypeData* GetRequirementType(EObjectiveType requirementType) const;
  int GetNbrOfDailyPool() const;
  int GetNbrOfDailyRepeatable() const;
  int GetNbrOfWeeklPool() const;

  // Dialogue and speech
  const Table<DialogLineData>* GetDialog(std::string_view id) const;  // none for one that has no lines
};

}  // namespace Game
