#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/online/backend/error.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/items/gacha/reward_popups.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class ShopBundleListItem;
class StoreData;
class StoreInfoData;

// A tab for each store, and its offers as cards. It also shows what came of a purchase.
class ShopMenu final : public Menu {
 public:
  Engine::Ref<ListBase> ShopList, ShopHCList;  // the second for stores of hard currency
  Engine::Ref<Engine::ScrollView> DefaultListScrollRect, CrystalListScrollRect;
  Engine::Ref<Game::MenuTabs> MenuTabs;
  Engine::Ref<Engine::GameObject> MainContent, EmptyContent;
  Engine::Ref<Engine::TextLabel> EmptyDescription, SelectedTab_TitleTxt;

  Engine::DateTime CurTime;  // that the cards count from
  std::shared_ptr<StoreData> SelectedStoreItemData;
  Engine::Ref<ShopBundleListItem> SelectedStoreItem;
  Engine::Event<> OnForceRefresh;  // before the cards are filled again

  const std::string& CurrentStoreID() const { return currentStoreID_; }

  void OnPush(const MenuArgument& param) override;  // a ShopMenuPushParam, or nothing
  void OnFocusIn() override;
  void OnTabClicked(const std::string& category) override;
  void Setup();           // the offers of the current store
  void RefreshContent();  // each card stays where it is: a finger may be on its way to the next one
  void MarkWhatIsSold();

  static void CloseMenu();  // all above the shop
  static void CloseShop();

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;

  void SetUpTabs() const;
  bool SellsHardCurrency() const;
  Engine::ScrollView& CurrentView() const {
    return SellsHardCurrency() ? *CrystalListScrollRect : *DefaultListScrollRect;
  }
  Engine::Ref<ListBase> CurrentList() const { return SellsHardCurrency() ? ShopHCList : ShopList; }
  void FillCards();
  void ShowEmpty(std::string_view reason) const;
  Engine::Task<> SelectFirstOffer(Engine::Ref<ListBase> list);
  void ShopList_ItemData(const ListEventData& dataObject);

  // shop_menu_badges.cpp
  struct Announcement {
    std::shared_ptr<StoreData> Offer;
    Engine::Ref<MenuTabItem> Tab;
  };
  Announcement FindLastStoreWith(const std::function<bool(const StoreData&)>& isNews) const;
  void ShowTabBadges();
  void MarkOfferSeen();

  // shop_menu_purchases.cpp
  void OnPurchaseSucceeded(const std::shared_ptr<StoreData>& offer, bool success, const RewardsLootParam& granted);
  void OnPurchaseFailed(const std::shared_ptr<StoreData>& offer, const Engine::Backend::Error& obj);

  std::vector<StoreInfoData*> allStores_;
  StoreInfoData* currentStoreInfoData_ = nullptr;
  std::string currentStoreID_;
  std::vector<std::shared_ptr<StoreData>> filteredStoreItems_;
  Announcement unseenOffer_;
};

}  // namespace Game
