#include "game/tutorial/guide/waypoint.h"

#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

Waypoint Waypoint::AtControl(const std::string& name, HighlightType look) {
  const TutorialManager* presenter = TutorialManager::Instance();
  Engine::GameObject* control = presenter ? presenter->FindTarget(name) : nullptr;
  if (!control || !control->IsActive()) return {};
  const Menu* menu = control->GetAbove<Menu>();
  return !menu || menu == Menus().Top() ? Waypoint{control, name, look} : Waypoint();
}

}  // namespace Game
