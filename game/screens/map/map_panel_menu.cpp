/*
 * Tracks whether a side panel on the menu stack is still open, so that it is popped only once:
 * registering the focused listeners raises the flag, and closing or unregistering lowers it.
 */
#include "game/screens/map/map_panel_menu.h"

#include "game/input/input_manager_component.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

MapPanelMenu* MapPanelMenu::OnTop() {
  auto* panel = dynamic_cast<MapPanelMenu*>(Menus().Top());
  return panel && panel->isOpen_ ? panel : nullptr;
}

void MapPanelMenu::CloseTop() {
  if (MapPanelMenu* panel = OnTop()) panel->Close();
}

void MapPanelMenu::Close() {
  // The flag falls before the pop, so a second Close finds it false and doesn't pop the menu
  // below.
  if (std::exchange(isOpen_, false)) Menus().Pop();
}

void MapPanelMenu::OnCreated() {
  KeepFtueGoDotVisible = true;
  KeepVisibleBelow = true;
  ShowVitals = true;
  BottomInputBlockerIsEnable = false;
}

void MapPanelMenu::RegisterFocusedListeners() {
  isOpen_ = true;
  if (auto* input = FindWorldInput()) {
    input->OnTouchBegin.Subscribe<&MapPanelMenu::OnTouchBegin>(*this, WhileOnTop);
  }
}

void MapPanelMenu::UnregisterFocusedListeners() {
  Menu::UnregisterFocusedListeners();
  isOpen_ = false;
}

}  // namespace Game
