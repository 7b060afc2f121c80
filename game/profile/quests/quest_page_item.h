#pragma once

#include "game/core/owned_things.h"
#include "game/data/values/typed_collections.h"

namespace Game {

class QuestPageData;

// What stands on one page of the quest book.
// Waiting: for screen designers.
struct QuestPageItem {
  QuestPageData* Page = nullptr;
  ObjectiveList Objectives;
  RequirementList Requirements;
  std::vector<Quest> Quests;
};

}  // namespace Game
