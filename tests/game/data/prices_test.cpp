#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/tables/price_tables.h"
#include "table_fixture.h"

namespace Game {
namespace {

class Prices : public TableFixture {
 protected:
  // Reads the curve as another table each time.
  void ShipCurve(const std::string& name, const std::string& rows) {
    Ship(name, rows);
    metaData_->Prices.timeHCCostData = Initialized().GetTable<TimeHCCost>(name);
  }
};

TEST_F(Prices, OfTimersFollowTheLinesBetweenTheRows) {
  EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(600), 0) << "before the load";
  ShipCurve("TimeHCCost", R"([{"TotalTime": "1m", "SkipCost": "1"}, {"TotalTime": "10m", "SkipCost": "5"},
                              {"TotalTime": "1h", "SkipCost": "20"}])");
  const std::pair<int, int> prices[] = {{-5, 0},  {0, 0},     {30, 0},    {59, 0},    {60, 1},  {330, 3},
                                        {600, 5}, {2100, 13}, {3600, 20}, {7200, 38}, {127, 1}, {128, 2}};
  for (const auto& [seconds, price] : prices) EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(seconds), price) << seconds;
  EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(std::numeric_limits<int>::max()), 10737420)
      << "prices are single-precision";

  ShipCurve("OneRow", R"([{"TotalTime": "1m", "SkipCost": "3"}])");
  EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(59), 0);
  EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(6000), 3);
  ShipCurve("TwoRowsOfOneTime", R"([{"TotalTime": "1m", "SkipCost": "3"}, {"TotalTime": "1m", "SkipCost": "4"}])");
  EXPECT_EQ(metaData_->Prices.SkipTimerHCCost(60), 0) << "there is no such line, and no crash";
}

TEST_F(Prices, OfMissingResourcesAreRoundedOneByOne) {
  Ship("ResourceData", R"([{"ID": "Wood", "HCValue": "0.5"}, {"ID": "Stone", "HCValue": "0.5"},
                           {"ID": "Gold", "HCValue": "1e9"}])");
  const Table<ResourceData>& resources = *Initialized().GetTable<ResourceData>("ResourceData");
  const auto costOf = [&](std::initializer_list<int> quantities) {
    ResourceList list;
    size_t place = 0;
    for (const int quantity : quantities) list.SetQuantity(resources[place++], quantity);
    return metaData_->Prices.GetMissingResourcesCost(list);
  };
  EXPECT_EQ(costOf({5}), 2) << "halves go to the even number";
  EXPECT_EQ(costOf({7}), 4);
  EXPECT_EQ(costOf({0}), 0);
  EXPECT_EQ(costOf({1}), 1) << "one by one, all would be free";
  EXPECT_EQ(costOf({5, 5}), 4);
  EXPECT_EQ(costOf({-5, 5}), 2);
  EXPECT_EQ(costOf({0, 0, 10}), std::numeric_limits<int>::max());
}

}  // namespace
}  // namespace Game
