#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class MarketData;
class ResourceCost;
class ResourceList;
class StoreInfoData;
class TimeHCCost;

// What is sold, and for how much.
class PriceTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<TimeHCCost>* timeHCCostData = nullptr;  // the shortest time first
  Table<ResourceCost>* ressourceCostData = nullptr;
  Table<StoreInfoData>* stores = nullptr;
  Game::MarketData* MarketData = nullptr;

  int SkipTimerHCCost(int timeSec) const;  // to end a timer that has so long to go
  int GetMissingResourcesCost(const ResourceList& resources) const;
};

}  // namespace Game
