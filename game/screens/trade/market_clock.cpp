#include "game/screens/trade/market_clock.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/time/countdowns.h"

namespace Game {

MarketDay MarketDayAt(Engine::DateTime now) {
  constexpr int64_t day = 24 * 60 * 60, daysBetween = 3;
  const int64_t second = Engine::ToUnixMilliseconds(now) / 1000 % (daysBetween * day);
  const bool isToday = second < day;
  return {isToday, static_cast<int>((isToday ? day : daysBetween * day) - second)};
}

static bool HasTradePost() {
  return Profile().Homebase.GetBuildingLevel(CategoryRoles().TradeStation()) > 0;
}

bool CanTradeNow() {
  return HasTradePost() && MarketDayAt(ServerClock::GetServerTime()).IsToday;
}

void MarketClock::Show() {
  ShowPart(TimeLeft, HasTradePost());
  ShowPart(NoPost, !HasTradePost());
  const MarketDay market = MarketDayAt(ServerClock::GetServerTime());
  const char* label = market.IsToday ? "UI_Trade_LeaveIn" : "UI_Trade_ComeIn";
  TimeLeft->Setup(market.SecondsLeft, LocalizationManager::Localize(label), /*showLongFormat=*/false, [this] {
    Show();
    Turned.Raise();
  });
}

}  // namespace Game
