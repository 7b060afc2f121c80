/*
 * Draws from one loot table of a gacha in steps that the kinds share, and leaves the rules of
 * rounds to their overrides. PreProcess rearranges the rows, then the fixed ones are given and the
 * remaining draws made by weight, with ProcessLoot and ProcessUnloot told of the outcome. Items
 * are moved to the player's level last, if the gacha asks for it.
 */
#include "game/items/gacha/gacha_base.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/pick_by_weight.h"

namespace Game {

static const Engine::Described<GachaItemData> itemData("Game.GachaItemData");

void GachaItemData::Describe(Engine::ClassDescription<GachaItemData>& about) {
  about.SavesOnlyMarked();
  about.Field<&GachaItemData::ItemID>("ItemID").Saved();
  about.Field<&GachaItemData::RollID>("RollID").Saved();
  about.Field<&GachaItemData::Count>("Count").Saved();
}

bool GachaItemData::IsFor(const LootTableData& row) const {
  return row.Item() && row.Item()->ID() == ItemID && row.RollID() == RollID;
}

// The answer points into the vector, so it holds only until entries are added or removed.
GachaItemData* FindItem(std::vector<GachaItemData>& items, const LootTableData& row) {
  return Engine::FirstOrNone(items, [&](const GachaItemData& item) { return item.IsFor(row); });
}

// The same item at that level. What has no levels stays as it is.
static ILootableItem* AtLevel(ILootableItem* item, int level) {
  auto* usable = dynamic_cast<UsableItemData*>(item);
  return usable ? MetaData().Items.ConverteItemIdAtLevel(usable, level) : item;
}

LootList GachaBase::DrawFromGachaTable(const GachaData& gacha, const LootTable& lootTable, RewardLevels levels) {
  SLog::TraceCall(LogCat::Gacha, *this);
  DrawableLoot rows(lootTable, levels);
  // PreProcess must run before the fixed rows are given, as it may add to them. With 3 draws and 1
  // forced row, 2 draws are left; if the forced rows exceed the draws, the loop below doesn't run.
  const int draws = lootTable.NumberOfDraws() - PreProcess(gacha.ID(), rows);
  GameRandom& random = GameRandom::NonDeterministic();
  LootList loot;
  for (const LootTableData* row : rows.Fixed) GiveLoot(*row, random, loot);
  for (int i = 0; i < draws; ++i) {
    if (const LootTableData* row = DrawRow(gacha.ID(), rows.Weighted)) GiveLoot(*row, random, loot);
  }
  if (!gacha.MatchPlayerLevel()) return loot;

  // Picked once, so whatever has levels in this table's loot gets the same one.
  const int level = Gacha::MatchPlayerLevel();
  LootList matched;
  for (const auto& [item, quantity] : loot) matched.AddItem(AtLevel(item, level), quantity);
  return matched;
}

// Rows in front of the drawn one count as passed over, those behind it don't: of A, B and C with B
// drawn, A goes to ProcessUnloot and B to ProcessLoot. If nothing is drawn, every row with an item
// is passed over.
const LootTableData* GachaBase::DrawRow(const std::string& gachaId, const DrawableLoot::Rows& rows) {
  const LootTableData* drawn = PickByWeight(rows, GameRandom::NonDeterministic());
  for (const LootTableData* row : rows) {
    if (row == drawn) break;
    if (row->Item()) ProcessUnloot(gachaId, *row);
  }
  if (drawn && drawn->Item()) ProcessLoot(gachaId, *drawn);
  return drawn;
}

RewardPreview GachaBase::GetRewards(const GachaData& gacha, const LootTable& lootTable) const {
  RewardPreview preview = lootTable.GetRewards(PlayerFacts().HQLevel());
  // The table puts its fixed rewards second; gachas show them first.
  std::swap(preview.First, preview.Second);
  if (!gacha.MatchPlayerLevel()) return preview;

  const int level = Gacha::LeastLevelForPlayer();
  // Pointers, because a list of the vectors themselves would hold copies and the preview would
  // keep its old items.
  for (std::vector<RewardData>* rewards : {&preview.First, &preview.Second}) {
    for (RewardData& reward : *rewards) reward.Item = AtLevel(reward.Item, level);
  }
  return preview;
}

}  // namespace Game
