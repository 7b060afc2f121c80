/*
 * Tells the engine's reflection under which names the loot rows keep their fields, draws a row's
 * quantity and writes a spawner row out as text. The three other row classes build on
 * DrawLootTableData, which describes quantities and weight once for them. Two of them also hold a
 * LootLevels, which describes its own limits.
 */
#include "game/data/records/world/loot_table_data.h"

#include "engine/reflect/description.h"
#include "game/core/random/game_random.h"

namespace Game {

// Nothing here reads these objects; constructing them during static initialization ties each class
// to its name. The names are separate texts, so renaming a class in C++ doesn't change them.
static const Engine::Described<DrawLootTableData> drawLootTableData("Game.DrawLootTableData");
static const Engine::Described<LootLevels> lootLevels("Game.LootLevels");
static const Engine::Described<MetaLootTableData> metaLootTableData("Game.MetaLootTableData");
static const Engine::Described<LootTableData> lootTableData("Game.LootTableData");
static const Engine::Described<LootTableSpawnerData> lootTableSpawnerData("Game.LootTableSpawnerData");

void DrawLootTableData::Describe(Engine::ClassDescription<DrawLootTableData>& about) {
  about.Base<OverridableData>()
      .Field<&DrawLootTableData::minimumQuantity_>("MinimumQuantity")
      .Field<&DrawLootTableData::maximumQuantity_>("MaximumQuantity")
      .Field<&DrawLootTableData::weight_>("Weight");
}

// Names no base, since it is a part of a row and not a row itself.
void LootLevels::Describe(Engine::ClassDescription<LootLevels>& about) {
  about.Field<&LootLevels::MinimumPlayerLevel>("MinimumPlayerLevel")
      .Field<&LootLevels::MaximumPlayerLevel>("MaximumPlayerLevel")
      .Field<&LootLevels::MinEncounterLevel>("MinEncounterLevel")
      .Field<&LootLevels::MaxEncounterLevel>("MaxEncounterLevel");
}

void MetaLootTableData::Describe(Engine::ClassDescription<MetaLootTableData>& about) {
  about.Base<DrawLootTableData>()
      .Field<&MetaLootTableData::metaID_>("MetaID")
      .Field<&MetaLootTableData::tableID_>("TableID")
      .Fields<&MetaLootTableData::levels_>()
      .Field<&MetaLootTableData::guaranteed_>("Guaranteed");
}

// The levels start at 0 to 0 here, unlike the 1 to 99 of a meta row, so a row that gives none
// counts for player level 0 only.
void LootTableData::Describe(Engine::ClassDescription<LootTableData>& about) {
  about.Base<DrawLootTableData>()
      .Field<&LootTableData::item_>("Item")
      .Field<&LootTableData::rollID_>("RollID")
      .Fields<&LootTableData::levels_>()
      .Field<&LootTableData::guaranteed_>("Guaranteed")
      .Field<&LootTableData::guaranteedReset_>("GuaranteedReset")
      .Field<&LootTableData::rewardOverride_>("RewardOverride");
}

// Has level limits of its own instead of a LootLevels, and their names differ: MinPlayerLevel
// here, MinimumPlayerLevel there.
void LootTableSpawnerData::Describe(Engine::ClassDescription<LootTableSpawnerData>& about) {
  about.Base<DrawLootTableData>()
      .Field<&LootTableSpawnerData::spawnerID_>("SpawnerID")
      .Field<&LootTableSpawnerData::encounterSpawnableEntityID_>("EncounterSpawnableEntityID")
      .Field<&LootTableSpawnerData::biome_>("Biome")
      .Field<&LootTableSpawnerData::minPlayerLevel_>("MinPlayerLevel")
      .Field<&LootTableSpawnerData::maxPlayerLevel_>("MaxPlayerLevel")
      .Field<&LootTableSpawnerData::minEncounterDifficulty_>("MinEncounterDifficulty")
      .Field<&LootTableSpawnerData::maxEncounterDifficulty_>("MaxEncounterDifficulty")
      .Field<&LootTableSpawnerData::minGuaranteed_>("MinGuaranteed")
      .Field<&LootTableSpawnerData::maxGuaranteed_>("MaxGuaranteed");
}

int DrawLootTableData::GetCalculatedQuantity(GameRandom& random) const {
  // The upper end is left out of the draw: 2 and 5 give 2, 3 or 4. Without a larger maximum the
  // minimum counts and nothing is drawn, so 4 and 0 give 4.
  return maximumQuantity_ > minimumQuantity_ ? random.Next(minimumQuantity_, maximumQuantity_) : minimumQuantity_;
}

std::string LootTableSpawnerData::GetDebugInfo() const {
  // The arguments fill the placeholders by position, so text and list must change together.
  return Engine::Format(
      "ID: {0}\nSpawnerID: {1}\nEncounterSpawnableEntityID: {2}\nBiome: {3}\nWeight: {4}\nMinPlayerLevel: {5}\n"
      "MaxPlayerLevel: {6}\nMinEncounterDifficulty: {7}\nMaxEncounterDifficulty: {8}",
      ID(), spawnerID_, encounterSpawnableEntityID_, biome_, Weight(), minPlayerLevel_, maxPlayerLevel_,
      minEncounterDifficulty_, maxEncounterDifficulty_);
}

}  // namespace Game
