/*
 * Shows the player's sell slots beside the backpack and lets items move between the two. OnPush
 * first gives the sell side empty slots and then asks for the open trades; OnTradesFetched builds
 * it again with the items of the answer. Init makes the inventory behind the slots, and
 * RefreshSlotDisplay decides for each slot whether it appears as filled, empty or locked.
 */
#include "game/screens/trade/trade_menu.h"

#include <algorithm>

#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/building_tables.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_trades.h"
#include "game/ui/look/optional_parts.h"

namespace Game {
namespace UI {

static constexpr int mostTradeSlots = 10, openTradeSlots = 5;

// The others open with a level of the building: none is shown for one that it doesn't have.
static int CountTradeSlots() {
  int highest = 0;
  for (const HomebaseItemData* row :
       MetaData().Buildings.GetBuildingDataBySubCategory(CategoryRoles().TradeStation())) {
    highest = std::max(highest, row->Level());
  }
  // The slot with index n is labelled with level n, so a highest level of 7 needs 8 slots, 0 to 7.
  // A highest level of 3 still gives 5 slots, and 12 gives 10.
  return std::clamp(highest + 1, openTradeSlots, mostTradeSlots);
}

void TradeListSellItem::RefreshSlotDisplay() {
  Islocked = Index >= openTradeSlots;
  UnlockLvl = Index;
  InventorySlot::RefreshSlotDisplay();
  // A locked slot doesn't count as filled, even with an item in it. So just one of the cost, empty
  // and lock parts is shown below.
  const bool isFilled = !Islocked && InventorySlotInstance && InventorySlotInstance->Item();
  if (isFilled) {
    Item->SetupData(*InventorySlotInstance->Item());
    Item->SetQuantity(InventorySlotInstance->Quantity);
  }
  DragIsAllowed = !Islocked;
  SetItemIsDisplayed(isFilled);
  ShowPart(costContainer, isFilled);
  ShowPart(EmptyContainer, !Islocked && !isFilled);
  ShowPart(LockContainer, Islocked);
  LockLabelTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_TradeSlotLocked", UnlockLvl));
}

void TradeSellUiInventory::Init(const std::vector<UsableItemData*>& tradeInventory) {
  inventoryType = InventoryType::tradeToSell;
  // Each call begins a new inventory instead of adding to the last one, so a second answer doesn't
  // list an item twice.
  tradeSellInventory_ = std::make_shared<Game::InventoryInstance>(inventoryType);
  tradeSellInventory_->Initialize(CountTradeSlots());
  for (UsableItemData* item : tradeInventory) {
    SLog::Log(LogCat::Store, "TRADE>> Adding {0} to trade sell inventory!", item->ID());
    tradeSellInventory_->AddItem(item, 1);
  }
  RefreshAfterTransfers();
  LoadSlots(tradeSellInventory_);
}

// The slots stay: the one on which an item was dropped is still in use when this is called.
void TradeSellUiInventory::RefreshContent() {
  for (const auto& slot : SlotList) slot->RefreshSlotDisplay();
}

}  // namespace UI

void TradeMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush({});
  TradeSellInventory->Init({});  // it shows even if the backend never answers
  // Asked for after the empty Init, which could otherwise wipe out the answer.
  if (NetManager* net = FindNet()) net->Trades.GetOpenTrades();
  // Each side is made the target of the other, so that items can go both ways.
  BackpackInventory->SetupTransfertInventoryTarget(TradeSellInventory.Get());
  TradeSellInventory->SetupTransfertInventoryTarget(BackpackInventory.Get());
  BackpackInventory->Init();
  ApplyRedirectionParam(param);
}

void TradeMenu::ApplyRedirectionParam(const MenuArgument& param) {
  BackpackInventory->ApplyRedirectionParam(param);
}

void TradeMenu::RegisterBaseListeners() {
  if (NetManager* net = FindNet()) {
    net->Trades.OnTradesFetched.Subscribe<&TradeMenu::OnTradesFetched>(*this, WhileStacked);
  }
}

void TradeMenu::OnTradesFetched(const NetTrades::Trades&, const std::vector<UsableItemData*>& items) {
  // The items come ready with the event, so the trades themselves aren't needed here.
  TradeSellInventory->Init(items);
}

}  // namespace Game
