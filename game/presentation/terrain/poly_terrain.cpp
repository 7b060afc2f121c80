/*
 * Lays a grid of foliage tiles for each type of ground and scatters parts of it anew when an event
 * asks for it. On start it generates by itself only if no level controller is found; otherwise the
 * step after loading or a generation event does it, and that event is ignored once isready_ is
 * set. Refresh events are dropped until then. Each tile is handed the table from triangle to
 * submesh, which is why Generate sees to the table before it lays any.
 */
#include "game/presentation/terrain/poly_terrain.h"

#include "engine/base/temporarily.h"
#include "engine/physics/colliders.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/loading/scene_parts.h"
#include "game/presentation/quality/quality_manager.h"

namespace Game {

// Without a quality manager the device counts as able to show foliage.
static bool DeviceBearsFoliage() {
  const QualityManager* quality = FindQuality();
  return !quality || quality->Quality() != QualityLevel::VERY_LOW;
}

Engine::MeshRenderer& PolyTerrain::Renderer() const {
  auto* renderer = Object().Get<Engine::MeshRenderer>();
  if (!renderer) throw std::logic_error("A poly terrain needs a mesh renderer");
  return *renderer;
}

Engine::MeshCollider* PolyTerrain::Collider() const {
  return Object().Get<Engine::MeshCollider>();
}

float PolyTerrain::GetShellSize() const {
  return terrainData ? terrainData->LevelSize().x : 0;
}

void PolyTerrain::OnEnabled() {
  // RefreshVisuals does nothing unless this flag is up, and lowers it again.
  refresh_ = true;
  RefreshVisuals();
  EventRegister::TerrainEventStartListening<TerrainRefreshEvent>(*this);
  EventRegister::TerrainEventStartListening<TerrainGenerationEvent>(*this);
}

void PolyTerrain::OnDisabled() {
  EventRegister::TerrainEventStopListening<TerrainRefreshEvent>(*this);
  EventRegister::TerrainEventStopListening<TerrainGenerationEvent>(*this);
  ResetBeforePlay();
}

void PolyTerrain::OnStarted() {
  UpdateVisual();
  if (!Engine::Scenes::FindFirst<ILevelController>()) Generate();  // a level asks for it, when all stands
}

Engine::Task<> PolyTerrain::PostSceneLoadedInitialize(LoadingOptions) {
  Generate();
  TerrainEventManager::TriggerEvent(TerrainRaycastEvent{});
  co_return;
}

void PolyTerrain::OnTerrainEvent(TerrainGenerationEvent) {
  if (!isready_) Generate();
}

void PolyTerrain::OnTerrainEvent(TerrainRefreshEvent eventType) {
  if (!isready_) return;
  Refresh(eventType.Bounds);
  TerrainEventManager::TriggerEvent(TerrainRaycastEvent{});
  UpdateVisual();
}

void PolyTerrain::Generate() {
  // Comes before the checks, so that the other grounds get their material even where no foliage is
  // laid.
  ReplaceGroundMaterial();
  if (isgenerating_ || !terrainData || !Object().IsActive()) return;
  if (!indextoMaterial_) InitializeMesh();
  if (!DeviceBearsFoliage()) return;

  // Without this a second call would lay its tiles on top of the first ones.
  for (TerrainTile* earlier : TerrainTile::ChildrenOf(Object())) Engine::DestroyNow(earlier->Object());
  isready_ = false;
  const Engine::Temporarily generating(isgenerating_, true);
  // The tiles are placed in the object's own units, hence the division by its scale. A level 50
  // wide with 10 tiles and a scale of 2 gives 2.5, which is 5 in the world.
  const float step = GetShellSize() / static_cast<float>(terrainData->Tiles) / Object().Transform.LocalScale().x;
  // IDs is the highest index and not a count, so 0 still means one type.
  for (int id = 0; id <= terrainData->IDs; ++id) {
    const TerrainDataID& type = terrainData->terrainDatas.at(id);
    if (!type.MeshData.Meshes.empty() && type.MeshesBySquareMeter > 0) LayTiles(id, step);
  }
  isready_ = true;
}

void PolyTerrain::LayTiles(int id, float step) {
  for (int row = 0; row < terrainData->Tiles; ++row) {
    for (int column = 0; column < terrainData->Tiles; ++column) {
      // With a step of 5, column 0 has its middle at -2.5 and column 1 at -7.5; rows do the same
      // along z.
      const Engine::Vector2 middle = -step * (Engine::Vector2(column, row) + 0.5f);
      TerrainTile& tile = TerrainTile::AddTo(Object(), id, column, row, {middle.x, 0, middle.y});
      MoreAsync::FireAndForgetTask(tile.Initialize(indextoMaterial_, {step, step}, terrainData, SharedMaterials(), id));
    }
  }
}

void PolyTerrain::Refresh(const Engine::Box& bounds) {
  for (TerrainTile* tile : TerrainTile::ChildrenOf(Object())) tile->Refresh(bounds, terrainData, sharedMaterials_);
}

void PolyTerrain::InitializeMesh() {
  if (!DeviceBearsFoliage()) return;
  mesh_ = Renderer().Mesh();
  if (!mesh_) return;
  std::vector<int> table;
  int number = 0;
  // Three indices make a triangle, so submeshes with 6 and 3 indices give the table 0, 0, 1. It is
  // looked up by triangle number and holds only as long as the mesh keeps its order.
  for (const auto& submesh : mesh_->Data().Submeshes) table.insert(table.end(), submesh.size() / 3, number++);
  indextoMaterial_ = std::make_shared<std::vector<int>>(std::move(table));
}

void PolyTerrain::ReplaceGroundMaterial() {
  if (!mayHaveOtherGrounds_ || !terrainData) return;
  // The flag goes up again only if a ground is found, so after one search in vain the scenes
  // aren't searched again.
  mayHaveOtherGrounds_ = false;
  for (Engine::Renderer* renderer : Engine::Scenes::FindAll<Engine::Renderer>()) {
    if (renderer->Object().Layer() != GameLayers::Ground) continue;
    renderer->SetSharedMaterial(terrainData->TerrainMaterial);
    mayHaveOtherGrounds_ = true;
  }
}

}  // namespace Game
