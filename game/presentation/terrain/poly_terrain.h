#pragma once

#include "game/loading/loader_manager.h"
#include "game/presentation/terrain/terrain_events.h"
#include "game/presentation/terrain/terrain_tile.h"

namespace Engine {
class MeshCollider;
class MeshRenderer;
}  // namespace Engine

namespace Game {

// Ground whose mesh has a submesh for each type, with a material in that type's colour code. It draws them all with
// one material, and lays tiles of foliage over the level, from its own place towards -x and -z. Its object has a mesh
// renderer and a mesh collider; its children are the tiles.
class PolyTerrain : public Engine::Component,
                    public TerrainEventListener<TerrainRefreshEvent>,
                    public TerrainEventListener<TerrainGenerationEvent>,
                    public IRequiresPostSceneLoadedInitialize {
 public:
  using Materials = TerrainTile::Materials;

  std::shared_ptr<TerrainData> terrainData;
  std::shared_ptr<Engine::Material> groundMaterial;  // the asset "PolyTerrainMaterial" without
  bool visualizeIDs = false;                         // ApplyChanges then shows the colour code, once

  Engine::MeshRenderer& Renderer() const;
  Engine::MeshCollider* Collider() const;
  const std::shared_ptr<Engine::Material>& MaterialInstance();  // its own copy of the ground material
  const Materials& SharedMaterials();                   // of the eight types; at first the assets "ID0" to "ID7"
  void SetSharedMaterials(const Materials& sharedmat);  // from the first on
  const TerrainTile::TriangleTable& IndextoMaterial() const { return indextoMaterial_; }
  bool isready() const { return isready_; }
  float GetShellSize() const;  // the level's width

  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions) override;
  void OnTerrainEvent(TerrainGenerationEvent) override;
  void OnTerrainEvent(TerrainRefreshEvent eventType) override;

  void Generate();
  void Refresh(const Engine::Box& bounds);
  void InitializeMesh();
  void ReplaceGroundMaterial();  // of the other grounds

  // How it looks: poly_terrain_look.cpp
  void UpdateVisual();
  void RefreshVisuals();
  void VisualizeID();
  void ApplyChanges();     // after a setting was changed
  void ValidateChanges();  // after the renderer was given another mesh
  void ResetBeforePlay();  // the renderer gets the materials of the types back
  bool CheckForMaterialUpdate();
  void SetMaterialsReference();
  void SetMaterialsColor();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStarted() override;

  void LayTiles(int id, float step);
  void TakeMaterialsOfTypes();
  void ShowGroundMaterial();

  std::shared_ptr<Engine::Material> materialInstance_;
  Materials sharedMaterials_;
  std::shared_ptr<Engine::Mesh> mesh_;  // that was last seen
  TerrainTile::TriangleTable indextoMaterial_;
  size_t size_ = 1;  // of submeshes
  bool mayHaveOtherGrounds_ = true;
  bool refresh_ = false;
  bool isready_ = false, isgenerating_ = false;
};

}  // namespace Game
