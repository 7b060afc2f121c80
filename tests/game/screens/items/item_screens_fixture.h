/*
 * Gives the item screen tests their player, their openers and their finger. The openers push a
 * screen and hand back its menu; Middle and At turn slots into screen points, and the gestures are
 * built from Press, MoveTo, Tap and Release with the waits that the screens need. Seen turns a
 * grid into text, so that a single comparison covers items, counts and gaps.
 */
#pragma once

#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/menus/backpack_menu.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "menu_fixture.h"

namespace Game {

// A player with a stash, and a finger for the slots of the screens.
class ItemScreens : public MenuFixture {
 protected:
  // Weapons and gear are emptied so that a test knows exactly what is equipped.
  ItemScreens() {
    Place("Stash_1");
    Weapons().Empty();
    Gear().Empty();
  }

  static EquippedWeaponInventory& Weapons() { return *Profile().Inventories.GetPlayerEquippedInventoryWeapons(); }
  static EquippedGearInventory& Gear() { return *Profile().Inventories.GetPlayerEquippedInventoryGears(); }
  static void Wait(double seconds) { Engine::FrameLoop::StepThrough(seconds); }

  template <class Screen>
  static Screen& OpenOn(const char* address, const char* tab) {
    Screen& menu = Open<Screen>(address);
    TapControl(tab);
    Wait(0.2);
    return menu;
  }
  template <class Screen, class Param>
  static Screen& OpenFor(const char* address, const Building& building) {
    // Param must have a buildingInstance field, which ties the screen to this one building.
    Param param;
    param.buildingInstance = building;
    return Open<Screen>(address, param);
  }

  static ChestComponent& ChestWith(const Items& loot) {
    Engine::GameObject& box = Engine::Scenes::Active().Add("Chest");
    box.Add<InteractableComponent>().targetClasses = TargetClass::Chest;
    auto& chest = box.Add<ChestComponent>();
    chest.OverrideNumberOfSlot = 6;
    // The chest gets frames to set up its inventory with the 6 slots before it is emptied and
    // filled, so that it holds just this loot.
    Frames();
    chest.Inventory()->Empty();
    chest.Inventory()->TryAddRange(loot);
    return chest;
  }
  static BackpackMenu& OpenChestWith(const Items& loot) {
    return Open<BackpackMenu>(UIManager::BackpackMenu, &ChestWith(loot));
  }

  static Engine::Vector2 Middle(const Engine::Component& part) {
    // The layout is brought up to date first, or the area could be that of an earlier arrangement.
    Engine::Layouts::Update();
    const Engine::Rect area = Engine::RectTransform::Of(part.Object()).ScreenArea().value();
    return (area.Minimum + area.Maximum) / 2.f;
  }
  static Engine::Vector2 At(const Engine::Ref<UIInventoryInstance>& grid, size_t slot) {
    // An index past the last slot throws instead of giving a wrong point.
    return Middle(*grid->SlotList.at(slot));
  }
  static void DoubleTap(Engine::Vector2 point) {
    Tap(point);
    Tap(point);
    Wait(0.5);
  }
  static void BeginDrag(Engine::Vector2 from) {
    Press(from);
    // 60 pixels straight sideways is enough to start a drag rather than a tap or a scroll.
    MoveTo(from + Engine::Vector2(60, 0));
  }
  static void Drag(Engine::Vector2 from, Engine::Vector2 to) {
    BeginDrag(from);
    MoveTo(to);
    Release();
    Wait(0.2);
  }
  static void Choose(Engine::Vector2 slot, const char* button) {
    Tap(slot);
    // The wait lets the tap count as a single one, which opens the context menu that holds the
    // button.
    Wait(0.5);
    ASSERT_TRUE(TapControl(button)) << button;
    Settle();
    Wait(0.3);
  }

  // "Wood 5, -, Stone 3": what the slots show, up to the last filled one.
  static std::string Seen(const Engine::Ref<UIInventoryInstance>& grid) {
    std::vector<std::string> slots;
    for (const auto& slot : grid->SlotList) {
      const InventoryItem& cell = *slot->Item;
      // The count is shown from 2 upwards, so a single Longbow_01 reads without a number. Gaps
      // before the last item stay as "-", and an empty grid gives an empty string.
      const std::string count = cell.Quantity() > 1 ? " " + Engine::ToText(cell.Quantity()) : "";
      slots.push_back(slot->ItemIsDisplayed() ? cell.ID + count : "-");
    }
    while (!slots.empty() && slots.back() == "-") slots.pop_back();
    return Engine::Join(slots, ", ");
  }
};

}  // namespace Game
