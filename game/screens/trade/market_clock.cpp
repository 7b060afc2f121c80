/*
 * Works out from the server time whether the traders are there, and counts down to their next
 * coming or going. MarketDayAt does the sum for both CanTradeNow and the clock. When a countdown
 * ends, Show sets up the next one before Turned tells the listeners.
 */
#include "game/screens/trade/market_clock.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/tables/price_tables.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/countdowns.h"

namespace Game {

MarketDay MarketDayAt(Engine::DateTime now) {
  const MarketData* traders = MetaData().Prices.MarketData;
  if (!traders || traders->Interval() <= 0) return {};
  // Time is cut into rounds of Interval seconds, of which the first Stay seconds are market time.
  // With Interval 100 and Stay 30, second 10 gives 20 until they go, and second 45 gives 55 until
  // they come.
  const auto second = static_cast<int>(Engine::ToUnixMilliseconds(now) / 1000 % traders->Interval());
  const bool isToday = second < traders->Stay();
  return {isToday, (isToday ? traders->Stay() : traders->Interval()) - second};
}

static bool HasTradePost() {
  return Profile().Homebase.GetBuildingLevel(CategoryRoles().TradeStation()) > 0;
}

bool CanTradeNow() {
  return HasTradePost() && MarketDayAt(ServerClock::GetServerTime()).IsToday;
}

void MarketClock::Show() {
  const MarketDay market = MarketDayAt(ServerClock::GetServerTime());
  ShowPart(TimeLeft, HasTradePost() && market.SecondsLeft > 0);
  ShowPart(NoPost, !HasTradePost());
  // Zero means that there is no usable row: within a round at least one second is left.
  if (market.SecondsLeft == 0) return;
  const char* label = market.IsToday ? "UI_Trade_LeaveIn" : "UI_Trade_ComeIn";
  TimeLeft->Setup(market.SecondsLeft, LocalizationManager::Localize(label), /*showLongFormat=*/false, [this] {
    Show();
    Turned.Raise();
  });
}

}  // namespace Game
