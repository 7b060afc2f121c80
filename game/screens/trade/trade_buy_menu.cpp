#include "game/screens/trade/trade_buy_menu.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/item_data.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_trades.h"
#include "game/ui/look/optional_parts.h"

namespace Game {
namespace UI {

void TradeListBuyItem::SetData(const Backend::Trade& trade) {
  const auto& offered = trade.OfferedCatalogItemIds;
  UsableItemData* item = offered.empty() ? nullptr : MetaData().GetItemByID(offered.front());
  if (item) DisplaySlot->Item->SetupData(static_cast<IInventoryItem&>(*item));
  DisplaySlot->Item->SetQuantity(0);
  DisplaySlot->SetItemIsDisplayed(item != nullptr);
  NameTxt->SetText(item ? DisplaySlot->Item->ItemName : "");
}

void TradeListBuyItem::SetCost(int cost) {
  cost_ = cost;
  CostTxt->SetText(Engine::ToText(cost));
}

void TradeListBuyItem::SetIsEmpty(bool empty) {
  ShowPart(EmptyContainer, empty);
  ShowPart(costContainer, !empty);
  ShowPart(DisplaySlot, !empty);
}

void TradeToBuyContainer::OnCreated() {
  TradeList->OnItemData.Subscribe<&TradeToBuyContainer::FillRow>(*this);
  if (NetManager* net = FindNet()) {
    net->Trades.OnOtherPlayerTradesFetched.Subscribe<&TradeToBuyContainer::OnOtherPlayerTradesFetched>(*this);
  }
}

void TradeToBuyContainer::ShowTradeOffer(const std::string& otherPlayerBackendID) {
  NetManager* net = FindNet();
  if (net && !otherPlayerBackendID.empty()) net->Trades.GetTrades(otherPlayerBackendID);
}

void TradeToBuyContainer::OnOtherPlayerTradesFetched(const NetTrades::Trades& trades) {
  tradeListData_ = trades;
  ShowPart(NoOffers, trades.empty());
  TradeList->SetTotalCount(static_cast<int>(trades.size()));
}

void TradeToBuyContainer::FillRow(const ListEventData& row) {
  auto& item = *row.Cell->Get<TradeListBuyItem>();
  item.Index = row.ItemIndex;
  item.BuyClicked.Unsubscribe<&TradeToBuyContainer::OnBuyClick>(*this);
  item.BuyClicked.Subscribe<&TradeToBuyContainer::OnBuyClick>(*this);
  item.SetData(tradeListData_.at(static_cast<size_t>(row.ItemIndex)));
  item.SetIsEmpty(false);
}

}  // namespace UI

void TradeBuyMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  if (const NetManager* net = FindNet()) TradeToBuyContainer->ShowTradeOffer(net->Configuration.TradePostPlayerId);
}

}  // namespace Game
