/*
 * Keeps for each gacha the rows already drawn and takes them out of later openings until a table
 * has none left, when that table starts over. PreProcess does the taking out and ProcessLoot the
 * remembering, and both know a row by its item and RollID. Rows that share this pair therefore
 * count as drawn together.
 */
#include "game/items/gacha/gacha_box.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/items/gacha/gacha_group.h"

namespace Game {

static const Engine::Described<GachaBox> gachaBoxClass("Game.GachaBox");

void GachaBox::Describe(Engine::ClassDescription<GachaBox>& about) {
  about.SavesOnlyMarked().Field<&GachaBox::drawn_>("m_Box").Saved();
}

// How many rows can still come. Those without a weight or an item never do.
static int CountLeft(const DrawableLoot::Rows& rows, const std::vector<GachaItemData>& drawn) {
  return static_cast<int>(std::ranges::count_if(rows, [&](const LootTableData* row) {
    const auto isRow = [&](const GachaItemData& item) { return item.IsFor(*row); };
    return row->Weight() > 0 && row->Item() && std::ranges::none_of(drawn, isRow);
  }));
}

int GachaBox::PreProcess(const std::string& gachaId, DrawableLoot& rows) {
  std::vector<GachaItemData>& drawn = drawn_[gachaId];
  if (CountLeft(rows.Weighted, drawn) == 0) {
    SLog::Log(LogCat::Gacha, "[GachaBox] - ID:[{0}] all content has been drawn:[{1} / {2}]", gachaId, drawn.size(),
              rows.Weighted.size());
    // The memory is shared by all tables of the gacha, so only the rows of this one are forgotten.
    for (const LootTableData* row : rows.Weighted) {
      std::erase_if(drawn, [&](const GachaItemData& item) { return item.IsFor(*row); });
    }
    SLog::Log(LogCat::Gacha, "[GachaBox] - ID:[{0}] clear drawn:[{1}]", gachaId, drawn.size());
  }
  // This follows the clearing, so that a finished table is full again rather than empty.
  std::erase_if(rows.Weighted, [&](const LootTableData* row) { return FindItem(drawn, *row) != nullptr; });
  // Rows that leave take up no draws.
  return 0;
}

void GachaBox::ProcessLoot(const std::string& gachaId, const LootTableData& row) {
  std::vector<GachaItemData>& drawn = drawn_[gachaId];
  if (!FindItem(drawn, row)) drawn.push_back({row.Item()->ID(), row.RollID()});
}

int GachaBox::GetDrawCount(const std::string& gachaId) const {
  return static_cast<int>(drawn_.ValueOr(gachaId, {}).size());
}

// When all 4 of 4 rows are drawn this is 0 until the next opening, where PreProcess starts the
// round again.
int GachaBox::GetRemainingDraw(const GachaGroup& group, RewardLevels levels) const {
  const std::vector<GachaItemData> drawn = drawn_.ValueOr(group.GachaData().ID(), {});
  int left = 0;
  for (const LootTable& lootTable : group.LootTables()) {
    left += CountLeft(DrawableLoot(lootTable, levels).Weighted, drawn);
  }
  return left;
}

}  // namespace Game
