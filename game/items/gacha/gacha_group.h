#pragma once

#include "game/items/loot/loot_table_group.h"

namespace Game {

class GachaBase;
class GachaData;

// The loot tables of a gacha. It draws as its kind does, and remembers it. Its previews are for the player as he is,
// and show what is always given before what may be drawn.
class GachaGroup final : public LootTableGroup {
 public:
  GachaGroup(Game::GachaData& data, const LootTableGroup& lootTables) : data_(&data) { Insert(lootTables); }

  Game::GachaData& GachaData() const { return *data_; }

  RewardPreview GetPreviewRewards(int level) const override;
  RewardPreview GetPreviewRewards(const LootTable& lootTable) const;  // of one of its own
  int GetRemainingDraw() const;                                       // see the kinds of gachas for what it is
  LootList GetRewards(int level, int encounterLevel) const override;

 private:
  Game::GachaData* data_;
};

}  // namespace Game
