/*
 * Opens trades and reads those of other players through the game's network code. A player's trade
 * ids stand in public user data as a list with commas, and the status of each is asked for
 * separately. The tests check that list and that overlapping requests don't mix their answers.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/items/inventories/category_inventory.h"
#include "game/network/store/net_trades.h"
#include "game/profile/stock/item_stacks.h"
#include "store_fixture.h"

namespace Game {

TEST_F(BackendStore, AnOfferIsOpenedAndPublished) {
  LogIn();
  Heard own(Net().Trades.OnTradesFetched);
  for (const char* id : {"Plank", "Stone"}) {
    Net().Trades.CreateTrade(*CreateItem(MetaData().GetItemByID(id)), 4);
    Settle();
  }
  ASSERT_EQ(own.size(), 2u);
  const auto& [trades, items] = own.back();
  ASSERT_EQ(trades.size(), 2u);
  EXPECT_EQ(items.size(), 2u);
  // The published list must name both trades in the order they were opened.
  EXPECT_EQ(*Me().Ask(Backend::GetUserData{Me().Id()})->Find("Trades"), trades[0].TradeId + "," + trades[1].TradeId);
}

TEST_F(BackendStore, TheTradesOfTwoPlayersDoNotMixAndAClosedOneHidesNoOther) {
  TestPlayer ada(server_, "ada"), ben(server_, "ben"), cyd(server_, "cyd");
  const auto offer = [](TestPlayer& player) { return player.Ask(Backend::OpenTrade{{player.Grant("Plank")}}).TradeId; };
  const auto publish = [](TestPlayer& player, const std::string& trades) {
    player.Ask(Backend::UpdateUserData{{{"Trades", trades}}, Backend::Permission::Public});
  };
  publish(ada, offer(ada));
  const std::string bens = offer(ben);
  // The first id belongs to no open trade; the real one behind it must still be found.
  publish(ben, "closed," + bens);
  publish(cyd, "");
  LogIn();

  Heard fetched(Net().Trades.OnOtherPlayerTradesFetched);
  // Keeps the first request unanswered while the second one starts.
  server_.Hold("GetTradeStatus");
  for (const TestPlayer* player : {&ada, &ben}) {
    Net().Trades.GetTrades(player->Id());
    Settle();
  }
  server_.Release("GetTradeStatus");
  Settle();
  Net().Trades.GetTrades(cyd.Id());
  Settle();
  // Three requests give two events: one with Ben's trade, as the later request replaces Ada's, and
  // an empty one for Cyd.
  ASSERT_EQ(fetched.size(), 2u);
  ASSERT_EQ(fetched.Firsts()[0].size(), 1u);
  EXPECT_EQ(fetched.Firsts()[0][0].TradeId, bens);
  EXPECT_TRUE(fetched.Firsts()[1].empty());
}

}  // namespace Game
