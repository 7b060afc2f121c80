#pragma once

#include <memory>

#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class MainPopupContainer;
class ShopButton;
class StoreData;

// Asks before a pack of the hard currency's store is bought. The shop below it hears the result.
class ConfirmHCPurchasePopup final : public Popup {
 public:
  Engine::Ref<ShopButton> buyButton;
  Engine::Ref<Engine::GameObject> resourcesContainer;
  std::shared_ptr<const Engine::Template> CellTemplate;
  Engine::Ref<Game::MainPopupContainer> MainPopupContainer;

  void OnPush(const MenuArgument& param) override;  // a ConfirmPurchaseData
  void BuyCallBack();

 private:
  std::shared_ptr<StoreData> shopItemData_;
};

}  // namespace Game
