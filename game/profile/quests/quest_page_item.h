#pragma once

#include "game/data/values/typed_collections.h"

namespace Game {

class QuestInstance;
class QuestPageData;

// What stands on one page of the quest book.
// Waiting: for screen designers.
struct QuestPageItem {
  QuestPageData* Page = nullptr;
  ObjectiveList Objectives;
  RequirementList Requirements;
  std::vector<std::shared_ptr<QuestInstance>> Quests;
};

}  // namespace Game
