/*
 * Switches the marks on an offer's card on and off, and moves a dissolve effect along frame by
 * frame. In the sale tag a value that counts hides the other mark, while zero hides just its own.
 */
#include "game/screens/shop/offer_tags.h"

#include "engine/scene/frame_loop.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/shops/store_data.h"

namespace Game {

void UISaleTag::OnCreated() {
  PriceOffObject->SetActive(false);
  ExtraQuantityObject->SetActive(false);
}

void UISaleTag::SetPriceOff(int percent) {
  PriceOffObject->SetActive(percent != 0);
  if (percent == 0) return;
  ExtraQuantityObject->SetActive(false);
  PriceOffText->SetText(LocalizationManager::LocalizeWithVar("UI_Store_offTag", percent));
}

// After SetPriceOff(20), a quantity of 0 leaves the price mark standing, and a quantity of 5
// replaces it.
void UISaleTag::SetExtraQuantity(int qty) {
  ExtraQuantityObject->SetActive(qty > 0);
  if (qty < 1) return;
  PriceOffObject->SetActive(false);
  ExtraQuantityText->SetText(LocalizationManager::LocalizeWithVar("UI_Store_extraTag", qty));
}

void UIPromotionalTagManager::Activate(const StoreData& storeData) {
  const std::optional<CustomStoreData>& custom = storeData.CustomData();
  for (const Engine::Ref<UIPromotionalTag>& tag : TagsList) {
    // An offer without custom data names no tags, so each one is hidden.
    tag->Object().SetActive(custom && std::ranges::count(custom->Tags, tag->Type) > 0);
  }
}

void UI_ShopCard_Dissolve::OnFrame() {
  if (effect_) effect_->Location += dissolveSpeed * Engine::Time::Delta();
}

}  // namespace Game
