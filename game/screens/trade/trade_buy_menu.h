#pragma once

#include <string>

#include "game/network/store/net_trades.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/items/slots.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"

namespace Game {
namespace UI {

// One offer of another player.
class TradeListBuyItem final : public Engine::Component {
 public:
  Engine::Ref<Game::DisplaySlot> DisplaySlot;
  Engine::Ref<Engine::TextLabel> NameTxt, CostTxt;
  Engine::Ref<Engine::GameObject> EmptyContainer;
  Engine::Ref<ActionButton> costContainer;
  int Index = 0;
  Engine::Event<int> BuyClicked;

  void SetData(const Backend::Trade& trade);
  int Cost() const { return cost_; }
  void SetCost(int cost);
  bool IsEmpty() const { return EmptyContainer->IsActiveSelf(); }
  void SetIsEmpty(bool empty);
  void BuyButton_OnClick() { BuyClicked.Raise(Index); }

 private:
  int cost_ = 0;
};

// What one player has on offer.
class TradeToBuyContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> TradeList;
  Engine::Ref<Engine::GameObject> NoOffers;

  void ShowTradeOffer(const std::string& otherPlayerBackendID);
  void OnBuyClick(int) {}  // the backend has no way to accept a trade

 private:
  void OnCreated() override;
  void OnOtherPlayerTradesFetched(const NetTrades::Trades& trades);
  void FillRow(const ListEventData& row);

  NetTrades::Trades tradeListData_;
};

}  // namespace UI

// The buying side of the trade post.
class TradeBuyMenu final : public Menu {
 public:
  Engine::Ref<UI::TradeToBuyContainer> TradeToBuyContainer;

  void OnPush(const MenuArgument& param) override;
};

}  // namespace Game
