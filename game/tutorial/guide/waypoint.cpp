/*
 * Turns the name of a marker target, or the object of a row, into a Waypoint, which is empty while
 * another menu lies over that control, so that callers can go on to their next choice with Or.
 */
#include "game/tutorial/guide/waypoint.h"

#include "engine/ui/controls/control.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

// A panel at the side of the map leaves the controls below it within reach.
static bool IsWithinReach(const Menu& menu) {
  const Menu* top = Menus().Top();
  return &menu == top || (top && top->KeepVisibleBelow && !top->BottomInputBlockerIsEnable);
}

// What has no Control component doesn't count as switched off.
static bool IsSwitchedOff(const Engine::GameObject& object) {
  const auto* control = object.Get<Engine::Control>();
  return control && !control->IsUsable();
}

// A control that belongs to no menu can't be below one.
static bool IsBelowAnotherMenu(const Engine::GameObject& control) {
  const Menu* menu = control.GetAbove<Menu>();
  return menu && !IsWithinReach(*menu);
}

Waypoint Waypoint::AtControl(const std::string& name, HighlightType look) {
  const TutorialManager* presenter = FindTutorial();
  Engine::GameObject* control = presenter ? presenter->FindTarget(name) : nullptr;
  if (!control || !control->IsActive() || IsSwitchedOff(*control) || IsBelowAnotherMenu(*control)) return {};
  return {control, name, look};
}

Waypoint Waypoint::OnRow(Engine::GameObject* control) {
  return control && !IsBelowAnotherMenu(*control) ? Over(control, 0) : Waypoint();
}

}  // namespace Game
