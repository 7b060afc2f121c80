#pragma once

#include "game/ui/menus/menu_stack.h"

namespace Game {

// For a menu that closes at an answer, when it may no longer be on top: what lies above it goes too.
inline void CloseWithAllAbove(Menu& menu) {
  Menus().PopAllAbove(Engine::Ref<Menu>(menu));
  Menus().Pop();
}

}  // namespace Game
