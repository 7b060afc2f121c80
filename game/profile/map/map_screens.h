#pragma once

#include <functional>
#include <string>

#include "engine/base/handle.h"
#include "game/core/owned_things.h"

namespace Game {

class ResourceList;

// What the ways into an encounter and back ask of the screens.
class IMapScreens : public virtual Engine::Referable {
 public:
  virtual int ShownWaterCost() const { return 0; }  // by the water bar of the world map
  virtual bool SwitchToWorld() { return false; }    // the base scene's view; false while there are no screens
  virtual void ShowEncountersOnMap() {}
  virtual void ShowEncounterCompletion() {}
  virtual void ShowBaseDefenseLost() {}
  virtual void ShowMessage(const std::string& /*title*/, const std::string& /*text*/) {}  // translated
  virtual void OfferMissingResources(const ResourceList& /*cost*/, std::function<void()> /*onBought*/) {}
};

// Those of the UI, through a global component. Without one, nothing is shown.
IMapScreens& MapScreens();

// The component that shows an encounter on the map.
class IEncounterMarker : public virtual Engine::Referable {
 public:
  virtual void SetInstance(Encounter encounter) = 0;
};

}  // namespace Game
