#include "engine/scene/frame_loop.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/requirement_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "table_fixture.h"

namespace Game {
namespace {

class StartupLoad : public TableFixture {
 protected:
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) Engine::FrameLoop::Step(0.02);
  }
  std::string FindError() {
    try {
      Run(100);
    } catch (const std::exception& error) {
      return error.what();
    }
    return "no error";
  }
};

struct Waiting : Engine::Referable {
  explicit Waiting(MetaDataManagerComponent& data) : data(data) { data.onReady.Subscribe<&Waiting::Hear>(*this); }
  void Hear() { heard.push_back(data.IsInitialized); }

  MetaDataManagerComponent& data;
  std::vector<bool> heard;
};

TEST_F(StartupLoad, IsReadyAfterThirtyFrames) {
  const Waiting waiting(*metaData_);
  Run(30);
  EXPECT_FALSE(metaData_->IsInitialized);
  Run(30);
  EXPECT_EQ(waiting.heard, std::vector{true}) << "told once, when all is there";
}

TEST_F(StartupLoad, JoinsWhatBelongsTogether) {
  Ship("CategoryDefinitionData", R"([{"HardCurrency": "Gem"}])");
  Ship("ResourceData",
       R"([{"ID": "Dust"}, {"ID": "Ruby", "SubCategory": "Gem"}, {"ID": "Opal", "SubCategory": "Gem"}])");
  Ship("LevelDifferenceModifiers", R"([{"LevelDifference": 5}, {"LevelDifference": 10}])");
  Ship("MetaQuestData", R"([{"ID": "Hunt"}, {"ID": "Rest"}])");
  Ship("MetaRequirements", R"([{"ID": "Bow", "QuestID": "Hunt"}, {"ID": "Off", "QuestID": "Hunt", "Enabled": false}])");
  Ship("BaseDefenseData", R"([{"ID": "Raid"}, {"ID": "Siege"}])");
  Ship("Raid", R"([{"ID": "First"}])");
  Ship("WeaponScaling", R"([{"Level": 1}])");
  Ship("WeaponDataControl", R"([{"ID": "Axe", "Rarity": "Common", "StartLevel": 1, "EndLevel": 1}])");
  Ship("CharacterWeaponData", R"([{"ID": "Claw"}])");
  Ship("GearScaling", R"([{"Level": 1}])");
  Ship("GearDataControl", R"([{"ID": "Cap", "Rarity": "Common", "StartLevel": 1, "EndLevel": 1}])");
  Run(60);
  std::string equipment;
  for (const UsableItemData* item : *metaData_->Items.EquipementData) equipment += item->ID() + " ";
  EXPECT_EQ(equipment, "Axe_01 Claw Cap_01 ");
  EXPECT_EQ(metaData_->Resources.HardCurrency->ID(), "Ruby");
  EXPECT_EQ(metaData_->Resources.FoodCurrency->ID(), "Dust") << "no subcategory fits a role that the data leaves out";
  EXPECT_EQ((*metaData_->Effects.levelDifferenceModifierData)[0]->LevelDifference(), 10);
  EXPECT_EQ((*metaData_->Quests.questData)[0]->RequirementData().size(), 2u);
  EXPECT_EQ((*metaData_->Quests.questData)[1]->RequirementData().size(), 0u);
  EXPECT_TRUE(metaData_->Encounters.allWaves.Contains("Raid"));
  EXPECT_FALSE(metaData_->Encounters.allWaves.Contains("Siege"));
  EXPECT_NE(std::ranges::find(metaData_->MissingTables, "BuildingData"), metaData_->MissingTables.end());
  EXPECT_EQ(std::ranges::find(metaData_->MissingTables, "Siege"), metaData_->MissingTables.end()) << "it may yet come";
}

TEST_F(StartupLoad, EndsTheGameOnBrokenData) {
  Ship("ResourceData", R"([{"ID": "Wood"}])");
  EXPECT_EQ(FindError(), "Table \"CategoryDefinitionData\" has no row");
  EXPECT_FALSE(metaData_->IsInitialized);
}

TEST_F(StartupLoad, NamesTheTableThatHasARowTwice) {
  Ship("ResourceData", R"([{"ID": "Wood"}, {"ID": "Wood"}])");
  EXPECT_EQ(FindError(), "Table \"ResourceData\" has two rows for \"Wood\"");
}

TEST_F(StartupLoad, RefusesWavesThatAreCalledLikeAnotherTable) {
  Ship("EmojiData", R"([{"ID": "Smile"}])");
  Ship("BaseDefenseData", R"([{"ID": "EmojiData"}])");
  EXPECT_EQ(FindError(), "Table \"EmojiData\" is named as a table of something else, too");
}

}  // namespace
}  // namespace Game
