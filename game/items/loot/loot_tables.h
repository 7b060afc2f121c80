#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/async/cancellation.h"
#include "engine/async/task.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/row_groups.h"

namespace Game {

class EncounterSpawnableEntityData;
class IEncounterSpawnableEntityInfo;
class LootList;
class LootTable;
class LootTableGroup;
class LootTableSpawner;
class MetaDataManagerComponent;
struct EntityLoot;
struct OfferingObjective;

// Draws loot from the tables, as MetaData().Loot. An identifier stands for loot tables, from which the loot is then
// drawn. What depends on levels takes those of the player and of the encounter that is being played, unless it is given
// others.
class LootTables {
 public:
  explicit LootTables(MetaDataManagerComponent& metaData);
  ~LootTables();

  std::shared_ptr<LootTableGroup> LoadTable(std::string_view id, int playerLevel = -1, int encounterLevel = -1) const;
  std::shared_ptr<LootTableGroup> LoadLootTable(std::string_view metaID, int playerLevel = -1,
                                                int encounterLevel = -1) const;  // for identifiers that are no gacha's
  LootList DrawFromLootTables(const LootTableGroup& group, int playerLevel = -1, int encounterLevel = -1) const;
  LootList DrawFromLootTable(const LootTable& lootTable, int playerLevel, int encounterLevel) const;
  // The same, drawn by the backend. See Gacha for how such draws end.
  Engine::Task<LootList> DrawFromLootTablesAsync(Engine::CancellationToken token, std::string tableId) const;
  Engine::Task<LootList> DrawFromGachaAsync(Engine::CancellationToken token, std::string tableId) const;
  EntityLoot GetLoot(const EncounterSpawnableEntityData& entity) const;
  EntityLoot GetLoot(const IEncounterSpawnableEntityInfo& entity) const;
  std::optional<OfferingObjective> DrawOfferingObjective(std::string_view tableName, int playerLevel = -1) const;

  // The tables themselves
  bool IsMetaLootTable(std::string_view id) const;
  const std::vector<MetaLootTableData*>& GetMetaLootTables(std::string_view metaID) const;
  MetaLootTableData* GetMetaLootTable(std::string_view id) const;  // its row's, its loot table's or its own identifier
  LootTable GenerateLootTable(const MetaLootTableData& metaTable) const;
  const std::vector<LootTableData*>& GetLootTable(std::string_view tableID) const;
  int GetLootTableDrawCount(std::string_view tableName) const;

  // What the spawners of a level can place
  void LoadLootTableSpawner();  // the end of the start-up load
  std::map<EncounterSpawnType, std::vector<LootTableSpawnerData*>> AllLootTablesSpawnersData;
  const LootTableSpawner* GetLootTableSpawner(const std::string& id, const std::string& spawnID) const;

 private:
  MetaDataManagerComponent& metaData_;
  mutable RowGroups<MetaLootTableData> metaLootTables_{&MetaLootTableData::MetaID};
  mutable RowGroups<LootTableData> lootTables_{&LootTableData::ID};
  std::map<std::pair<std::string, std::string>, std::shared_ptr<LootTableSpawner>> lootTablesSpawners_;
};

}  // namespace Game
