// How a purchase ends.
#include "game/data/records/shops/store_data.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

void ShopMenu::OnPurchaseSucceeded(const std::shared_ptr<StoreData>& offer, bool success,
                                   const RewardsLootParam& granted) {
  // Both selections are cleared whichever offer succeeded, and their old values tell how to show
  // this one.
  const bool isSelected = std::exchange(SelectedStoreItemData, nullptr) == offer;
  const Engine::Ref<ShopBundleListItem> card = std::exchange(SelectedStoreItem, nullptr);
  // Goes straight to the rewards only when the selected offer was bought from a hard currency
  // card; a purchase that wasn't selected, or has no card, gets the reveal first.
  const bool isRevealed = !isSelected || !card || card->ShopType != ShopType::HCStore;

  RewardsLootParam loot = granted;
  // A watched ad closes the whole shop afterwards, anything else just what lies above it.
  loot.CallBack = success && offer->IsAd() ? &CloseShop : &CloseMenu;
  if (success) {
    loot.Title =
        LocalizationManager::Localize(offer->IsAd() ? "UI_Title_WatchAdConfirmation" : "UI_Title_BuyConfirmation");
  }
  // With nothing in the lists to show, the offer's own name and description stand in for the loot.
  if (success && loot.resourcesList.empty() && loot.UsableItemInstanceList.empty()) {  // as a season's pass
    loot.ShowTargetInventoryMessage = false;
    loot.Title = offer->Name();
    loot.Description = offer->Description();
  }
  RefreshContent();
  if (isRevealed) {
    Menus().Push(UIManager::ConfirmPurchasePopup, ConfirmPurchaseData{.ShopItemData = offer, .LootData = loot});
  } else {
    Menus().Push(UIManager::RewardsPopup, loot);
  }
}

void ShopMenu::OnPurchaseFailed(const std::shared_ptr<StoreData>& offer, const Engine::Backend::Error& obj) {
  // The confirmation stays below the message, and the player may try again from there.
  if (!Menus().IsTopKey(UIManager::ConfirmHCPurchasePopup)) {
    // As long as the selection is kept, the success of a second try still finds its card, which
    // decides between reveal and rewards.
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
