#pragma once

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/vectors.h"
#include "game/core/owned_things.h"

namespace Game {

class MapRegionInstance;

GAME_ENUM(HomebaseType, PlayerBase, OtherBase)

// What the UI hub needs of the scene that holds the base and the world map. It looks for one in the loaded scenes.
class IBaseScene : public virtual Engine::Referable {
 public:
  virtual void MoveToBuilding(const HomebaseItemInstance& building) = 0;  // the camera
  virtual void StartSwitchToWorld(Engine::Vector3 lookAt) = 0;
  virtual void SendAvatarTo(Engine::Vector3 placeOnMap) = 0;
  virtual Engine::Vector3 PositionOf(const MapRegionInstance& region) const = 0;

  Engine::Event<Encounter> ReturnedToBase;
  Engine::Event<> NoCellAvailable;  // for a new building
  Engine::Event<> WallRefused;      // where it was tapped a building is in the way
};

}  // namespace Game
