/*
 * Finds the global component that answers for the screens, or else one that does nothing.
 */
#include "game/profile/buildings/building_screens.h"

#include "game/core/global_components_accessor.h"

namespace Game {

IBuildingScreens& BuildingScreens() {
  static IBuildingScreens withoutScreens;
  return GlobalComponentsAccessor::GetGlobalComponentOr(withoutScreens);
}

}  // namespace Game
