/*
 * Switches its object on and off with the homebase view. The first state is read from the view
 * switch after all scenes have loaded, and later ones come with the events.
 */
#include "game/homebase/scene/hidden_on_world_map.h"

#include "engine/scene/scene.h"
#include "game/worldmap/view_switch.h"

namespace Game {

Engine::Task<> HiddenOnWorldMap::PostAllScenesLoadedInitialize(LoadingOptions) {
  // Registered before the object may be switched off, as it is an event that wakes it again.
  Event::HomeWorldEventDispatcher::Register(*this);
  const IViewSwitch* view = Engine::Scenes::FindFirst<IViewSwitch>();
  // Without a view switch the object stays on.
  Object().SetActive(!view || view->IsHomebase());
  co_return;
}

void HiddenOnWorldMap::HomeWorldEventHandler_OnEnterHomebase() {
  Object().SetActive(true);
}

void HiddenOnWorldMap::HomeWorldEventHandler_OnEnterWorldMap() {
  Object().SetActive(false);
}

}  // namespace Game
