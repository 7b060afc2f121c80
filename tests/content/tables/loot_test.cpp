/*
 * Follows loot along its way: a module names populations, a population fills spawners, a spawner
 * draws rows that name entities, and an entity has templates and a loot table. The tests check
 * that the links of this chain hold at the levels of encounters and headquarters, and that what
 * lies at its end can be had. Draws ask for far more rows than needed, so that the result doesn't
 * hang on chance.
 */
#include <set>

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/rows.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/items/currency_items.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_table_spawner.h"
#include "game/items/loot/loot_tables.h"
#include "game/levels/loot/chest_component.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedLoot : public ShippedTables {
 protected:
  // The spawners of a kind are called alike in all modules, so every population of that kind must know all of them.
  std::set<std::string> SpawnersOfKind(const std::string& population) const {
    // A table with a row of this population adds the spawners of all its rows, also those of other
    // populations. If it holds population A at spawner 1 and B at spawner 2, asking for A gives
    // both, and A is then expected to fill 2 as well. An unknown population gives an empty set.
    std::set<std::string> spawners;
    for (const TableBase* table : Data().Database.FindTablesOf(typeid(LootTableSpawnerData))) {
      const auto& rows = dynamic_cast<const Table<LootTableSpawnerData>&>(*table);
      if (!FindByID(&rows, population)) continue;
      for (const LootTableSpawnerData* row : rows) spawners.insert(row->SpawnerID());
    }
    return spawners;
  }

  void ExpectToFill(const EncounterTypeData& module, const std::string& population, const std::string& spawner,
                    int level) {
    // An unknown spawner gives no places and so an empty draw, which fails the count below with a
    // message.
    const LootTableSpawner* places = Data().Loot.GetLootTableSpawner(population, spawner);
    // So many that every fitting row comes.
    const auto drawn = places ? places->Draw(module.Biome(), 1, level, 100) : std::vector<LootTableSpawnerData*>();
    EXPECT_GE(drawn.size(), 4u) << module << population << " doesn't fill the spawner " << spawner
                                << " in encounters of level " << level;
    const bool isRarityContainer = population == module.RarityContainerPopulation();
    // Rarity follows from the encounter level for the rarity containers alone; entities of other
    // populations are looked up with None.
    const Rarity rarity =
        isRarityContainer ? Data().Encounters.GetEncounterRarityByEncounterLevel(level) : Rarity::None;
    for (const LootTableSpawnerData* row : drawn) {
      const std::string& entity = row->EncounterSpawnableEntityID();
      // The assertion ends this check at the first entity that is missing for the biome.
      ASSERT_FALSE(Data().Encounters.GetEncountersType(entity, module.Biome(), rarity).empty())
          << *row << "there is no " << entity << " for " << module.ID() << " and encounters of level " << level;
    }
  }

  void ExpectRoomForLootOf(const EncounterSpawnableEntityData& entity) {
    const auto loot = Data().Loot.LoadLootTable(entity.LootTable(), /*playerLevel=*/-1, /*encounterLevel=*/1);
    for (const LootTable& table : loot->LootTables()) {
      for (const LootTableData* row : table.Loots()) {
        const auto* item = dynamic_cast<const ResourceData*>(row->Item());
        // Only currencies need storage. Rows that don't apply at headquarters level 1 and
        // encounter level 1 are passed over.
        if (!item || !IsCurrency(*item) || !row->Levels().Include(1, 1)) continue;
        // The facts are built on the spot and nothing is entered into them, so a capacity above 0
        // has to come from what a player starts with.
        EXPECT_GT(PlayerFacts().GetStorageCapacity(item->SubCategory()), 0)
            << *row << item->ID() << " of " << entity.ID() << " finds no room";
      }
    }
  }
};

TEST_F(ShippedLoot, IsNeverEmptyHanded) {
  for (const MetaLootTableData* meta : *Data().Draws.MetaLootTableDatas) {
    for (int hqLevel = 1; hqLevel <= HighestHQLevel(); ++hqLevel) {
      for (const int level : EncounterLevels()) {
        const auto group = Data().Loot.LoadLootTable(meta->MetaID(), hqLevel, level);
        bool givesSomething = false;
        for (const LootTable& table : group->LootTables()) {
          for (const LootTableData* row : table.Loots()) {
            // One fitting row in one table of the group is enough, and later rows can't undo it. A
            // row without an item, with a weight of 0 or with a highest quantity of 0 gives
            // nothing.
            givesSomething |= row->Item() && row->Weight() != 0 && row->MaximumQuantity() > 0 &&
                              row->Levels().Include(hqLevel, level);
          }
        }
        EXPECT_TRUE(givesSomething) << *meta << "it gives nothing at headquarters level " << hqLevel
                                    << " in an encounter of level " << level;
      }
    }
  }
  // Rows without an item are held to this as well, hence the choice of words in the message.
  for (const LootTableData* row : *Data().Draws.LootTableDatas) {
    EXPECT_LE(row->MinimumQuantity(), row->MaximumQuantity())
        << *row << "in the row of " << (row->Item() ? row->Item()->ID() : "no item");
  }
}

