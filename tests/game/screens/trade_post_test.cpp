/*
 * Opens the trade menu against the test server and checks what it lists, what a purchase costs and
 * that dragging changes no stock. Offers are made through the backend by a test player, so the
 * menu has to fetch them as it would those of anyone else. After a tap that asks the server, Pass
 * gives the answer time to arrive before anything is read.
 */
#include "engine/base/temporarily.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/client/net_configuration.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/trade/market_clock.h"
#include "game/screens/trade/trade_menu.h"
#include "social_screens.h"

namespace Game {
namespace {

class TradePost : public SocialScreens {
 protected:
  // Grants the item first, since a trade is opened with an item that the seller holds. The trade's
  // ID is then published in the seller's public data, where others can read it.
  static void Offer(TestPlayer& seller, const std::string& itemId) {
    const Backend::Trade trade = seller.Ask(Backend::OpenTrade{{seller.Grant(itemId)}});
    seller.Ask(Backend::UpdateUserData{{{"Trades", trade.TradeId}}, Backend::Permission::Public});
  }
  // Holds the press for 40 frames before moving, then goes a tenth, half and all of the way, so
  // the slots see a movement and not a jump. Both slots must have an area on the screen, because
  // it is dereferenced unchecked.
  static void Drag(BaseSlot& from, BaseSlot& to) {
    const auto middle = [](BaseSlot& slot) { return slot.RectT().ScreenArea()->At({0.5f, 0.5f}); };
    Press(middle(from));
    Frames(40);
    for (const float share : {0.1f, 0.5f, 1.f}) MoveTo(glm::mix(middle(from), middle(to), share));
    Release();
  }
};

TEST_F(TradePost, ShowsOpenTradesAndNothingIsLostOrCopied) {
  ASSERT_TRUE(Profile().Stock.TryAddItemIntoBackpackAndStash(MetaData().GetItemByID("Wood"), 3).empty());
  Offer(Me(), "Stone");
  auto& menu = Open<TradeMenu>(UIManager::TradeMenu);
  const auto &offers = menu.TradeSellInventory->SlotList, &backpack = menu.BackpackInventory->SlotList;
  // Asserted, because the slots are reached by index below.
  ASSERT_EQ(offers.size(), 5u) << "no place asks for a level that the building doesn't have";
  EXPECT_EQ(offers[0]->Item->ID, "Stone");

  // Wood is dragged into the offers and the offered stone into the backpack. Neither may move: 3
  // wood remain, no stone is gained, and only the first offer is filled.
  Drag(*backpack[0], *offers[1]);
  Drag(*offers[0], *backpack[1]);
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Wood"), 3);
  EXPECT_EQ(UIManager::GetResourceTotalQuantity("Stone"), 0);
  EXPECT_TRUE(offers[0]->ItemIsDisplayed() && !offers[1]->ItemIsDisplayed());
}

TEST_F(TradePost, IsFilledByTheServerAsShipped) {
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  EXPECT_TRUE(Reads("Cloth") && !Reads("Nothing is on offer."));
}

TEST_F(TradePost, SellsOnMarketDays) {
  const MarketDay market = MarketDayAt(ServerClock::GetServerTime());
  if (!market.IsToday) {
    // Moves the server's clock on by the seconds left until the next market day, so the test
    // passes on whatever day it runs.
    ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::seconds(market.SecondsLeft));
  }
  // Within a market day at most 24 * 3600 = 86400 seconds can be left.
  EXPECT_LE(MarketDayAt(ServerClock::GetServerTime()).SecondsLeft, 24 * 3600);
  Profile().Homebase.Buildings.push_back(
      HomebaseItemInstance::Create(*MetaData().Buildings.GetBuildingBySubCategory("TradeStation", 1), {9, 9}));
  const auto gems = [] { return Profile().Resources.GetCurrencyAmount(MetaData().Resources.HardCurrency); };
  // Read before the purchase, so the check is on the price of 5 and not on what the player starts
  // with.
  const int before = gems();
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  Tap("BuyButton");
  Pass();
  EXPECT_EQ(Profile().Resources.GetBackpackResourceQuantity(MetaData().Resources.GetResource("Plank")), 12)
      << "he has no storehouse";
  EXPECT_EQ(gems(), before - 5);
}

TEST_F(TradePost, OpensAlsoWhereNoTradersCome) {
  // Takes the market data away for this test only and puts it back at the end of the scope.
  const Engine::Temporarily nobody(MetaData().Prices.MarketData, nullptr);
  Profile().Homebase.Buildings.push_back(
      HomebaseItemInstance::Create(*MetaData().Buildings.GetBuildingBySubCategory("TradeStation", 1), {9, 9}));
  Open<TradeMenu>(UIManager::TradeMenu);
  Pass();
  EXPECT_FALSE(CanTradeNow());
}

TEST_F(TradePost, ListsTheOffersOfItsTrader) {
  Other& trader = Meet("Trader");
  Offer(trader, "Stone");
  // Set before the offers are fetched, since it names the player whose trades are listed.
  Net().Configuration.TradePostPlayerId = trader.Id();
  Open<TradeMenu>(UIManager::TradeMenu);
  Tap("BrowseOffersButton");
  Pass();
  EXPECT_TRUE(Reads("Stone") && !Reads("Nothing is on offer."));
}

}  // namespace
}  // namespace Game
