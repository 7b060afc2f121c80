/*
 * Turns loot tables into concrete loot. A group is drawn table by table: the fixed rows of a table
 * are given first, then its weighted picks are made, and everything ends in one LootList. An
 * entity's loot takes the same path once its loot table identifier has been loaded as a group. An
 * offering is a single weighted pick among rows of its own. The generator is non-deterministic, so
 * equal arguments may give different loot.
 */
#include "game/core/log/slog.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/encounter_spawnable_entity_info.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/items/loot/drawable_loot.h"
#include "game/items/loot/drawn_loot.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/loot/pick_by_weight.h"
#include "game/items/loot/reward_context.h"

namespace Game {

LootList LootTables::DrawFromLootTables(const LootTableGroup& group, int playerLevel, int encounterLevel) const {
  SLog::TraceCall(LogCat::LootTables, *this);
  // Resolved once for the whole group, because DrawFromLootTable takes its levels as they are and
  // would pass a -1 on.
  const RewardLevels levels = LevelsOrDefaults(playerLevel, encounterLevel);
  LootList loot;
  for (const LootTable& lootTable : group.LootTables()) {
    loot.AddItems(DrawFromLootTable(lootTable, levels.player, levels.encounter));
  }
  return loot;
}

LootList LootTables::DrawFromLootTable(const LootTable& lootTable, int playerLevel, int encounterLevel) const {
  const DrawableLoot rows(lootTable, {playerLevel, encounterLevel});
  GameRandom& random = GameRandom::NonDeterministic();
  LootList loot;
  for (const LootTableData* row : rows.Fixed) GiveLoot(*row, random, loot);
  for (int i = 0; i < lootTable.NumberOfDraws(); ++i) {
    // A picked row stays in the list, so several draws may give it again. With weights 1 and 3, a
    // roll of 0 takes the first row and 1 to 3 the second.
    if (const LootTableData* row = PickByWeight(rows.Weighted, random)) GiveLoot(*row, random, loot);
  }
  return loot;
}

EntityLoot LootTables::GetLoot(const EncounterSpawnableEntityData& entity) const {
  const std::shared_ptr<LootTableGroup> group = LoadTable(entity.LootTable());
  EntityLoot loot{DrawFromLootTables(*group), {}};
  for (const LootTable& lootTable : group->LootTables()) {
    // Every table of the group is listed, in order, even if nothing was drawn from it.
    loot.MetaLootTableDatas.push_back(&lootTable.MetaLootTableData());
  }
  return loot;
}

// Without a row of its rarity, an entity has the loot of one without a rarity.
EntityLoot LootTables::GetLoot(const IEncounterSpawnableEntityInfo& entity) const {
  for (const Rarity rarity : {entity.EncounterSpawnableEntityRarity(), Rarity::None}) {
    const std::vector<EncounterSpawnableEntityData*> fitting = metaData_.Encounters.GetEncountersType(
        entity.EncounterSpawnableEntityID(), entity.EncounterSpawnableEntityBiome(), rarity);
    // Several rows may fit; one is picked at random and the overload above draws its loot.
    if (!fitting.empty()) return GetLoot(*SequenceExtensions::RandomElement(fitting));
  }
  return {};
}

std::optional<OfferingObjective> LootTables::DrawOfferingObjective(std::string_view tableName, int playerLevel) const {
  if (playerLevel < 1) playerLevel = PlayerFacts().HQLevel();
  const std::vector<LootTableData*> offerings =
      FindRows(metaData_.Draws.OfferingLootTableDatas, [=](const LootTableData& row) {
        return row.Enabled() && row.ID() == tableName && row.Levels().IncludePlayer(playerLevel);
      });
  GameRandom& random = GameRandom::NonDeterministic();
  const LootTableData* picked = PickByWeight(offerings, random);
  // A row without an item still counts with its weight, so it acts as the chance of no offering:
  // beside an item row of weight 3, one of weight 1 leaves one draw in four empty.
  if (!picked || !picked->Item()) return {};
  const int quantity = picked->GetCalculatedQuantity(random);
  if (quantity < 1) return {};
  return OfferingObjective{picked->Item(), quantity, picked->RewardOverride()};
}

}  // namespace Game
