/*
 * Shows the stores as tabs and the chosen store's offers as cards. A push labels the tabs, a tab
 * click sets the current store, and Setup fills filteredStoreItems_ with the offers meant for the
 * player. The lists then ask for cards by index into that vector, so it must be filled before a
 * list gets its count. RefreshContent later updates the same vector in place, while Setup builds
 * it anew.
 */
#include "game/screens/shop/shop_menu.h"

#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/data/available_items.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"
#include "game/screens/shop/offers.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

void ShopMenu::OnCreated() {
  if (menuHeader) menuHeader->SetTitle(LocalizationManager::Localize("UI_Title_Store"));
  EmptyDescription->SetText(LocalizationManager::Localize("UI_Store_StoreEmpty"));
}

void ShopMenu::RegisterBaseListeners() {
  // Both lists share one handler, as both index into filteredStoreItems_.
  ShopList->OnItemData.Subscribe<&ShopMenu::ShopList_ItemData>(*this, WhileStacked);
  ShopHCList->OnItemData.Subscribe<&ShopMenu::ShopList_ItemData>(*this, WhileStacked);
  CurrentPurchase().Succeeded.Subscribe<&ShopMenu::OnPurchaseSucceeded>(*this, WhileStacked);
  CurrentPurchase().Failed.Subscribe<&ShopMenu::OnPurchaseFailed>(*this, WhileStacked);
  if (NetManager* net = FindNet()) {
    net->Inventory.OnInventoryLoaded.Subscribe<&ShopMenu::MarkWhatIsSold>(*this, WhileStacked);
  }
}

void ShopMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  // The stores are kept once found; after an empty result the next push asks again. Just the ID is
  // set here: currentStoreInfoData_ stays null until a tab click matches a store.
  if (allStores_.empty()) {
    allStores_ = GetAvailableStores();
    if (!allStores_.empty()) currentStoreID_ = allStores_.front()->ID();
  }
  SetUpTabs();

  const auto* wish = param.As<ShopMenuPushParam>();
  if (!wish) return;
  // A wish without a shop type names the tab itself; otherwise the first store of that shop type
  // names it, and without such a store no tab is selected here.
  if (wish->TabsShopTypeRedirection == ShopType::Default) return MenuTabs->SelectTab(wish->TabsTypeRedirection);
  const auto* store = Engine::FirstOrNone(allStores_, wish->TabsShopTypeRedirection, &StoreInfoData::ShopType);
  if (store) MenuTabs->SelectTab(store->TabType());
}

void ShopMenu::SetUpTabs() const {
  int used = 0;
  for (const StoreInfoData* store : allStores_) {
    auto* tab = dynamic_cast<MenuTabItem*>(MenuTabs->GetTab(used));
    if (!tab) break;
    tab->SetImage(store->Icon());
    tab->SetLabel(LocalizationManager::Localize(store->TabLabelStringID()));
    tab->Type = store->TabType();
    ++used;
  }
  // With 3 stores and 5 tabs, used ends at 3 and the tabs from index 3 on are switched off.
  if (used < MenuTabs->TotalCount()) MenuTabs->ToggleTabsSubset(/*toggle=*/false, used, -1);
}

void ShopMenu::OnFocusIn() {
  Menu::OnFocusIn();
  // The badges compare cooldowns with CurTime, and MarkOfferSeen needs the offer that
  // ShowTabBadges finds, so the order matters.
  CurTime = ServerClock::GetServerTime();
  ShowTabBadges();
  MarkOfferSeen();
}

void ShopMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  const auto store = std::ranges::find(allStores_, category, [](auto* each) { return ToText(each->TabType()); });
  if (store == allStores_.end()) return;
  currentStoreInfoData_ = *store;
  currentStoreID_ = currentStoreInfoData_->ID();
  MarkOfferSeen();
  Setup();
}

bool ShopMenu::SellsHardCurrency() const {
  // Needs a current store, which Setup checks for before it asks.
  return currentStoreInfoData_->ShopType() == ShopType::HCStore;
}

