#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class GachaData;
class GachaItemLevelData;
class LootTableData;
class MetaLootTableData;

// What can be drawn by lot: MetaData().Loot draws from these.
class DrawTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<MetaLootTableData>* MetaLootTableDatas = nullptr;
  Table<LootTableData>* LootTableDatas = nullptr;
  Table<LootTableData>* OfferingLootTableDatas = nullptr;
  Table<GachaData>* GachaData = nullptr;
  Table<GachaItemLevelData>* GachaItemLevelDatas = nullptr;

  // Its own identifier or its loot's, a disabled one too.
  Game::GachaData* GetGachaData(std::string_view gachaID) const;
};

}  // namespace Game
