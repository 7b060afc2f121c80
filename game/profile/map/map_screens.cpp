#include "game/profile/map/map_screens.h"

#include "game/core/global_components_accessor.h"

namespace Game {

IMapScreens& MapScreens() {
  static IMapScreens withoutScreens;
  return GlobalComponentsAccessor::GetGlobalComponentOr(withoutScreens);
}

}  // namespace Game
