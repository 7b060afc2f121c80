#pragma once

#include "game/core/events/home_world_event_dispatcher.h"
#include "game/loading/loader_manager.h"

namespace Game {

// For what belongs to the base's view but lies in another scene. Its object sleeps while the world map is shown, though
// not before it has been set up.
class HiddenOnWorldMap : public Engine::Component,
                         public IRequiresPostAllScenesLoadedInitialize,
                         private Event::IHomeWorldEventHandler {
 public:
  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions) override;

 private:
  void HomeWorldEventHandler_OnEnterHomebase() override;
  void HomeWorldEventHandler_OnEnterWorldMap() override;
};

}  // namespace Game
