#pragma once

#include <functional>
#include <memory>

#include "game/core/owned_things.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Template;
}

namespace Game {

class InventoryItem;
class MainPopupContainer;
class ResourceList;

// Asks before an item is salvaged or destroyed, and shows what is at stake. The caller does the deed.
class RecycleResourcesPopup final : public Popup {
 public:
  Engine::Ref<Game::MainPopupContainer> MainPopupContainer;
  Engine::Ref<Engine::GameObject> resourcesContainer;
  std::shared_ptr<const Engine::Template> CurrencyItemPrefab;  // a DisplaySlot

  static void AskToSalvage(const Item& item, std::function<void()> onConfirmed);
  void OnPush(const MenuArgument& param) override;
  void populateResourcesList(const ResourceList& resources);
  void populateUsableItemInstanceList(const Items& items);

 private:
  void Ask(const char* titleKey, const char* textKey, const UsableItemInstance& item,
           std::function<void()> onConfirmed);
  InventoryItem& AddCell();
};

}  // namespace Game
