// How a purchase ends.
#include "game/core/events/shop_event_dispatcher.h"
#include "game/data/records/store_data.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

EShopBundleType ShopMenu::BookPurchase(const StoreData& offer) {
  PlayerProfileComponent& profile = Profile();
  profile.MarkProfileAsChanged();
  if (offer.IsAd()) {
    profile.LastTimeWatchedAd = ServerClock::GetServerTime();
    return EShopBundleType::Ad;
  }
  if (offer.HasCooldown()) profile.LastTimeGotFreePack[offer.BundleID()] = ServerClock::GetServerTime();
  if (!offer.HasPurchaseLimit()) return offer.HasCooldown() ? EShopBundleType::Free : EShopBundleType::Regular;
  ++profile.LimitedPurchaseCount[offer.BundleID()];
  return EShopBundleType::Limited;
}

void ShopMenu::OnPurchaseSucceeded(bool success, const std::vector<std::shared_ptr<UsableItemInstance>>& lootInstances,
                                   const LootList& stackables, bool addedToBackpackStashSuccess) {
  UIManager->HideServerWait();
  const std::shared_ptr<StoreData> offer = std::exchange(SelectedStoreItemData, nullptr);
  const Engine::Ref<ShopBundleListItem> card = std::exchange(SelectedStoreItem, nullptr);
  if (!offer) return;
  const bool isRevealed = !card || card->ShopType != ShopType::HCStore;

  RewardsLootParam loot{.resourcesList = stackables,
                        .UsableItemInstanceList = lootInstances,
                        .ShowTargetInventoryMessage = true,
                        .AddedToBackpackStashSuccess = success && addedToBackpackStashSuccess,
                        .CallBack = success && offer->IsAd() ? &CloseShop : &CloseMenu};
  if (success) {
    Event::ShopEventDispatcher::RaisePackBought(BookPurchase(*offer), offer.get());
    loot.Title =
        LocalizationManager::Localize(offer->IsAd() ? "UI_Title_WatchAdConfirmation" : "UI_Title_BuyConfirmation");
  }
  RefreshContent();
  if (isRevealed) {
    Menus().Push(UIManager::ConfirmPurchasePopup, ConfirmPurchaseData{.ShopItemData = offer, .LootData = loot});
  } else {
    Menus().Push(UIManager::RewardsPopup, loot);
  }
  if (success) NetManager::Instance()->ForceInventoryRefresh();
}

void ShopMenu::OnPurchaseFailed(const Engine::Backend::Error& obj) {
  UIManager->HideServerWait();
  const std::shared_ptr<StoreData> offer = SelectedStoreItemData;
  if (!offer) return;
  // The confirmation stays below the message, and the player may try again from there.
  if (!Menus().IsTopKey(UIManager::ConfirmHCPurchasePopup)) {
    SelectedStoreItemData = nullptr;
    SelectedStoreItem = nullptr;
  }

  const bool lacksGems = obj.Code == Engine::Backend::ErrorCode::InsufficientFunds;
  const char* title = offer->IsAd() ? "UI_Title_WatchAdFailed" : "UI_Title_PurchaseFailed";
  const char* text = lacksGems ? "UI_Store_NotEnoughHardCurrency" : "UI_Store_CouldNotBeCompleted";
  RefreshContent();
  Menus().Push(UIManager::GenericPopup, GenericPopupData{.title = LocalizationManager::Localize(title),
                                                         .dialogText = LocalizationManager::Localize(text)});
}

}  // namespace Game