// His hall counts as one of level 1 for what is drawn, but not for who and what stands there.
TEST_F(ShippedLoot, IsNothingThatWhoHasNoHallYetCantTake) {
  // The first module stands for the others, so the list must not be empty.
  const EncounterTypeData& module = *Data().Encounters.GetModulesTypeData().front();
  for (const std::string& population : {module.EnemyPopulation(), module.ContainerPopulation()}) {
    for (const std::string& spawner : SpawnersOfKind(population)) {
      // The 0 is the missing hall, which decides what stands there; ExpectRoomForLootOf then
      // judges the loot itself by level 1.
      for (const auto* row : Data().Loot.GetLootTableSpawner(population, spawner)->Draw(module.Biome(), 0, 1, 100)) {
        const std::string& entity = row->EncounterSpawnableEntityID();
        // A record for this biome must exist, as front() needs one.
        const auto* record = Data().Encounters.GetEncountersType(entity, module.Biome(), Rarity::None).front();
        ExpectRoomForLootOf(*record);
        if (HasFailure()) return;  // the others would say the same
      }
    }
  }
}

// Who joins a friend knows a chest by its template only, and his own hall may be a lower one.
TEST_F(ShippedLoot, WaitsForEveryGuestInTheChestThatHisFriendSees) {
  for (const EncounterSpawnableEntityData* entity : Data().Encounters.GetEncountersSpawnableEntitiesData()) {
    using enum EncounterSpawnCategory;
    if (entity->Category() != container && entity->Category() != rarityContainer) continue;
    for (const std::string& address : entity->Templates()) {
      auto& chest = *Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address)).Get<ChestComponent>();
      // The identifier comes from the template itself, as it would for a guest, and is then held
      // against that of the row.
      chest.SpawnedAs.ID = chest.Object().Get<TargetableComponent>()->ID;
      EXPECT_EQ(chest.SpawnedAs.ID, entity->ID()) << *entity << address;
      for (const int level : EncounterLevels()) {
        // One chest serves for all levels: just its rarity changes before the loot is asked for
        // again.
        chest.SpawnedAs.Rarity = Data().Encounters.GetEncounterRarityByEncounterLevel(level);
        EXPECT_FALSE(Data().Loot.GetLoot(chest).MetaLootTableDatas.empty()) << *entity << "empty at level " << level;
      }
    }
  }
}

TEST_F(ShippedLoot, GivesWhatNobodyCanMake) {
  std::set<std::string> given;
  // Being named in a row is enough here; weight, quantity and levels are left to the test of empty
  // hands.
  for (const LootTableData* row : *Data().Draws.LootTableDatas) {
    if (row->Item()) given.insert(row->Item()->ID());
  }
  for (const UsableItemData* item : *Data().Items.EquipementData) {
    const auto* weapon = dynamic_cast<const WeaponData*>(item);
    const bool isMade = weapon && weapon->Rarity() == Rarity::Common;
    const bool isOfEnemies = IsCategory(Data().CategoryDefinitions->EnemyWeapon(), item->Category());
    // Higher levels are left out, and so are common weapons, which players make, and those of
    // enemies.
    if (item->Level() > 1 || isMade || isOfEnemies) continue;
    EXPECT_TRUE(given.contains(item->ID())) << *item << "no LootTable gives it";
  }
}

TEST_F(ShippedLoot, StandsAtEverySpawner) {
  for (const EncounterTypeData* module : Data().Encounters.GetModulesTypeData()) {
    for (const std::string& population : PopulationsOf(*module)) {
      for (const std::string& spawner : SpawnersOfKind(population)) {
        for (const int level : EncounterLevels()) {
          ExpectToFill(*module, population, spawner, level);
          // A failed assertion in ExpectToFill leaves that function alone, so the loops have to be
          // left here.
          if (HasFailure()) return;  // the others would say the same
        }
      }
    }
  }
}

}  // namespace
}  // namespace Game
