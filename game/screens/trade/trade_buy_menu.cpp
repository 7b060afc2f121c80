/*
 * Lists the trades of one other player and sells the materials among them for hard currency on
 * market days. TradeBuyMenu asks for the trades, the answer arrives by event and is kept in
 * tradeListData_, and FillRow fills the rows from there. A tap raises BuyClicked with the row's
 * Index, from which OnBuyClick works out the lot anew and starts Buy. The task in order_ keeps a
 * second purchase from starting meanwhile.
 */
#include "game/screens/trade/trade_buy_menu.h"

#include <algorithm>

#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/tables/price_tables.h"
#include "game/items/gacha/reward_popups.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_trades.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {
namespace UI {

// Only the first offered id counts; a trade that offers nothing gives null.
static UsableItemData* OfferedIn(const Backend::Trade& trade) {
  const auto& offered = trade.OfferedCatalogItemIds;
  return offered.empty() ? nullptr : MetaData().GetItemByID(offered.front());
}

// Empty for what isn't sold in lots.
static ResourceList LotOf(const Backend::Trade& trade) {
  ResourceList lot;
  // The cast gives null for anything but a resource, and for the null of an empty offer. Both
  // leave the lot empty, as does a resource without a positive HCValue.
  auto* material = dynamic_cast<ResourceData*>(OfferedIn(trade));
  if (material && material->HCValue() > 0) lot.AddResource(material, MetaData().Prices.MarketData->LotSize());
  return lot;
}

void TradeListBuyItem::SetData(const Backend::Trade& trade) {
  UsableItemData* item = OfferedIn(trade);
  const ResourceList lot = LotOf(trade);
  if (item) DisplaySlot->Item->SetupData(static_cast<IInventoryItem&>(*item));
  // What has no lot gets the quantity 0, and its button is switched off below.
  DisplaySlot->Item->SetQuantity(lot.empty() ? 0 : lot.begin()->second);
  DisplaySlot->SetItemIsDisplayed(item != nullptr);
  NameTxt->SetText(item ? DisplaySlot->Item->ItemName : "");
  SetCost(std::max(1, MetaData().Prices.GetMissingResourcesCost(lot)));
  costContainer->SetIsEnable(!lot.empty() && CanTradeNow());
}

void TradeListBuyItem::SetIsEmpty(bool empty) {
  ShowPart(EmptyContainer, empty);
  ShowPart(costContainer, !empty);
  ShowPart(DisplaySlot, !empty);
}

void TradeToBuyContainer::OnCreated() {
  TradeList->OnItemData.Subscribe<&TradeToBuyContainer::FillRow>(*this);
  // Whether a row's button is enabled hangs on CanTradeNow, so the offers are shown anew when the
  // traders come or go.
  Clock->Turned.Subscribe<&TradeToBuyContainer::ShowOffers>(*this);
  if (NetManager* net = FindNet()) {
    net->Trades.OnOtherPlayerTradesFetched.Subscribe<&TradeToBuyContainer::OnOtherPlayerTradesFetched>(*this);
  }
}

void TradeToBuyContainer::ShowTradeOffer(const std::string& otherPlayerBackendID) {
  NetManager* net = FindNet();
  // The answer comes through OnOtherPlayerTradesFetched; until then the earlier list stays.
  if (net && !otherPlayerBackendID.empty()) net->Trades.GetTrades(otherPlayerBackendID);
}

void TradeToBuyContainer::OnOtherPlayerTradesFetched(const NetTrades::Trades& trades) {
  tradeListData_ = trades;
  ShowOffers();
}

void TradeToBuyContainer::ShowOffers() {
  ShowPart(NoOffers, tradeListData_.empty());
  // The list is told only the count; what stands in a row is given in FillRow.
  TradeList->SetTotalCount(static_cast<int>(tradeListData_.size()));
}

void TradeToBuyContainer::FillRow(const ListEventData& row) {
  auto& item = *row.Cell->Get<TradeListBuyItem>();
  item.Index = row.ItemIndex;
  // A cell can be filled more than once, so the old subscription goes first. With two of them, one
  // tap would call OnBuyClick twice.
  item.BuyClicked.Unsubscribe<&TradeToBuyContainer::OnBuyClick>(*this);
  item.BuyClicked.Subscribe<&TradeToBuyContainer::OnBuyClick>(*this);
  item.SetData(tradeListData_.at(static_cast<size_t>(row.ItemIndex)));
  item.SetIsEmpty(false);
}

void TradeToBuyContainer::OnBuyClick(int index) {
  const ResourceList lot = LotOf(tradeListData_.at(static_cast<size_t>(index)));
  // The button shows the state of the last fill, so the market is asked again at the tap.
  if (lot.empty() || !order_.IsCompleted() || !CanTradeNow()) return;
  // Buy is given the lot and not the trade: the offer itself stays in the list.
  order_ = Buy(lot);
  MoreAsync::FireAndForgetTask(order_);
}

// He gets it as he does from the shop: what is bought to be paid with lies where only payments reach.
Engine::Task<> TradeToBuyContainer::Buy(ResourceList lot) {
  // The lot is a copy in the coroutine's own frame, because the caller's local is gone once this
  // has to wait.
  PlayerStock& stock = Profile().Stock;
  const ResponseStatus status = stock.ValidateBuyMissingResources(lot);
  if (status == ResponseStatus::NotEnoughHardCurrency) GlobalEventManager::NotEnoughHardCurrency();
  if (status != ResponseStatus::Success) co_return;
  LootList bought;
  for (const auto& [material, units] : lot) bought.AddItem(material, units);
  // Payment and delivery are both done before the wait, and the popup is pushed only after
  // PostTransaction has ended.
  stock.PayHardCurrency(MetaData().Prices.GetMissingResourcesCost(lot));
  const DeliveredRewards delivered = stock.HandleQuestRewardPopup(bought, /*forceInbox=*/false);
  co_await PostTransaction();
  Menus().Push(UIManager::RewardsPopup, RewardsLootParam{.resourcesList = delivered.StackableLoots,
                                                         .Title = LocalizationManager::Localize("TradeStation_Name"),
                                                         .NoDescription = true,
                                                         .ShowTargetInventoryMessage = true,
                                                         .AddedToBackpackStashSuccess = delivered.IsStored});
}

}  // namespace UI

void TradeBuyMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  // An empty id in the configuration sends no request.
  if (const NetManager* net = FindNet()) TradeToBuyContainer->ShowTradeOffer(net->Configuration.TradePostPlayerId);
}

}  // namespace Game
