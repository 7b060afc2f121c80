#include "game/data/tables/price_tables.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/price_data.h"

namespace Game {

// The cost at a time on the straight line through two points, half a coin counting as one.
static int GetExtrapolateValue(int seekVal, const TimeHCCost& lowerVal, const TimeHCCost& upperVal) {
  const auto lowerTime = static_cast<float>(lowerVal.TotalTime());
  const auto lowerCost = static_cast<float>(lowerVal.SkipCost());
  const float time = static_cast<float>(upperVal.TotalTime()) - lowerTime;
  const float cost = static_cast<float>(upperVal.SkipCost()) - lowerCost;
  return Engine::ToInteger(lowerCost + cost * (static_cast<float>(seekVal) - lowerTime) / time + 0.5f);
}

int PriceTables::SkipTimerHCCost(int timeSec) const {
  const Table<TimeHCCost>& rows = AllRows(timeHCCostData);
  const auto longer = std::ranges::find_if(rows, [&](TimeHCCost* row) { return row->TotalTime() > timeSec; });
  if (timeSec < 1 || longer == rows.begin()) return 0;
  if (rows.size() == 1) return rows[0]->SkipCost();
  const auto upper = longer == rows.end() ? longer - 1 : longer;  // past the table its last line goes on
  return GetExtrapolateValue(timeSec, **(upper - 1), **upper);
}

// Each resource is rounded for itself: what two cost together is what they cost one after the other. But it is at least
// a gem, else a handful would be free, again and again.
int PriceTables::GetMissingResourcesCost(const ResourceList& resources) const {
  double cost = 0;
  int least = 0;
  for (const auto& [resource, quantity] : resources) {
    if (quantity <= 0 || resource->HCValue() <= 0) continue;
    cost += Engine::RoundToEven(resource->HCValue() * static_cast<float>(quantity));
    least = 1;
  }
  return std::max(Engine::ToInteger(cost), least);
}

}  // namespace Game
