/*
 * Sets up and links the grids of two menus: the backpack beside what is worn or looted, and the
 * backpack beside the stash. On a push the backpack grid is initialised first, then the grids get
 * their transfer targets, and a redirection is applied last. While the first menu is in use, equip
 * events switch the backpack's tab and lead to a slightly delayed redraw, and a drag shuts the
 * equipment grid that the item does not fit. Both menus mark the profile as changed when they are
 * popped.
 */
#include "game/screens/items/menus/backpack_menu.h"

#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/menu_header.h"
#include "game/weapons/gear/character_gear_preview_component.h"
#include "game/weapons/previews/preview_weapon_manager_component.h"

namespace Game {

// Without raycasts the grid stays visible, but taps and drops pass it by.
static void TakeInput(const UIInventoryInstance& grid, bool takes) {
  grid.Object().Get<Engine::CanvasGroup>()->TakesRaycasts = takes;
}

void BackpackMenu::OnCreated() {
  BottomInputBlockerIsVisible = false;
  ShowVitals = true;
  BackpackInventory->Tabs->TabSelected.Subscribe(*this, [](TabItem& tab) { RestrictTutorialTo(ToText(tab.Type)); });
  // Without a controller there are no drag events, and both equipment grids stay open to input.
  if (auto* controller = FindInventoryItems()) {
    controller->OnDragStarted.Subscribe<&BackpackMenu::DisableInventory>(*this);
    controller->OnDragEnded.Subscribe<&BackpackMenu::EnableInventory>(*this);
  }
}

void BackpackMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  BackpackInventory->Init();
  ShowCharacter();
  // The same param serves twice: a component is taken as the thing the player has opened, while
  // anything else gives null here and hides the loot side.
  ShowLoot(param.As<Engine::Component>());
  ApplyRedirectionParam(param);
}

void BackpackMenu::ShowCharacter() {
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons();
  const auto gear = Profile().Inventories.GetPlayerEquippedInventoryGears();
  WeaponInventory->Setup(weapons);
  WeaponInventory->SetupTransfertInventoryTarget(BackpackInventory.Get());
  GearInventory->Setup(gear);
  GearInventory->SetupTransfertInventoryTarget(BackpackInventory.Get());
  GearInventory->LoadSlotIcons();

  // Grids and figure read the same two inventories, so they start out in agreement. Either preview
  // may be absent from the scene and is then skipped.
  if (auto* figure = Engine::Scenes::FindFirst<CharacterGearPreviewComponent>()) {
    figure->SetEquipedGear(gear->GetEquippedGears());
  }
  if (auto* hands = Engine::Scenes::FindFirst<PreviewWeaponManagerComponent>()) {
    hands->SetEquipedWeap(weapons->GetEquippedWeapons());
  }
}

void BackpackMenu::ShowLoot(const Engine::Component* opened) {
  auto* interactable = opened ? opened->Object().Get<InteractableComponent>() : nullptr;
  // The interactable alone decides the layout. The chest is kept only so that
  // UnregisterBaseListeners can close it.
  chest_ = opened ? opened->Object().Get<ChestComponent>() : nullptr;
  UIManager->LootInventoryActive = interactable != nullptr;
  LootInventory->Object().SetActive(interactable != nullptr);
  characterContainer->SetActive(!interactable);
  // The null matters: it clears the target that an earlier chest has left, so the backpack no
  // longer sends items to a hidden grid.
  BackpackInventory->SetupTransfertInventoryTarget(interactable ? LootInventory.Get() : nullptr);
  if (!interactable) return;
  LootInventory->SetupTransfertInventoryTarget(BackpackInventory.Get());
  LootInventory->Init(*interactable);
}

void BackpackMenu::ApplyRedirectionParam(const MenuArgument& param) {
  BackpackInventory->ApplyRedirectionParam(param);
}

void BackpackMenu::OnFocusIn() {
  Menu::OnFocusIn();
  MoreAsync::FireAndForgetTask(RefreshSoon());
}

