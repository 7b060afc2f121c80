/*
 * Checks how an encounter described by a JSON document is turned into the records used for other
 * encounters. Read parses the text and fills the live record, and ConvertToData then builds a new
 * record from the encounter or from one of its modules. Loot overrides and spawn limits arrive as
 * comma-separated text and are taken apart when asked for.
 */
#include "engine/json/serializer.h"
#include "game/data/records/world/custom_live_encounter_data.h"
#include "table_fixture.h"

namespace Game {
namespace {

class LiveEncounter : public TableFixture {
 protected:
  static CustomLiveEncounterData Read(const char* document) {
    return Engine::Serializer().Read<CustomLiveEncounterData>(Engine::ParseJson(document));
  }
};

TEST_F(LiveEncounter, BecomesAnEncounterLikeAnyOther) {
  const CustomLiveEncounterData live = Read(R"({
      "SceneToLoad": "Arena", "RegionID": "North", "POI": "Gate", "Name": "LIVE_NAME", "Description": "LIVE_TEXT",
      "PanelBannerImage": "banner.png", "Difficulty": "hard", "EncounterType": "boss"})");
  const std::unique_ptr<EncounterData> encounter = live.ConvertToData();
  EXPECT_EQ(encounter->SceneToLoad(), "Arena");
  // The position is the region and the POI joined by a dot.
  EXPECT_EQ(encounter->Position(), "North.Gate");
  EXPECT_EQ(encounter->DrawName(), "LIVE_NAME");
  EXPECT_EQ(encounter->Description(), "LIVE_TEXT");
  EXPECT_EQ(encounter->PanelBannerImage(), ResourcePath("banner.png"));
  // The document says "boss", yet the converted encounter is a normal one.
  EXPECT_EQ(encounter->EncounterType(), EncounterType::normal);
  EXPECT_EQ(encounter->EncounterGeneration(), EncounterGenerationType::eventEncounter);
  EXPECT_TRUE(encounter->OnlineEncounter());
  EXPECT_TRUE(encounter->FromServer());
}

TEST_F(LiveEncounter, PlacesModulesWithPopulationsAndLootOfItsOwn) {
  const CustomLiveEncounterData live = Read(R"({"Modules": [
      {"ID": "Hut", "Template": "Modules/Hut", "EncounterPopulation": "Wolves", "Position": {"x": 1, "y": 0, "z": -2.5},
       "SpawnerLootOverrides": "Gate=BanditLoot,Cave=WolfLoot,Odd", "LootOverrides": [{"Name": "Box", "LootTable": "L"}]},
      {"ID": "Hut", "Template": "Modules/Other"}]})");
  const CustomLiveEncounterData::ModuleInfo* hut = live.GetModule("Hut");
  // Two modules share the ID, and the first one wins. The result points into live.Modules, so it
  // is valid only while live is.
  ASSERT_EQ(hut, &live.Modules[0]);
  EXPECT_EQ(live.GetModule("hut"), nullptr);
  EXPECT_EQ(hut->Position, (Engine::Vector3{1, 0, -2.5f}));
  EXPECT_EQ(hut->LootOverrides[0].LootTable, "L");
  EXPECT_EQ(hut->GetEncounterLootOverride("Cave"), "WolfLoot");
  // An entry without "=" gives an empty name, just like a spawner that is not listed.
  EXPECT_EQ(hut->GetEncounterLootOverride("Odd"), "");
  EXPECT_EQ(hut->GetEncounterLootOverride("Tower"), "");

  const std::unique_ptr<EncounterTypeData> module = hut->ConvertToData();
  EXPECT_EQ(module->ID(), "Hut");
  EXPECT_EQ(module->Template(), ResourcePath("Modules/Hut"));
  EXPECT_EQ(module->EnemyPopulation(), "Wolves");
  EXPECT_EQ(module->ContainerPopulation(), "");
}

TEST_F(LiveEncounter, LimitsHowManyEnemiesAppear) {
  // The number follows the last underscore, so Zombie_Runner_5 means at most 5 of Zombie_Runner.
  // Entries without a number are skipped and the others keep their order.
  const CustomLiveEncounterData live = Read(R"({"SpawnLimits": "Zombie_Runner_5,Witch,Witch_many,Golem_1"})");
  const auto limits = live.GetGlobalSpawnLimits();
  ASSERT_EQ(limits.size(), 2u) << "the other two have no number";
  EXPECT_EQ(limits[0].SubCategoryType, metaData_->GetCategory("Zombie_Runner"));
  EXPECT_EQ(limits[0].MaxCount, 5);
  EXPECT_EQ(limits[1].SubCategoryType, metaData_->GetCategory("Golem"));
  EXPECT_TRUE(CustomLiveEncounterData().GetGlobalSpawnLimits().empty());
}

}  // namespace
}  // namespace Game
