#pragma once

#include "engine/base/random.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/table_fixture.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "player_stand_in.h"

namespace Game {

// Loot tables that the test writes, and a player who opens them.
class LootFixture : public TableFixture {
 protected:
  using RowTexts = std::initializer_list<const char*>;

  // A fixed seed makes the random draws the same in each run.
  LootFixture() : player_(metaData_->Object().Add<PlayerStandIn>()) { Engine::Random::SeedNext(7); }

  // Each row gives one piece at every level, unless it says otherwise.
  void Load(RowTexts metaLootTable, RowTexts lootTable) {
    Ship("ResourceData", R"([{"ID": "Wood"}, {"ID": "Stone"}, {"ID": "Gold"}, {"ID": "Gem"}])");
    Ship("MetaLootTable", Complete(metaLootTable));
    Ship("LootTable", Complete(lootTable));
    Database& database = Initialized();
    // Items are read before the loot tables, whose rows name them by ID.
    LoadItems(database);
    metaData_->Draws.MetaLootTableDatas = database.GetTable<MetaLootTableData>("MetaLootTable");
    metaData_->Draws.LootTableDatas = database.GetTable<LootTableData>("LootTable");
  }
  // Virtual, so that a derived fixture can bring other items.
  virtual void LoadItems(Database& database) { database.GetTable<ResourceData>("ResourceData"); }
  static std::string Complete(RowTexts rows) {
    Engine::Json table = Engine::Json::array();
    for (const char* row : rows) {
      table.push_back(Engine::ParseJson(
          R"({"MinimumQuantity": 1, "MaximumQuantity": 1, "MaximumPlayerLevel": 99, "MaxEncounterLevel": 99})"));
      // The row is laid over the defaults, so its own keys win: {"MaximumQuantity": 3} keeps the
      // minimum of 1 and gets a maximum of 3.
      table.back().update(Engine::ParseJson(row));
    }
    return Engine::PrintJson(table);
  }

  // The loot tables to which an opening leads: "Common Rare".
  std::string Open(const char* id, int playerLevel = -1, int encounterLevel = -1) const {
    std::vector<std::string> ids;
    // An ID that leads nowhere gives a group without tables and not null, so the loop needs no
    // check and the text is empty.
    const std::shared_ptr<LootTableGroup> group = metaData_->Loot.LoadTable(id, playerLevel, encounterLevel);
    for (const LootTable& lootTable : group->LootTables()) {
      ids.push_back(lootTable.MetaLootTableData().TableID());
    }
    return Engine::Join(ids, " ");
  }
  // "Wood:2 Stone:1"
  static std::string Print(const LootList& loot) {
    std::vector<std::string> entries;
    for (const auto& [item, quantity] : loot) entries.push_back(Engine::Format("{0}:{1}", item->ID(), quantity));
    return Engine::Join(entries, " ");
  }
  std::string Draw(const char* id, int playerLevel = -1, int encounterLevel = -1) const {
    // The levels are passed twice because they filter twice: first the rows of the meta loot
    // table, then the rows of each loot table.
    return Print(metaData_->Loot.LoadTable(id, playerLevel, encounterLevel)->GetRewards(playerLevel, encounterLevel));
  }

  // Belongs to the object of metaData_; tests set its levels and read its counters.
  PlayerStandIn& player_;
};

}  // namespace Game