void BackpackMenu::OnPop() {
  Profile().MarkProfileAsChanged();
  // This flag lives on the UIManager and would outlast the menu if it were not cleared here.
  UIManager->LootInventoryActive = false;
  Menu::OnPop();
}

// Follows the backpack's own weapons and gear as well as the worn ones, so a change is noticed at
// either end.
void BackpackMenu::RegisterBaseListeners() {
  const std::vector<std::shared_ptr<InventoryBase>> followed{BackpackInventory->WeaponInventory(),
                                                             BackpackInventory->GearInventory(),
                                                             Profile().Inventories.GetPlayerEquippedInventoryWeapons(),
                                                             Profile().Inventories.GetPlayerEquippedInventoryGears()};
  for (const auto& inventory : followed) {
    inventory->onItemEquipped.Subscribe<&BackpackMenu::OnItemEquippedChange>(*this, WhileStacked);
    inventory->onItemUnequipped.Subscribe<&BackpackMenu::OnItemEquippedChange>(*this, WhileStacked);
  }
}

void BackpackMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // The exchange empties chest_ before CloseChest runs, so a repeated or nested call finds none
  // and the chest is closed once.
  if (const auto chest = std::exchange(chest_, nullptr)) chest->CloseChest();
}

void BackpackMenu::OnItemEquippedChange(Item item) {
  BackpackInventory->AutoSwitchTab(*item);
  MoreAsync::FireAndForgetTask(RefreshSoon());
}

// Each call waits for itself: three changes within a tenth of a second give three redraws. The
// loot grid is not among those redrawn.
Engine::Task<> BackpackMenu::RefreshSoon() {
  co_await Engine::Seconds{0.1};
  BackpackInventory->RefreshContent();
  WeaponInventory->RefreshContent();
  GearInventory->RefreshContent();
}

// A dragged weapon shuts the gear grid and dragged gear the weapon grid. An item that is neither,
// such as a resource, leaves both open.
void BackpackMenu::DisableInventory(InventorySlot& dragged) {
  const auto item = dragged.Item->ItemInstance();
  if (!item) return;
  TakeInput(*GearInventory, !IsCategory(CategoryRoles().Weapon(), item->Category()));
  TakeInput(*WeaponInventory, !IsCategory(CategoryRoles().Gear(), item->Category()));
}

// Opens both grids whatever was dragged, so nobody has to remember which one was shut.
void BackpackMenu::EnableInventory(InventorySlot&) {
  TakeInput(*GearInventory, true);
  TakeInput(*WeaponInventory, true);
}

void StashMenu::OnCreated() {
  BackpackInventory->Tabs->TabSelected.Subscribe(*this, [this](TabItem& tab) {
    RestrictTutorialTo(ToText(tab.Type));
    // The stash follows the backpack's tab. Only the backpack's tabs are subscribed to here, so
    // the link runs one way.
    StashInventory->OnTabClicked(&tab);
  });
}

void StashMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  if (menuHeader) menuHeader->SetTitle(LocalizationManager::Localize("Vault_Name_1"));
  BackpackInventory->Init();
  // Each grid is the other's target, so a double tap can send items in both directions.
  BackpackInventory->SetupTransfertInventoryTarget(StashInventory.Get());
  StashInventory->SetupTransfertInventoryTarget(BackpackInventory.Get());
  StashInventory->Init();
  ApplyRedirectionParam(param);
}

void StashMenu::OnPop() {
  Profile().MarkProfileAsChanged();
  Menu::OnPop();
}

// What a salvage yields arrives while popups cover the grids.
void StashMenu::OnFocusIn() {
  Menu::OnFocusIn();
  BackpackInventory->RefreshContent();
  StashInventory->RefreshContent();
}

void StashMenu::ApplyRedirectionParam(const MenuArgument& param) {
  BackpackInventory->ApplyRedirectionParam(param);
}

}  // namespace Game
