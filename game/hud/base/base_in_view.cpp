/*
 * Finds the parts of the base's scene by way of the hub. The world manager comes from the hub, and
 * the homebase and the building placement come from that manager. Each step passes a null on, so
 * callers must test the answer before using it.
 */
#include "game/hud/base/base_in_view.h"

#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

HomebaseWorldManagerComponent* FindWorldManager() {
  UIManager* hub = FindHub();
  return hub ? dynamic_cast<HomebaseWorldManagerComponent*>(hub->HomebaseWorldManagerComponent()) : nullptr;
}

HomebaseComponent* FindHomebase() {
  const HomebaseWorldManagerComponent* manager = FindWorldManager();
  return manager ? manager->HomebaseComponent.Get() : nullptr;
}

BaseBuildingPlacement* FindBuildingPlacement() {
  const HomebaseWorldManagerComponent* manager = FindWorldManager();
  return manager ? manager->BasePlacementComponent() : nullptr;
}

}  // namespace Game
