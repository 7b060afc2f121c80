#pragma once

#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/reflect/described.h"
#include "game/items/loot/drawable_loot.h"
#include "game/items/loot/reward_data.h"

namespace Game {

class GachaData;
class GachaGroup;

// What gachas remember of the rows with that item and RollID.
struct GachaItemData {
  std::string ItemID;
  int RollID = 0;
  int Count = 0;  // of a row that comes at the latest after some openings: how long it has waited

  bool IsFor(const LootTableData& row) const;
  static void Describe(Engine::ClassDescription<GachaItemData>& about);
};

// By the identifier of a gacha. All its loot tables share what it remembers.
using GachaMemory = Engine::OrderedMap<std::string, std::vector<GachaItemData>>;
GachaItemData* FindItem(std::vector<GachaItemData>& items, const LootTableData& row);  // none when it isn't remembered

// How the gachas of one kind draw. The player's profile has an object of each kind, which remembers what it must.
class GachaBase {
 public:
  virtual ~GachaBase() = default;

  LootList DrawFromGachaTable(const GachaData& gacha, const LootTable& lootTable, RewardLevels levels);
  // What the table always gives, then what may be drawn. It is the same however often the gacha was opened.
  RewardPreview GetRewards(const GachaData& gacha, const LootTable& lootTable) const;
  // How far a round has come: the rows that it has given, or the openings that a row has waited for.
  virtual int GetDrawCount(const std::string& /*gachaId*/) const { return 0; }

  // How many openings are left of a round; 0 where there are no rounds.
  virtual int GetRemainingDraw(const GachaGroup& /*group*/, RewardLevels /*levels*/) const { return 0; }

 protected:
  // Before a table is drawn from. Rows can leave it, or be forced: the answer is how many draws those take up.
  virtual int PreProcess(const std::string& /*gachaId*/, DrawableLoot& /*rows*/) { return 0; }
  // A row was drawn, or a draw passed over it on its way to another one. Only rows with an item are told of.
  virtual void ProcessLoot(const std::string& /*gachaId*/, const LootTableData& /*row*/) {}
  virtual void ProcessUnloot(const std::string& /*gachaId*/, const LootTableData& /*row*/) {}

 private:
  const LootTableData* DrawRow(const std::string& gachaId, const DrawableLoot::Rows& rows);
};

}  // namespace Game
