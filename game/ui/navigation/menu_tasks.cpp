/*
 * Lets graphs ask about the menus and the hub through one action and two conditions, registered by
 * name with their parameters as fields.
 */
#include "game/ui/navigation/menu_tasks.h"

#include "engine/base/log.h"
#include "engine/reflect/description.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

static const Engine::Described<IsMenuOpen> isMenuOpenClass("Game.IsMenuOpen");
static const Engine::Described<IsMenuStackEmpty> isMenuStackEmptyClass("Game.IsMenuStackEmpty");
static const Engine::Described<IsUIReady> isUIReadyClass("Game.IsUIReady");

void IsMenuOpen::Describe(Engine::ClassDescription<IsMenuOpen>& about) {
  about.Base<Engine::ActionTask>()
      .Field<&IsMenuOpen::MenuParam>("MenuParam")
      .Field<&IsMenuOpen::isMenuOPen>("isMenuOPen");
}

void IsMenuOpen::OnExecute() {
  const std::string className = MenuParam.Get();
  const bool isOpen = !className.empty() && Menus().GetMenu(className);
  isMenuOPen.Set(isOpen);
  if (className.empty()) Engine::Log::Error("IsMenuOpen: the menu parameter is empty.");
  // An open menu ends the action with true and an empty name ends it with false. For a menu that
  // isn't stacked the answer is set to false, but the action isn't ended.
  if (isOpen || className.empty()) EndAction(isOpen);
}

void IsMenuStackEmpty::Describe(Engine::ClassDescription<IsMenuStackEmpty>& about) {
  about.Base<Engine::ConditionTask>().Field<&IsMenuStackEmpty::TopMenu>("TopMenu");
}

bool IsMenuStackEmpty::OnCheck() {
  const UIManager* hub = FindHub();
  // The hub and its stack are tested first, since Menus() throws without them. A queued push or
  // pop could still replace the top, hence the count.
  return hub && hub->MenuStack && Menus().IsTopMenu(TopMenu.Get()) && Menus().GetActionCount() == 0;
}

void IsUIReady::Describe(Engine::ClassDescription<IsUIReady>& about) {
  about.Base<Engine::ConditionTask>();
}

bool IsUIReady::OnCheck() {
  return FindHub() && Hub().IsLoaded;
}

}  // namespace Game
