/*
 * Answers from the rows of the level table, which is looked up anew on each call. Sums run over
 * the rows from the first one on, so the number of rows taken stands for the level. That holds
 * only while the rows start at level 1 and leave no gap.
 */
#include "game/profile/player/player_levels.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/tables/character_tables.h"

namespace Game {

static const Table<PlayerData>& LevelRows() {
  const MetaDataManagerComponent* metaData = FindMetaData();
  return AllRows(metaData ? metaData->Characters.playerData : nullptr);
}

static const PlayerData* RowOfLevel(int level) {
  return FindRow(&LevelRows(), [=](const PlayerData& row) { return row.Level() == level; });
}

static int SumOfFirstRows(size_t count) {
  int sum = 0;
  for (const PlayerData* row : LevelRows() | std::views::take(count)) {
    sum = Engine::SaturatingAdd(sum, row->RequiredXP());
  }
  return sum;
}

int PlayerLevels::GetMaxLevel() {
  const Table<PlayerData>& rows = LevelRows();
  return rows.empty() ? 0 : rows[rows.size() - 1]->Level();
}

int PlayerLevels::GetMaxLevelXP() {
  return SumOfFirstRows(LevelRows().size());
}

int PlayerLevels::GetTotalXPRequiredFromLevel(int level) {
  // Held between 0 and the top level, so a negative level gives 0.
  return SumOfFirstRows(static_cast<size_t>(std::max(0, std::min(level, GetMaxLevel()))));
}

int PlayerLevels::GetRequiredXPFromLevel(int level) {
  const PlayerData* row = level > 0 ? RowOfLevel(std::min(level, GetMaxLevel())) : nullptr;
  return row ? row->RequiredXP() : 0;
}

int PlayerLevels::GetLevelFromXP(int xp) {
  // Wide enough that adding up the rows can't overflow.
  int64_t sum = 0;
  for (const PlayerData* row : LevelRows()) {
    sum += row->RequiredXP();
    // With rows of 0, 100 and 200, 100 points are exactly level 2, while 150 fall short of the 300
    // for level 3 and so are level 2 as well.
    if (xp <= sum) return xp == sum ? row->Level() : row->Level() - 1;
  }
  return GetMaxLevel();
}

int PlayerLevels::GetLevelHP(int level) {
  const PlayerData* row = RowOfLevel(level);
  return row ? row->Health() : 0;
}

}  // namespace Game
