// The words in which what the player owns is passed on. Whoever only looks at one takes a plain reference.
#pragma once

#include <memory>
#include <vector>

namespace Game {

class BlueprintInstance;
class EncounterInstance;
class HomebaseItemInstance;
class QuestInstance;
class UsableItemInstance;

using Item = std::shared_ptr<UsableItemInstance>;
using Items = std::vector<Item>;
using Building = std::shared_ptr<HomebaseItemInstance>;
using Encounter = std::shared_ptr<EncounterInstance>;
using Quest = std::shared_ptr<QuestInstance>;
using Blueprint = std::shared_ptr<BlueprintInstance>;

}  // namespace Game
