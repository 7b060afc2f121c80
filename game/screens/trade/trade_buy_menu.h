#pragma once

#include <string>

#include "engine/async/task.h"
#include "game/network/store/net_trades.h"
#include "game/screens/trade/market_clock.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/items/slots.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"

namespace Game {
namespace UI {

// One offer of another player.
class TradeListBuyItem final : public Engine::Component {
 public:
  Engine::Ref<Game::DisplaySlot> DisplaySlot;
  Engine::Ref<Engine::TextLabel> NameTxt;
  Engine::Ref<Engine::GameObject> EmptyContainer;
  Engine::Ref<CurrencyButton> costContainer;
  int Index = 0;
  Engine::Event<int> BuyClicked;

  void SetData(const Backend::Trade& trade);
  int Cost() const { return costContainer->Cost(); }
  void SetCost(int cost) { costContainer->SetCost(cost); }
  bool IsEmpty() const { return EmptyContainer->IsActiveSelf(); }
  void SetIsEmpty(bool empty);
  void BuyButton_OnClick() { BuyClicked.Raise(Index); }
};

// What one player has on offer. On market days materials can be bought, for what they cost elsewhere; other things are
// only on show.
class TradeToBuyContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> TradeList;
  Engine::Ref<Engine::GameObject> NoOffers;
  Engine::Ref<MarketClock> Clock;

  void ShowTradeOffer(const std::string& otherPlayerBackendID);
  void OnBuyClick(int index);

 private:
  void OnCreated() override;
  void ShowOffers();
  static Engine::Task<> Buy(ResourceList lot);
  void OnOtherPlayerTradesFetched(const NetTrades::Trades& trades);
  void FillRow(const ListEventData& row);

  NetTrades::Trades tradeListData_;
  Engine::Task<> order_ = Engine::Task<>::Completed();
};

}  // namespace UI

// The buying side of the trade post.
class TradeBuyMenu final : public Menu {
 public:
  Engine::Ref<UI::TradeToBuyContainer> TradeToBuyContainer;

  void OnPush(const MenuArgument& param) override;
};

}  // namespace Game
