/*
 * Checks that quests refer to things that exist and that a player can get through them. One test
 * resolves the text of requirements, two look at which quests start freely and which repeat, and
 * the last plays through the order in which quests unlock one another. Each works directly on the
 * shipped rows and keeps no state between tests.
 */
#include <set>

#include "game/data/records/quests/quest_data.h"
#include "game/data/records/requirement_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedQuests : public ShippedTables {};

// What a requirement's text stands for depends on its type.
TEST_F(ShippedQuests, RequireWhatExists) {
  for (const RequirementData* row : *Data().Quests.requirementData) {
    const std::string& name = row->ValueString();
    // The lookups below return something that converts to bool, so a failed one arrives here as
    // false and is reported with its row.
    const auto expect = [&](bool exists, std::string_view what) {
      EXPECT_TRUE(exists) << *row << "\"" << name << "\" is no " << what;
    };
    switch (row->RequirementType()) {
      case EObjectiveType::QuestCompleted:
        expect(Data().Quests.GetQuestData(name), "quest");
        break;
      case EObjectiveType::UnlockRegion:
        expect(Data().WorldMap.GetRegionData(name), "region");
        break;
      case EObjectiveType::EncounterCompleted:
        expect(Data().Encounters.GetEncounter(name), "encounter");
        break;
      case EObjectiveType::CraftItem:
        expect(Data().GetItemByID(name), "item");
        break;
      case EObjectiveType::ConstructBuilding:
      case EObjectiveType::BuildingAtLevel:
      case EObjectiveType::RevealBuilding:
        // Asks for level 1 whatever level the requirement itself is about, so this proves only
        // that the building exists.
        expect(Data().Buildings.GetBuildingBySubCategory(name, 1), "building");
        break;
      // Requirements of other types pass without their text being looked at.
      default:
        break;
    }
  }
}

// A row that is missing in MetaRequirements lets its quest begin for every new player.
TEST_F(ShippedQuests, WaitForSomethingButForTheFirst) {
  std::vector<std::string> waitingForNothing;
  for (const QuestData* quest : *Data().Quests.questData) {
    if (quest->RequirementData().empty()) waitingForNothing.push_back(quest->ID());
  }
  // Comparing whole lists also fails when FTUE_01 gains a requirement, and prints the IDs of
  // quests that lack one.
  EXPECT_EQ(waitingForNothing, std::vector<std::string>{"FTUE_01"});
}

// Those that begin by themselves would keep the others out for good.
TEST_F(ShippedQuests, ThatCanBeHadAgainAllHaveAPlace) {
  const auto canBeHadAgain = [](const QuestData* quest) {
    return quest->Category() == EQuestCategory::Repeatable && quest->SubCategory() == EQuestSubCategory::Repeatable;
  };
  // The two numbers must be equal, so adding or removing such a quest means changing the number of
  // places as well.
  EXPECT_EQ(Data().Quests.GetNbrOfDailyRepeatable(), std::ranges::count_if(*Data().Quests.questData, canBeHadAgain));
}

TEST_F(ShippedQuests, CanAllBegin) {
  std::set<std::string> done;
  const auto canBegin = [&](const QuestData& quest) {
    return std::ranges::all_of(quest.RequirementData(), [&](const RequirementData* row) {
      // Requirements other than completed quests count as met, since only the order among quests
      // is tested.
      return row->RequirementType() != EObjectiveType::QuestCompleted || done.contains(row->ValueString());
    });
  };
  // As many passes as there are quests are enough, because a pass that adds none means that none
  // can follow. If C waits for B and B for A, and the rows stand as C, B, A, the three passes add
  // A, B and C in turn.
  for (size_t before = 0; before < Data().Quests.questData->size(); ++before) {
    for (const QuestData* quest : *Data().Quests.questData) {
      if (canBegin(*quest)) done.insert(quest->ID());
    }
  }
  for (const QuestData* quest : *Data().Quests.questData) {
    EXPECT_TRUE(done.contains(quest->ID())) << *quest << "it waits for a quest that waits for it";
  }
}

}  // namespace
}  // namespace Game
