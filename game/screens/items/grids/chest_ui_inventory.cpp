#include "game/screens/items/grids/chest_ui_inventory.h"

#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/items/inventories/inventory.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/popups/generic_popup.h"

namespace Game {

void ChestUiInventory::Init(InteractableComponent& interactable) {
  inventoryType = InventoryType::loot;
  const auto* chest = interactable.Object().Get<ChestComponent>();
  const bool isChest = (interactable.TargetClasses() & TargetClass::Chest) != TargetClass::None;
  if (!isChest || !chest || !chest->Inventory()) return ClearAllSlots();

  lootImg->SetEnabled(!chest->LootImage.empty());
  if (!chest->LootImage.empty()) ImageUtil::Show(lootImg, chest->LootImage);
  RefreshAfterTransfers();
  CreateSlot(chest->Inventory());
  RefreshContent();
  character = interactable.Character;
  if (character && character->IsAutoplay()) MoreAsync::FireAndForgetTask(CollectSoon());
}

// What finds no room stays behind: nobody may be there to decide. A friend's call that has come meanwhile is left to
// the player, as closing it would refuse it.
Engine::Task<> ChestUiInventory::CollectSoon() {
  do {
    co_await Engine::Seconds{0.5};
  } while (Menus().GetMenu<GenericPopup>());
  CollectAll();
  Menus().PopAllAbove(UIManager::ActionHUD);
}

void ChestUiInventory::RefreshContent() {
  if (!Inventory) return;
  while (std::ssize(SlotList) < Inventory->CurrentMaximumCapacity()) AddSlot();  // it may have grown
  LoadAllItems(*Inventory);
  CollectAllButton->SetIsEnable(!Inventory->IsEmpty());
}

void ChestUiInventory::CloseMenu() {
  Menus().CancelAndPop();
}

}  // namespace Game
