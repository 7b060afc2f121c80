/*
 * Turns a reward's identifier into the loot tables to draw from, and indexes the spawners. A
 * gacha's identifier goes to Gacha; another opens a meta loot table, where fixed and overdue rows
 * are chosen first and then one by weight, through nested tables down to loot tables. Each chosen
 * row becomes a table with its number of draws. The counters of waiting rows belong to the
 * RewardContext, so one opening affects later ones. GetLootTableSpawner finds only what
 * LoadLootTableSpawner has indexed.
 */
#include "game/items/loot/loot_tables.h"

#include <ranges>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_table_spawner.h"
#include "game/items/loot/pick_by_weight.h"
#include "game/items/loot/reward_context.h"

namespace Game {

namespace {

// Opens a meta loot table, and those to which its rows lead, down to rows that lead to loot tables.
class MetaLootOpening {
 public:
  using Rows = std::vector<MetaLootTableData*>;

  // A table that is being opened, and the one that led to it.
  struct Opened {
    // Held by reference, as FindNested tells tables apart by their address.
    const Rows& rows;
    const Opened* from = nullptr;
  };

  MetaLootOpening(const LootTables& tables, RewardLevels levels)
      : tables_(tables), levels_(levels), counters_(RewardContext().LootTablesGuaranteed()) {}

  // What is given each time, and what is forced this time. A nested table without either gives one of its other rows.
  void ProcessGuaranteedMetaLootTables(const Opened& table, Rows& chosen, bool isNested = false);
  // One of the rows by its weight; none when there is nothing to pick.
  MetaLootTableData* ProcessPotentialMetaLootTables(const Opened& table);

 private:
  bool Fits(const MetaLootTableData& row) const { return row.Levels().Include(levels_.player, levels_.encounter); }
  bool TakeTurn(const MetaLootTableData& row);
  std::optional<Opened> FindNested(const MetaLootTableData& row, const Opened& table) const;

