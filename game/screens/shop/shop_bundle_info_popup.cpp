#include "game/screens/shop/shop_bundle_info_popup.h"

#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

void ShopBundleInfoPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<ShopBundleInfoPopupPushParam>();
  if (!data) return;
  const Engine::Ref<ShopMenu> shop = data->parentMenu;
  ShopBundleItem->OnForceRefresh.Subscribe<&ShopBundleInfoPopup::OnForceRefresh>(*this, WhileStacked);
  if (shop) shop->OnForceRefresh.Subscribe<&ShopBundleInfoPopup::OnForceRefresh>(*this, WhileStacked);

  ShopBundleItem->SetData(shop.Get(), data->shopItemData, ShopType::Default);
  BundlePreview->Init("UI_HUD_BuildingCancel");
  BundlePreview->SetData(data->shopItemData, /*showButton=*/true);
}

// The end of a countdown is told by both cards and by the shop: a second pop would close the shop.
void ShopBundleInfoPopup::OnForceRefresh() {
  PopItself();
}

}  // namespace Game
