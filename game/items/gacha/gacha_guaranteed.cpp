/*
 * Forces a row with a limit to come once it has waited long enough. PreProcess counts the wait at
 * each opening and moves a row whose turn has come from the weighted to the fixed ones. Each kind
 * reads its own limit of the row and saves its own counts; GachaGuaranteedReset also changes them
 * with what the draws bring.
 */
#include "game/items/gacha/gacha_guaranteed.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/log/slog.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/items/gacha/gacha_group.h"

namespace Game {

static const Engine::Described<GachaGuaranteed> guaranteed("Game.GachaGuaranteed");
static const Engine::Described<GachaGuaranteedReset> guaranteedReset("Game.GachaGuaranteedReset");

GachaGuaranteed::GachaGuaranteed() : GachaWithLimits("GachaGuaranteed", &LootTableData::Guaranteed) {}
GachaGuaranteedReset::GachaGuaranteedReset()
    : GachaWithLimits("GachaGuaranteedReset", &LootTableData::GuaranteedReset) {}

void GachaGuaranteed::Describe(Engine::ClassDescription<GachaGuaranteed>& about) {
  about.SavesOnlyMarked().Field<&GachaGuaranteed::waiting_>("m_Guaranteed").Saved();
}
void GachaGuaranteedReset::Describe(Engine::ClassDescription<GachaGuaranteedReset>& about) {
  about.SavesOnlyMarked().Field<&GachaGuaranteedReset::waiting_>("m_GuaranteedReset").Saved();
}

int GachaWithLimits::PreProcess(const std::string& gachaId, DrawableLoot& rows) {
  const size_t count = rows.Weighted.size();
  DrawableLoot::Rows others;
  for (const LootTableData* row : rows.Weighted) {
    // The order of the conditions matters: TakeTurn counts the opening and reads the item, so it
    // may run only for rows with an item and a limit.
    const bool isForced = row->Item() && (row->*limit_)() > 0 && TakeTurn(gachaId, *row);
    (isForced ? rows.Fixed : others).push_back(row);
  }
  rows.Weighted = std::move(others);
  // The number of forced rows, which DrawFromGachaTable takes off its draws: 10 rows with 1 forced
  // leave 9 and answer 1.
  return static_cast<int>(count - rows.Weighted.size());
}

// Whether the row has waited long enough. The first opening only makes it begin to wait.
bool GachaWithLimits::TakeTurn(const std::string& gachaId, const LootTableData& row) {
  std::vector<GachaItemData>& items = waiting_[gachaId];
  GachaItemData* item = FindItem(items, row);
  // With a limit of 3, two openings bring the count to 1 and 2, and the third finds 2 >= 2 and
  // gives the row.
  if (item && item->Count >= (row.*limit_)() - 1) {
    Trace("[{5}] - ID:[{0}] Count reached, give guaranteed item:[{1}] - rollID:[{2}] at draw count:[{3} / {4}]",
          gachaId, *item, row);
    item->Count = 0;
    Trace("[{5}] - ID:[{0}] - item:[{1}] - rollID:[{2}] at draw count reset:[{3} / {4}]", gachaId, *item, row);
    return true;
  }
  if (!item) item = &items.emplace_back(row.Item()->ID(), row.RollID());
  ++item->Count;
  Trace("[{5}] - ID:[{0}] - item:[{1}] - rollID:[{2}] increase draw count:[{3} / {4}]", gachaId, *item, row);
  return false;
}

void GachaWithLimits::Trace(const char* event, const std::string& gachaId, const GachaItemData& item,
                            const LootTableData& row) const {
  // The texts pick these by position, so a new argument belongs at the end, or their numbers
  // shift.
  SLog::Log(LogCat::Gacha, event, gachaId, item.ItemID, item.RollID, item.Count, (row.*limit_)(), name_);
}

int GachaWithLimits::GetDrawCount(const std::string& gachaId) const {
  const std::vector<GachaItemData> items = waiting_.ValueOr(gachaId, {});
  // The first row that waits speaks for the gacha; one that was just given stands at 0 and is
  // skipped.
  const auto waiting = std::ranges::find_if(items, [](const GachaItemData& item) { return item.Count > 0; });
  return waiting == items.end() ? 0 : waiting->Count;
}

int GachaWithLimits::GetRemainingDraw(const GachaGroup& group, RewardLevels /*levels*/) const {
  const int waited = GetDrawCount(group.GachaData().ID());
  for (const LootTable& lootTable : group.LootTables()) {
    for (const LootTableData* row : lootTable.Loots()) {
      // The first row with a limit decides: a limit of 10 with 3 waited leaves 7. A count past the
      // limit gives 0, not less.
      if (const int limit = (row->*limit_)(); limit > 0) return std::max(limit - waited, 0);
    }
  }
  return 0;
}

void GachaGuaranteedReset::ProcessLoot(const std::string& gachaId, const LootTableData& row) {
  GachaItemData* item = FindItem(waiting_[gachaId], row);
  // Entries are made in TakeTurn, for rows with a limit; a row without an entry has no wait to
  // end.
  if (!item) return;
  Trace("{5} - ID:[{0}] give guaranteed item:[{1}] - rollID:[{2}] at draw count:[{3} / {4}]", gachaId, *item, row);
  item->Count = 0;
  Trace("{5} - ID:[{0}] - item:[{1}] - rollID:[{2}] at draw count reset:[{3} / {4}]", gachaId, *item, row);
}

void GachaGuaranteedReset::ProcessUnloot(const std::string& gachaId, const LootTableData& row) {
  GachaItemData* item = FindItem(waiting_[gachaId], row);
  if (!item) return;
  // Brings the row nearer to its turn, once for each draw that passes over it.
  ++item->Count;
  Trace("{5} with ID:[{0}] - item:[{1}] - rollID:[{2}] increase draw count:[{3} / {4}]", gachaId, *item, row);
}

}  // namespace Game