  const LootTables& tables_;
  RewardLevels levels_;
  // A reference, so that raised and reset counters are still there at the next opening.
  LootCounters& counters_;
};

void MetaLootOpening::ProcessGuaranteedMetaLootTables(const Opened& table, Rows& chosen, bool isNested) {
  bool isAnyChosen = false;
  // A row that leads to a nested table is replaced by what that table gives and isn't added
  // itself.
  const auto choose = [&](MetaLootTableData* row) {
    isAnyChosen = true;
    if (const std::optional<Opened> nested = FindNested(*row, table)) {
      ProcessGuaranteedMetaLootTables(*nested, chosen, /*isNested=*/true);
    } else {
      chosen.push_back(row);
    }
  };
  for (MetaLootTableData* row : table.rows) {
    if (row->IsFixed() && Fits(*row)) choose(row);
  }
  for (MetaLootTableData* row : table.rows) {
    // Fits comes first because TakeTurn resets the counter: a row that is out of level must not
    // lose its wait.
    if (Fits(*row) && TakeTurn(*row)) choose(row);
  }
  // The outermost table leaves here even with nothing chosen, since LoadLootTable makes its
  // weighted pick separately; another here would add one table too many.
  if (isAnyChosen || !isNested) return;
  if (MetaLootTableData* row = ProcessPotentialMetaLootTables(table)) chosen.push_back(row);
}

MetaLootTableData* MetaLootOpening::ProcessPotentialMetaLootTables(const Opened& table) {
  auto candidates =
      table.rows | std::views::filter([this](const MetaLootTableData* row) { return row->Weight() > 0 && Fits(*row); });
  for (const MetaLootTableData* row : candidates) {
    // Raised for the row that gets picked as well; only TakeTurn sets a counter back.
    if (row->Guaranteed() > 0) ++counters_[row->MetaID()][row->TableID()];
  }
  const MetaLootTableData* picked = PickByWeight(candidates, GameRandom::NonDeterministic());
  for (MetaLootTableData* row : candidates) {
    // Tables that stand before the picked row are opened too: it counts for the rows that wait in them.
    const std::optional<Opened> nested = FindNested(*row, table);
    // Must stay above the test for the picked row: for the rows before it the raised counters
    // matter, while the result is dropped.
    MetaLootTableData* nestedRow = nested ? ProcessPotentialMetaLootTables(*nested) : nullptr;
    // When the nested table has nothing to give, the row itself is the answer.
    if (row == picked) return nestedRow ? nestedRow : row;
  }
  return nullptr;
}

// Whether the row has waited long enough to be forced. It then begins to wait anew.
bool MetaLootOpening::TakeTurn(const MetaLootTableData& row) {
  if (row.Guaranteed() < 1) return false;
  auto* counters = counters_.Find(row.MetaID());
  int* counter = counters ? counters->Find(row.TableID()) : nullptr;
  // With Guaranteed at 3, the row is due once its counter is 2. Without a counter it isn't due,
  // even with Guaranteed at 1.
  if (!counter || *counter < row.Guaranteed() - 1) return false;
  *counter = 0;
  return true;
}

// The meta loot table to which the row leads; none when it leads to a loot table.
std::optional<MetaLootOpening::Opened> MetaLootOpening::FindNested(const MetaLootTableData& row,
                                                                   const Opened& table) const {
  const Rows& rows = tables_.GetMetaLootTables(row.TableID());
  if (rows.empty()) return {};
  // Only the tables on the way here are searched, so two separate branches may reach the same
  // table. A row that leads back is treated like one that leads to a loot table, which ends the
  // recursion.
  for (const Opened* opened = &table; opened; opened = opened->from) {
    if (&opened->rows != &rows) continue;
    Engine::Log::Error("The meta loot table {0} contains itself", row.TableID());
    return {};
  }
  return Opened{rows, &table};
}

}  // namespace

LootTables::LootTables(MetaDataManagerComponent& metaData) : metaData_(metaData) {}
LootTables::~LootTables() = default;

// Gacha data wins over a meta loot table with the same identifier, and the levels aren't passed on
// to it. An empty identifier gives an empty group, not null.
std::shared_ptr<LootTableGroup> LootTables::LoadTable(std::string_view id, int playerLevel, int encounterLevel) const {
  if (!id.empty() && metaData_.Draws.GetGachaData(id)) return Gacha::LoadGacha(id);
  return LoadLootTable(id, playerLevel, encounterLevel);
}

std::shared_ptr<LootTableGroup> LootTables::LoadLootTable(std::string_view metaID, int playerLevel,
                                                          int encounterLevel) const {
  SLog::TraceCall(LogCat::LootTables, *this);
  auto group = std::make_shared<LootTableGroup>();
  if (metaID.empty()) return group;
  const MetaLootOpening::Opened table{GetMetaLootTables(metaID)};
  MetaLootOpening opening(*this, LevelsOrDefaults(playerLevel, encounterLevel));
  MetaLootOpening::Rows chosen;
  // Must come before the weighted pick, which raises the counters: the other order could force a
  // row one opening early.
  opening.ProcessGuaranteedMetaLootTables(table, chosen);
  if (MetaLootTableData* row = opening.ProcessPotentialMetaLootTables(table)) chosen.push_back(row);
  for (const MetaLootTableData* row : chosen) group->Add(GenerateLootTable(*row));
  return group;
}

bool LootTables::IsMetaLootTable(std::string_view id) const {
  return !GetMetaLootTables(id).empty();
}

LootTable LootTables::GenerateLootTable(const MetaLootTableData& metaTable) const {
  const int numberOfDraws = metaTable.GetCalculatedQuantity(RewardContext().Random());
  // The number of draws is settled once, here. The table keeps a pointer to the meta row, which
  // has to outlive it.
  return {numberOfDraws, metaTable, lootTables_.Find(metaData_.Draws.LootTableDatas, metaTable.TableID())};
}

const std::vector<MetaLootTableData*>& LootTables::GetMetaLootTables(std::string_view metaID) const {
  return metaLootTables_.Find(metaData_.Draws.MetaLootTableDatas, metaID);
}

MetaLootTableData* LootTables::GetMetaLootTable(std::string_view id) const {
  return FindRow(metaData_.Draws.MetaLootTableDatas, [=](const MetaLootTableData& row) {
    return row.TableID() == id || row.ID() == id || row.MetaID() == id;
  });
}

const std::vector<LootTableData*>& LootTables::GetLootTable(std::string_view tableID) const {
  const std::vector<MetaLootTableData*>& metaTable = GetMetaLootTables(tableID);
  // A meta loot table's identifier stands for the loot table of its first row, whatever the levels
  // and weights; any other is taken as a loot table's own.
  return lootTables_.Find(metaData_.Draws.LootTableDatas, metaTable.empty() ? tableID : metaTable.front()->TableID());
}

int LootTables::GetLootTableDrawCount(std::string_view tableName) const {
  const MetaLootTableData* row =
      FindRow(metaData_.Draws.MetaLootTableDatas, [=](const MetaLootTableData& row) { return row.ID() == tableName; });
  return row ? row->GetCalculatedQuantity(RewardContext().Random()) : 1;
}

void LootTables::LoadLootTableSpawner() {
  // Emptied first, so that loading again doesn't list rows twice.
  lootTablesSpawners_.clear();
  AllLootTablesSpawnersData.clear();
  using enum EncounterSpawnType;
  for (const auto& [table, spawnType] : {std::pair("HarvestablePopulationTable", harvestable),
                                         {"RarityContainerPopulationTable", rarityContainer},
                                         {"EnemyPopulationTable", enemy},
                                         {"EventPopulationTable", Encounter},
                                         {"ContainerPopulationTable", container}}) {
    for (LootTableSpawnerData* row : *metaData_.Database.GetTable<LootTableSpawnerData>(table)) {
      AllLootTablesSpawnersData[spawnType].push_back(row);
      // Refers to the map's own slot, which is empty for a new pair. Rows with the same two IDs
      // share a spawner, even across tables.
      std::shared_ptr<LootTableSpawner>& spawner = lootTablesSpawners_[{row->ID(), row->SpawnerID()}];
      if (spawner) {
        spawner->Add(*row);
      } else {
        spawner = std::make_shared<LootTableSpawner>(*row);
      }
    }
    if (!metaData_.Database.FindCachedTable(table)) metaData_.MissingTables.push_back(table);
  }
}

// The map owns the spawner, so the pointer must not be kept across another LoadLootTableSpawner,
// which clears the map.
const LootTableSpawner* LootTables::GetLootTableSpawner(const std::string& id, const std::string& spawnID) const {
  return Engine::ValueOrNone(lootTablesSpawners_, {id, spawnID}).get();
}

}  // namespace Game
