// The small components that go with a poly terrain.
#pragma once

#include "engine/scene/component.h"
#include "game/loading/loader_manager.h"
#include "game/presentation/terrain/terrain_events.h"

namespace Engine {
class Camera;
class Material;
}  // namespace Engine

namespace Game {

class PolyTerrain;

// Lets the camera beside it take one picture of the ground whenever the light has changed, and tells materials where
// in that picture a point of the world lies.
// Waiting: for level designers.
class TerrainCamera : public Engine::Component,
                      public TerrainEventListener<TerrainCameraRenderEvent>,
                      public IRequiresPostSceneLoadedInitialize {
 public:
  Engine::Ref<Game::PolyTerrain> polyTerrain;  // the first of the loaded scenes without
  std::vector<std::shared_ptr<Engine::Material>> Materials;
  std::string Property;  // their matrix

  Game::PolyTerrain* PolyTerrain();  // logs an error when there is none
  Engine::Camera* Cam() const;
  void UpdateCameraData(bool disable);

  void OnTerrainEvent(TerrainCameraRenderEvent) override { UpdateCameraData(/*disable=*/true); }
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions) override;

 private:
  void OnEnabled() override { EventRegister::TerrainEventStartListening(*this); }
  void OnDisabled() override { EventRegister::TerrainEventStopListening(*this); }
  void OnStarted() override { UpdateCameraData(/*disable=*/false); }
};

// Tells a foliage material where its object is, so that the grass bends away from it.
class PolyTerrainGrassPush : public Engine::Component {
 public:
  std::shared_ptr<Engine::Material> material;
  std::string ID;  // the material's vector; each pusher needs one of its own

 private:
  void OnFrame() override;
};

class PrefabBiomeIndex : public Engine::Component {
 public:
  int myBiome = 0;

  int GetChildBiome() const { return myBiome; }
};

}  // namespace Game
