#pragma once

#include <functional>
#include <memory>

#include "engine/ui/text/text_label.h"
#include "game/data/values/resource_list.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class ActionButton;
class CurrencyButton;
class MainPopupContainer;

// Tells what is lacking for something that the player wanted, and leads to the store that sells it.
class MissingResourcesPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> titleTxt, lootTxt;
  Engine::Ref<CurrencyButton> buyButton;  // hidden when it opens
  Engine::Ref<ActionButton> actionButton;
  Engine::Ref<Engine::GameObject> resourcesContainer;
  std::shared_ptr<const Engine::Template> CellTemplate;
  Engine::Ref<Game::MainPopupContainer> MainPopupContainer;

  void OnPush(const MenuArgument& param) override;  // a BuyMissingResourcesPushParam
  void OnFocusIn() override;
  void openShop();
  Engine::Task<> buyMissingResources();  // for hard currency; then the screen below tries again

  int CostInGem() const { return costInGem_; }
  void SetCostInGem(int cost);

 private:
  void RegisterBaseListeners() override;
  void ListResources();

  std::function<void()> callBackOnSuccess_;
  ResourceList cost_, missingResources_;
  bool isMissingHC_ = false;
  bool isInShop_ = false;
  bool isBuying_ = false;
  int costInGem_ = 0;
};

}  // namespace Game
