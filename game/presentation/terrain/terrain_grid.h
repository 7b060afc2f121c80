#pragma once

#include "game/core/events/scene_event_dispatcher.h"
#include "game/presentation/terrain/terrain_events.h"
#include "game/presentation/terrain/terrain_tile.h"

namespace Game {

// Ground whose types are painted in an ID map. It prepares the mesh renderer of its own object, and lays tiles of
// foliage over the level, which are its children.
// Waiting: for level designers.
class TerrainGrid : public Engine::Component,
                    public TerrainEventListener<TerrainRefreshEvent>,
                    public Event::ISceneEventHandler {
 public:
  using Grounds = std::vector<Engine::GameObject*>;
  static constexpr int done = 1, failed = 2;  // what its steps answer

  // The part of the terrain data that a designer can tune here.
  struct Tuning {
    Engine::Vector2 shellSize{50, 50};
    TerrainTile::IDMap texture;
    std::array<Engine::Color, TerrainData::mostTypes> colors{};
    float maskRange = 0.8f, maskFuzziness = 0.2f;
  };

  std::shared_ptr<TerrainData> terrainData;
  Tuning Working;
  float lightInfluence = 0.5f;
  bool changeOnlyIfDefaultLayer = false;  // other grounds that have a layer keep it

  bool isready() const { return isready_; }
  float GetShellSize() const;  // the level's diagonal

  void SceneEventHandler_OnSceneLoaded(std::string sceneName) override;
  void OnTerrainEvent(TerrainRefreshEvent eventType) override;

  Engine::Routine TerrainStartSettings();
  Engine::Task<> Generate();
  void Refresh(const Engine::Box& bounds);
  void UpdateVisual();
  void ApplyMeshCollider();

  int ConfigureGrounds();
  int SearchForGrounds(Grounds& otherGrounds) const;
  static int ChangeOtherGroundsLayer(const Grounds& otherGrounds, bool changeOnlyIfDefaultLayer);

  // Between the terrain data and the working copy, and for designers: terrain_grid_tuning.cpp
  int LoadTerrainDataInformation();
  void UpdateTerrainDataInformation();
  void BackupTerrainData();
  void ResetTerrainData();
  void UpdateTerrainSettings();
  Engine::Routine ResetTerrainSettings_Routine();
  void ApplyTuning();  // hands the materials what has changed since the last time
  void Set_MaskRange();
  void Set_MaskFuzziness();
  void Set_LightInfluence();
  void Set_NewColors(size_t colorID);
  void CreateTestCube();

 private:
  void OnCreated() override { Event::SceneEventDispatcher::Register(*this); }
  void OnDestroyed() override { Event::SceneEventDispatcher::Unregister(*this); }
  void OnEnabled() override { EventRegister::TerrainEventStartListening(*this); }
  void OnDisabled() override { EventRegister::TerrainEventStopListening(*this); }
  void OnStarted() override;

  bool CanWork() const;
  void LayTiles(int id, float shell);
  Engine::Material& GroundMaterial() const;

  TerrainTile::IDMap textureFromTerrainData_;
  Tuning backup_;
  // What the materials were last told.
  std::shared_ptr<TerrainData> toldData_;
  Tuning told_;
  float toldLightInfluence_ = 0;
  bool isready_ = false;
};

}  // namespace Game
