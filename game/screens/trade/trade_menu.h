#pragma once

#include <vector>

#include "game/network/store/net_trades.h"
#include "game/screens/items/grids/tabbed_grids.h"
#include "game/ui/menus/menu.h"

namespace Game {
namespace UI {

// One place for an offer. The later ones are locked.
class TradeListSellItem final : public InventorySlot {
 public:
  Engine::Ref<Engine::GameObject> costContainer, LockContainer, EmptyContainer;
  Engine::Ref<Engine::TextLabel> LockLabelTxt;
  bool Islocked = false;
  int UnlockLvl = 0;

  void RefreshSlotDisplay() override;
};

// What the player has on offer. It has no inventory that could take an item, so nothing is moved into it or out of it.
class TradeSellUiInventory final : public UIInventoryInstance {
 public:
  void Init(const std::vector<UsableItemData*>& tradeInventory);
  void RefreshContent() override;

 private:
  std::shared_ptr<Game::InventoryInstance> tradeSellInventory_;
};

}  // namespace UI

// The selling side of the trade post: the backpack beside the player's open trades.
class TradeMenu final : public Menu {
 public:
  Engine::Ref<Game::BackpackInventory> BackpackInventory;
  Engine::Ref<UI::TradeSellUiInventory> TradeSellInventory;

  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override;
  void RefreshBackPack() { BackpackInventory->RefreshContent(); }

 private:
  void RegisterBaseListeners() override;
  void OnTradesFetched(const NetTrades::Trades&, const std::vector<UsableItemData*>& items);
};

}  // namespace Game
