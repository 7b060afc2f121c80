#pragma once

#include <functional>
#include <memory>

#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class InventoryItem;
class MainPopupContainer;
class UsableItemInstance;

// Asks before an item is salvaged or destroyed, and shows what is at stake. The caller does the deed.
class RecycleResourcesPopup final : public Popup {
 public:
  static void AskToSalvage(const std::shared_ptr<UsableItemInstance>& item, std::function<void()> onConfirmed);

  Engine::Ref<Game::MainPopupContainer> MainPopupContainer;
  Engine::Ref<Engine::GameObject> resourcesContainer;
  std::shared_ptr<const Engine::Template> CurrencyItemPrefab;  // a DisplaySlot

  void OnPush(const MenuArgument& param) override;

 private:
  void Ask(const char* titleKey, const char* textKey, const UsableItemInstance& item,
           std::function<void()> onConfirmed);
  InventoryItem& AddCell();
};

}  // namespace Game
