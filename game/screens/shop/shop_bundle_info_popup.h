#pragma once

#include "game/ui/menus/menu.h"

namespace Game {

class BundlePreviewItemsContainer;
class ShopBundleListItem;
class ShopMenu;

// An offer's card beside what is in it. It closes whenever the shop shows its offers anew.
class ShopBundleInfoPopup final : public Popup {
 public:
  Engine::Ref<ShopBundleListItem> ShopBundleItem;
  Engine::Ref<BundlePreviewItemsContainer> BundlePreview;

  void OnPush(const MenuArgument& param) override;  // a ShopBundleInfoPopupPushParam
  void OnForceRefresh();
};

}  // namespace Game
