/*
 * Tests how a spawner picks the entities for a number of places. Load ships the rows, has the loot
 * code gather them into spawners and returns the one for Camp and Gate; Draw then asks it for
 * entities at player level 5 and difficulty 5 and joins their IDs into a text. Guaranteed rows are
 * placed first, and the places left over go to rows by weight. A result may be shorter than the
 * count asked for.
 */
#include "game/items/loot/loot_table_spawner.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/data/table_fixture.h"
#include "game/items/loot/loot_tables.h"

namespace Game {
namespace {

class LootTableSpawners : public TableFixture {
 protected:
  // Seeded, so that draws by weight repeat from run to run.
  LootTableSpawners() { Engine::Random::SeedNext(7); }

  // The one spawner of a population, with rows for levels 1 to 9.
  const LootTableSpawner& Load(std::initializer_list<const char*> rows) {
    Engine::Json table = Engine::Json::array();
    for (const char* row : rows) {
      table.push_back(Engine::ParseJson(R"({"ID": "Camp", "SpawnerID": "Gate", "MinPlayerLevel": 1, "MaxPlayerLevel": 9,
                                "MinEncounterDifficulty": 1, "MaxEncounterDifficulty": 9})"));
      // What the row says replaces the defaults, so a test can narrow a single limit.
      table.back().update(Engine::ParseJson(row));
    }
    Ship("EnemyPopulationTable", Engine::PrintJson(table));
    Initialized();
    // Gathers the spawners from the tables, so whatever a test ships itself has to be there before
    // Load is called.
    metaData_->Loot.LoadLootTableSpawner();
    // Looks up the ID and SpawnerID set above; a row that replaced either could leave nothing to
    // dereference.
    return *metaData_->Loot.GetLootTableSpawner("Camp", "Gate");
  }
  static std::string Names(const std::vector<LootTableSpawnerData*>& drawn) {
    std::string names;
    // With IDs of one letter the text reads as the order of the places: "ABB" is one A and then
    // two B.
    for (const LootTableSpawnerData* row : drawn) names += row->EncounterSpawnableEntityID();
    return names;
  }
  static std::string Draw(const LootTableSpawner& spawner, int count, BiomeType biome = BiomeType::Forest) {
    return Names(spawner.Draw(biome, 5, 5, count));
  }
};

TEST_F(LootTableSpawners, GatherTheRowsOfAllPopulationTables) {
  // These rows don't go through Load, so they lack its level limits and show zeros below. The
  // second has no SpawnerID and forms a spawner of its own.
  Ship("EventPopulationTable", R"([{"ID": "Camp", "SpawnerID": "Gate", "Weight": 3}, {"ID": "Camp"}])");
  const LootTableSpawner& gate = Load({R"({"EncounterSpawnableEntityID": "Wolf", "Biome": "Forest"})"});
  EXPECT_EQ(gate.ID(), "Camp");
  EXPECT_EQ(gate.SpawnerID(), "Gate");
  EXPECT_EQ(gate.GetDebugInfo(),
            "LootTableSpawnerData:\n"
            "ID: Camp\nSpawnerID: Gate\nEncounterSpawnableEntityID: Wolf\nBiome: Forest\nWeight: 0\n"
            "MinPlayerLevel: 1\nMaxPlayerLevel: 9\nMinEncounterDifficulty: 1\nMaxEncounterDifficulty: 9\n\n"
            "ID: Camp\nSpawnerID: Gate\nEncounterSpawnableEntityID: \nBiome: Any\nWeight: 3\n"
            "MinPlayerLevel: 0\nMaxPlayerLevel: 0\nMinEncounterDifficulty: 0\nMaxEncounterDifficulty: 0\n");
  // Found under the empty SpawnerID, yet it reports a name in place of the empty one.
  EXPECT_EQ(metaData_->Loot.GetLootTableSpawner("Camp", "")->SpawnerID(), "unknow");
  EXPECT_EQ(metaData_->Loot.GetLootTableSpawner("Camp", "Tower"), nullptr);
}

TEST_F(LootTableSpawners, PlaceGuaranteedRowsFirst) {
  const LootTableSpawner& gate =
      Load({R"({"EncounterSpawnableEntityID": "A", "MinGuaranteed": 1, "MaxGuaranteed": 1, "Weight": 1})",
            R"({"EncounterSpawnableEntityID": "B", "MinGuaranteed": 2, "MaxGuaranteed": 3, "Weight": 1})",
            R"({"EncounterSpawnableEntityID": "C", "MinGuaranteed": 2, "MaxGuaranteed": 0})"});
  // The places run out before all minimums are met: A takes one, and B gets one of its two.
  EXPECT_EQ(Draw(gate, 2), "AB");
  EXPECT_EQ(Draw(gate, 3), "ABB");
  EXPECT_EQ(Draw(gate, 0), "");
  // The minimums add up to 1 + 2 + 2 = 5, so six places go beyond them. The third B has to come
  // from the draw by weight, which is why the test repeats it.
  for (int i = 0; i < 20; ++i) {
    std::string drawn = Draw(gate, 6);
    // Sorted, because the check is about how many of each there are and not about their order.
    std::ranges::sort(drawn);
    EXPECT_TRUE(drawn.starts_with("ABBB")) << drawn << ": A once, B up to three times, C without a limit";
    EXPECT_EQ(drawn.find_first_not_of("ABC"), std::string::npos);
  }
}

TEST_F(LootTableSpawners, FillAllPlacesFromWhatMayRepeat) {
  // No MaxGuaranteed means no limit, so the one row fills all four places.
  const LootTableSpawner& gate = Load({R"({"EncounterSpawnableEntityID": "X", "Weight": 10})"});
  EXPECT_EQ(Draw(gate, 4), "XXXX");
  EXPECT_EQ(gate.Draw(BiomeType::Forest, 5, 5)->EncounterSpawnableEntityID(), "X");
}

TEST_F(LootTableSpawners, PlaceNothingWithoutAWeight) {
  const LootTableSpawner& gate = Load({R"({"EncounterSpawnableEntityID": "X"})"});
  EXPECT_EQ(Draw(gate, 4), "");
  // Without a count the draw gives one row, or null when no row can be placed.
  EXPECT_EQ(gate.Draw(BiomeType::Forest, 5, 5), nullptr);
}

TEST_F(LootTableSpawners, PlaceOnlyWhatFitsTheLevel) {
  // Only F and A can pass at level 5: D is disabled, P starts at player level 6 and E ends at
  // difficulty 4. Each of the two may come once, so three of the five places stay empty.
  const LootTableSpawner& gate =
      Load({R"({"EncounterSpawnableEntityID": "F", "Biome": "Forest", "Weight": 1, "MaxGuaranteed": 1})",
            R"({"EncounterSpawnableEntityID": "A", "Weight": 1, "MaxGuaranteed": 1})",
            R"({"EncounterSpawnableEntityID": "D", "Weight": 1, "Enabled": "False"})",
            R"({"EncounterSpawnableEntityID": "P", "Weight": 1, "MinPlayerLevel": 6})",
            R"({"EncounterSpawnableEntityID": "E", "Weight": 1, "MaxEncounterDifficulty": 4})"});
  std::string forest = Draw(gate, 5);
  std::ranges::sort(forest);
  EXPECT_EQ(forest, "AF");
  // A names no biome and so fits them all, while F is bound to the forest.
  EXPECT_EQ(Draw(gate, 5, BiomeType::Swamp), "A");
  EXPECT_EQ(Draw(gate, 5, BiomeType::Any), "A") << "an unknown biome has nothing of the forest's";
}

}  // namespace
}  // namespace Game
