#include "game/screens/shop/offer_tags.h"

#include "engine/scene/frame_loop.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/shops/store_data.h"

namespace Game {

void UISaleTag::OnCreated() {
  priceOffObject->SetActive(false);
  extraQuantityObject->SetActive(false);
}

void UISaleTag::SetPriceOff(int percent) {
  priceOffObject->SetActive(percent != 0);
  if (percent == 0) return;
  extraQuantityObject->SetActive(false);
  priceOffText->SetText(LocalizationManager::LocalizeWithVar("UI_Store_offTag", percent));
}

void UISaleTag::SetExtraQuantity(int qty) {
  extraQuantityObject->SetActive(qty > 0);
  if (qty < 1) return;
  priceOffObject->SetActive(false);
  extraQuantityText->SetText(LocalizationManager::LocalizeWithVar("UI_Store_extraTag", qty));
}

void UIPromotionalTagManager::Activate(const StoreData& storeData) {
  const std::optional<CustomStoreData>& custom = storeData.CustomData();
  for (const Engine::Ref<UIPromotionalTag>& tag : TagsList) {
    tag->Object().SetActive(custom && std::ranges::count(custom->Tags, tag->Type) > 0);
  }
}

void UI_ShopCard_Dissolve::OnFrame() {
  if (effect_) effect_->Location += dissolveSpeed * Engine::Time::Delta();
}

}  // namespace Game
