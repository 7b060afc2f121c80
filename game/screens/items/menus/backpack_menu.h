// The menus that put the player's grids side by side. A redirection to either names a subcategory, whose first item in
// the backpack it opens.
#pragma once

#include "game/core/owned_things.h"
#include "game/screens/items/grids/character_grids.h"
#include "game/screens/items/grids/chest_ui_inventory.h"
#include "game/screens/items/grids/tabbed_grids.h"
#include "game/ui/look/character_preview_camera.h"
#include "game/ui/menus/menu.h"

namespace Game {

class ChestComponent;

// The backpack beside what the player wears; or, when it is pushed with a chest, beside the loot.
class BackpackMenu final : public Menu, public ICharacterPreviewMenu {
 public:
  Engine::Ref<Game::BackpackInventory> BackpackInventory;
  Engine::Ref<ChestUiInventory> LootInventory;
  Engine::Ref<CharacterUIInventory> WeaponInventory;  // its object has a canvas group
  Engine::Ref<GearUIInventory> GearInventory;         // its object has a canvas group
  Engine::Ref<Engine::GameObject> characterContainer;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void OnFocusIn() override;
  void ApplyRedirectionParam(const MenuArgument& param) override;
  bool ShowsCharacter() const override { return characterContainer->IsActiveSelf(); }

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void UnregisterBaseListeners() override;
  void ShowCharacter();
  void ShowLoot(const Engine::Component* opened);
  void OnItemEquippedChange(Item item);
  Engine::Task<> RefreshSoon();
  void DisableInventory(InventorySlot& dragged);
  void EnableInventory(InventorySlot&);

  Engine::Ref<ChestComponent> chest_;
};

// The backpack beside the stash, both on the same tab.
class StashMenu final : public Menu {
 public:
  Engine::Ref<Game::BackpackInventory> BackpackInventory;
  Engine::Ref<StashUiInventory> StashInventory;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void OnFocusIn() override;
  void ApplyRedirectionParam(const MenuArgument& param) override;

 private:
  void OnCreated() override;
};

}  // namespace Game
