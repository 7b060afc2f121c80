#pragma once

#include "game/core/owned_things.h"
#include "game/homebase/base_scene.h"
#include "game/loading/scene_parts.h"
#include "game/worldmap/view_switch.h"

namespace Game {

class BaseBuildingPlacement;
class BuildingPlacementComponent;
class FadeOutScreenComponent;
class HomebaseCameraComponent;
class HomebaseComponent;
class PlayerProfileComponent;
class WorldCameraComponent;
class WorldMapComponent;

// The root of the scene that holds both the base and the world map. It builds the map, and shows one of the two at a
// time: a switch changes room, roots, cameras and lights behind a fade. Of two switches at once the later one wins.
class HomebaseWorldManagerComponent : public Engine::Component,
                                      public IRequiresPostSceneLoadedInitialize,
                                      public IHomebaseWorld,
                                      public IBaseScene,
                                      public IViewSwitch {
 public:
  Engine::Ref<Engine::GameObject> HomeRoot;
  Engine::Ref<Game::HomebaseComponent> HomebaseComponent;
  Engine::Ref<HomebaseCameraComponent> homebaseCamera;
  Engine::Ref<Game::WorldCameraComponent> m_WorldCameraComponent;
  Engine::Ref<Engine::GameObject> HomebaseLight, WorldLight;  // each shines in its view only; may be none
  float FadeDuration = 1;

  Engine::Event<> SwitchToWorldStart, SwitchToWorldEnd, SwitchToBaseStart, SwitchToBaseEnd;

  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions) override { return Init(); }
  Engine::Task<> Init();
  bool IsInitialized() const override { return isInitialized_; }
  bool IsHomebase() const override { return isHomebase_; }

  // The avatar then walks to that point, unless it is zero.
  Engine::Task<> SwitchToWorld(Engine::Vector3 pos);
  Engine::Task<> SwitchToHomebase(bool switchCamera) override;
  Engine::Task<> DoSwitchToWorld(Engine::Vector3 pos);  // what happens behind the black screen
  Engine::Task<> TrySwitchViewAsync(CameraViewMode viewMode);
  void OnSwitchCameraOver();
  void OnDisconnected();

  // All but the first are none before Init.
  Game::WorldCameraComponent* WorldCameraComponent() const { return m_WorldCameraComponent.Get(); }
  Game::WorldMapComponent* WorldMapComponent() const { return worldMap_.Get(); }
  Engine::GameObject* WorldRoot() const { return worldRoot_.Get(); }
  PlayerProfileComponent* PlayerProfile() const { return playerProfile_.Get(); }
  BaseBuildingPlacement* BasePlacementComponent() const { return basePlacement_.Get(); }
  BuildingPlacementComponent* buildingPlacement() const { return buildingPlacement_.Get(); }
  FadeOutScreenComponent* FadeOutScreen() const { return fadeOutScreen_.Get(); }

  void MoveToBuilding(const HomebaseItemInstance& building) override;
  void StartSwitchToWorld(Engine::Vector3 lookAt) override;
  void SendAvatarTo(Engine::Vector3 placeOnMap) override;
  Engine::Vector3 PositionOf(const MapRegionInstance& region) const override;

 private:
  void OnCreated() override;
  void TellReturn(Encounter encounter);

  Engine::Task<> BuildWorldMap();
  Engine::Task<> ShowFirstView();
  Engine::Task<> EnterHomebase();
  Engine::Task<> GiveWayToEncounter();
  Engine::Task<> SpawnPlayerAgain();
  void ShowHomebase();
  void ShowWorldMap();

  Engine::Ref<Engine::GameObject> worldRoot_;
  Engine::Ref<Game::WorldMapComponent> worldMap_;
  Engine::Ref<PlayerProfileComponent> playerProfile_;
  Engine::Ref<BaseBuildingPlacement> basePlacement_;
  Engine::Ref<BuildingPlacementComponent> buildingPlacement_;
  Engine::Ref<FadeOutScreenComponent> fadeOutScreen_;
  bool isHomebase_ = true;
  bool isInitialized_ = false;
  int latestSwitch_ = 0;
};

}  // namespace Game