// Works on its own copy, so the profile's list keeps the offers dropped here.
static std::vector<std::shared_ptr<StoreData>> MeantForPlayer(std::vector<std::shared_ptr<StoreData>> offers) {
  std::erase_if(offers, [](const auto& offer) { return !Offers::IsMeantForPlayer(*offer); });
  return offers;
}

void ShopMenu::Setup() {
  const auto* offers = currentStoreInfoData_ ? Profile().Shop.GetStore(currentStoreID_) : nullptr;
  if (!offers || offers->empty()) return ShowEmpty("No store available");
  filteredStoreItems_ = MeantForPlayer(*offers);
  if (filteredStoreItems_.empty()) return ShowEmpty("No item in store available");

  MainContent->SetActive(true);
  EmptyContent->SetActive(false);
  SelectedTab_TitleTxt->SetText(LocalizationManager::Localize(currentStoreInfoData_->TabLabelStringID()));
  CrystalListScrollRect->Object().SetActive(SellsHardCurrency());
  DefaultListScrollRect->Object().SetActive(!SellsHardCurrency());
  FillCards();
  CurrentView().SetNormalizedPosition(Engine::Horizontal, 0);
  MoreAsync::FireAndForgetTask(SelectFirstOffer(CurrentList()));
}

void ShopMenu::FillCards() {
  CurTime = ServerClock::GetServerTime();
  // Two cards stay still; from the third on the view scrolls.
  CurrentView().SetEnabled(filteredStoreItems_.size() > 2);
  CurrentList()->SetTotalCount(static_cast<int>(filteredStoreItems_.size()));
}

// Until the store is opened anew, what has ended is greyed in its place, and what has come stands behind all others.
void ShopMenu::RefreshContent() {
  OnForceRefresh.Raise();
  const auto* offers = filteredStoreItems_.empty() ? nullptr : Profile().Shop.GetStore(currentStoreID_);
  if (!offers) return Setup();
  for (const std::shared_ptr<StoreData>& offer : MeantForPlayer(*offers)) {
    // With A and B shown and B and C now on sale, the result is A, B, C: A keeps its old record, B
    // gets the fresh one in its place, and C is added at the end.
    const auto shown = std::ranges::find(filteredStoreItems_, offer->BundleID(), &StoreData::BundleID);
    (shown == filteredStoreItems_.end() ? filteredStoreItems_.emplace_back() : *shown) = offer;
  }
  FillCards();
}

void ShopMenu::MarkWhatIsSold() {
  const auto isGone = [](const auto& offer) { return !Offers::IsMeantForPlayer(*offer); };
  if (std::ranges::any_of(filteredStoreItems_, isGone)) RefreshContent();
}

void ShopMenu::ShowEmpty(std::string_view reason) const {
  Engine::Log::Information("{0}", reason);
  MainContent->SetActive(false);
  EmptyContent->SetActive(true);
}

// The list is passed in, so a tab change before the end of the frame doesn't send the selection to
// the other list.
Engine::Task<> ShopMenu::SelectFirstOffer(Engine::Ref<ListBase> list) {
  co_await Engine::EndOfFrame{};
  list->SetSelectedIndex(0);
}

void ShopMenu::ShopList_ItemData(const ListEventData& dataObject) {
  const std::shared_ptr<StoreData>& offer = filteredStoreItems_.at(static_cast<size_t>(dataObject.ItemIndex));
  dataObject.Cell->Name = offer->BundleID();
  auto& card = *dataObject.Cell->Get<ShopBundleListItem>();
  card.SetData(this, offer, currentStoreInfoData_->ShopType());
  if (auto* target = card.buyButton->Object().Get<ITutorialTarget>()) {
    // The name is tied to the offer, not to the cell, which may show another offer later.
    target->RegisterForTutorial(MenuName + "_" + offer->BundleID(), UIClickCallbackType::SubCategory);
  }
}

void ShopMenu::CloseMenu() {
  if (FindHub()) Menus().PopAllAbove(UIManager::ShopMenu);
}

// Pops down to the bottom menu, so the shop goes too unless it is the bottom one itself.
void ShopMenu::CloseShop() {
  if (FindHub()) Menus().PopAllAbove(Menus().BottomKey());
}

}  // namespace Game
