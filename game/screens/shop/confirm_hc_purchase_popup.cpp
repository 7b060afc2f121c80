/*
 * Fills a confirmation popup with one offer's price and guaranteed items, and hands that offer to
 * the shared purchase when the buy callback runs. OnPush has to store the offer first; the outcome
 * is raised by the purchase's own events, not here.
 */
#include "game/screens/shop/confirm_hc_purchase_popup.h"

#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/shops/store_data.h"
#include "game/screens/shop/offers.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/buttons/shop_button.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

void ConfirmHCPurchasePopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<ConfirmPurchaseData>();
  if (!data || !data->ShopItemData) return;
  MainPopupContainer->Setup({.Title = LocalizationManager::Localize("UI_Title_BuyConfirmation"),
                             .LootMessage = LocalizationManager::Localize("UI_Store_AboutToBuy"),
                             .ButtonLabel = LocalizationManager::Localize("UI_Store_Buy"),
                             .CanBeCancelled = true});
  shopItemData_ = data->ShopItemData;
  buyButton->ShowPrice(*shopItemData_);
  buyButton->SetIsGrayScale(!Offers::CanBeBought(*shopItemData_));

  // Cells from an earlier push would otherwise stay beside the new ones.
  GameObjectExtentions::RemoveChildren(*resourcesContainer);
  for (const auto& item : shopItemData_->GuaranteeItems()) {
    ShowRecord(AddRewardSlot(*CellTemplate, *resourcesContainer), *item, item->Quantity());
  }
}

void ConfirmHCPurchasePopup::BuyCallBack() {
  // Asked again at the tap: a cooldown, a limit or the offer's time may have changed since OnPush
  // tinted the button.
  if (shopItemData_ && Offers::CanBeBought(*shopItemData_)) CurrentPurchase().Begin(shopItemData_);
}

}  // namespace Game
