/*
 * Announces that a region of the world map was unlocked, through one Raise object bound to a
 * handler method that is empty by default. The shared_ptr lets a listener keep the region after
 * the call.
 */
#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class MapRegionInstance;
}

namespace Game::Event {

class IRegionEventHandler : public virtual Engine::Referable {
 public:
  virtual void RegionEventHandler_OnRegionUnlocked(std::shared_ptr<MapRegionInstance>) {}
};

// What happens to the regions of the world map.
class RegionEventDispatcher : public GlobalEventDispatcherBase<RegionEventDispatcher, IRegionEventHandler> {
 public:
  static constexpr Raise RaiseRegionUnlocked{&IRegionEventHandler::RegionEventHandler_OnRegionUnlocked};
};

}  // namespace Game::Event
