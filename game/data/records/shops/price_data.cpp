/*
 * Ties three kinds of price and trade rows to their data keys, and derives the identifier of a
 * resource cost from its gems.
 */
#include "game/data/records/shops/price_data.h"

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<TimeHCCost> time("Game.TimeHCCost");
static const Engine::Described<ResourceCost> resource("Game.ResourceCost");
static const Engine::Described<MarketData> market("Game.MarketData");

void TimeHCCost::Describe(Engine::ClassDescription<TimeHCCost>& about) {
  about.Base<OverridableData>().Field<&TimeHCCost::totalTime_>("TotalTime").Field<&TimeHCCost::skipCost_>("SkipCost");
}

void ResourceCost::Describe(Engine::ClassDescription<ResourceCost>& about) {
  about.Base<OverridableData>().Field<&ResourceCost::gems_>("Gems").Field<&ResourceCost::quantity_>("Quantity");
}

void MarketData::Describe(Engine::ClassDescription<MarketData>& about) {
  about.Base<OverridableData>()
      .Field<&MarketData::interval_>("Interval")
      .Field<&MarketData::stay_>("Stay")
      .Field<&MarketData::lotSize_>("LotSize");
}

std::string ResourceCost::GeneratedID() const {
  // A row for 100 gems gets the identifier "100". Two rows with the same number of gems therefore
  // get the same one, whatever their quantities.
  return Engine::ToText(gems_);
}

}  // namespace Game
