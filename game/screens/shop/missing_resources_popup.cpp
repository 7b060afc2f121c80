/*
 * Lists what the player lacks for a cost and sends him to the store that sells it. OnPush keeps
 * the cost and the callback; ListResources compares the cost with the profile, then and again on
 * the return from the shop, and closes the popup once nothing is lacking. buyMissingResources is
 * the other way out: it pays for the listed shortage, closes the popup and runs the callback.
 */
#include "game/screens/shop/missing_resources_popup.h"

#include <utility>

#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/items/resource_data.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/slots.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

void MissingResourcesPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<BuyMissingResourcesPushParam>();
  if (!data) return;
  MainPopupContainer->Setup({.CanBeCancelled = true});
  callBackOnSuccess_ = data->CallBackOnSuccess;
  cost_ = data->resourcesCost;

  titleTxt->SetText(LocalizationManager::Localize("UI_Txt_MissingResource"));
  lootTxt->SetText(LocalizationManager::Localize("UI_Txt_MissingResourceSub"));
  actionButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Store_GoToShop"));
  actionButton->Object().SetActive(true);
  buyButton->Object().SetActive(false);
  // Stays last, because it pops this popup at once if the profile already covers the cost.
  ListResources();
}

// He comes back with what he has bought.
void MissingResourcesPopup::OnFocusIn() {
  Popup::OnFocusIn();
  // The flag is cleared as it is read, so gaining focus for another reason doesn't rebuild the
  // list.
  if (std::exchange(isInShop_, false)) ListResources();
}

void MissingResourcesPopup::RegisterBaseListeners() {
  actionButton->ButtonComponent()->Clicked.Subscribe<&MissingResourcesPopup::openShop>(*this, WhileStacked);
}

void MissingResourcesPopup::ListResources() {
  missingResources_ = Profile().Resources.GetMissingResources(cost_);
  // The cost is covered, so there is nothing to list. The callback isn't run on this path.
  if (missingResources_.empty()) return Menus().Pop();
  // The loop can only turn the flag on, so it must start from false. One missing hard currency
  // among several resources is enough to make openShop choose the hard currency's store.
  isMissingHC_ = false;
  GameObjectExtentions::RemoveChildren(*resourcesContainer);
  for (const auto& [resource, amount] : missingResources_) {
    ShowRecord(AddRewardSlot(*CellTemplate, *resourcesContainer), *resource, amount);
    isMissingHC_ |= resource->ItemType() == EItemType::HardCurrency;
  }
}

void MissingResourcesPopup::openShop() {
  isInShop_ = true;
  const ShopType store = isMissingHC_ ? ShopType::HCStore : ShopType::ResourceStore;
  Menus().Push(UIManager::ShopMenu, ShopMenuPushParam{.TabsShopTypeRedirection = store});
}

void MissingResourcesPopup::SetCostInGem(int cost) {
  costInGem_ = cost;
  // Replaces the line that OnPush writes, so it has to be called after the push.
  lootTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_BuyForGems", cost));
  buyButton->SetCost(cost);
}

Engine::Task<> MissingResourcesPopup::buyMissingResources() {
  // The coroutine is suspended while the server answers, and a second tap in that time must not
  // send a second request.
  if (isBuying_) co_return;
  const ResponseStatus validation = Profile().Stock.ValidateBuyMissingResources(missingResources_);
  // This refusal is announced; the others end the attempt without a word.
  if (validation == ResponseStatus::NotEnoughHardCurrency) GlobalEventManager::NotEnoughHardCurrency();
  if (validation != ResponseStatus::Success) co_return;

  isBuying_ = true;
  const ServerResponse answer =
      co_await Profile().Stock.BuyMissingResourcesTask(Profile().CancellationToken(), missingResources_);
  isBuying_ = answer.Status == ResponseStatus::Success;  // it is paid: a tap while it closes must not pay again
  if (!isBuying_) co_return;
  // First, or a screen that the second try opens would be popped in its place.
  Menus().Pop();
  // A copy is called, because the retry may open this popup again, and OnPush would then overwrite
  // callBackOnSuccess_ while it is running.
  if (const std::function<void()> retry = callBackOnSuccess_) retry();
}

}  // namespace Game
