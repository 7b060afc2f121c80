#pragma once

#include "game/screens/items/grids/ui_inventory_instance.h"

namespace Game {

class ActionButton;
class InteractableComponent;

// The loot of an opened chest. A character who plays by itself collects all of it.
class ChestUiInventory final : public UIInventoryInstance {
 public:
  Engine::Ref<Engine::Image> lootImg;
  Engine::Ref<ActionButton> CollectAllButton;

  void Init(InteractableComponent& interactable);  // of anything but a chest it shows no slots
  void RefreshContent() override;
  void CloseMenu();

 private:
  Engine::Task<> CollectSoon();
};

}  // namespace Game
