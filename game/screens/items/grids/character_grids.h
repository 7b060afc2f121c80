// The grids of what the player holds and wears.
#pragma once

#include "game/screens/items/grids/ui_inventory_instance.h"

namespace Game {

class CharacterUIInventory : public UIInventoryInstance {
 public:
  void Setup(InventoryPointer inventory);
  void RefreshContent() override;
};

// Head, chest and legs. While gear is dragged, only its own place takes pointers.
class GearUIInventory final : public CharacterUIInventory {
 public:
  std::vector<std::shared_ptr<Engine::Sprite>> gearIcons;  // what an empty place shows

  void LoadSlotIcons();

 private:
  void OnDragStarted(InventorySlot& dragged) override;
  void OnDragEnded(InventorySlot&) override;
  void ShowPlaceholder(InventorySlot& slot);
};

}  // namespace Game
