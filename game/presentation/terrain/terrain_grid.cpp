/*
 * Dresses a ground in the texture of its types and lays a grid of foliage tiles for each type. A
 * routine spread over some frames loads the data, sorts the grounds into layers, updates the look
 * and, if no level controller is found, generates the foliage. The handler for a loaded scene
 * generates it too and sets isready_, before which refresh events are dropped. UpdateVisual stores
 * the ID texture that the tiles are given, so the routine runs it before Generate.
 */
#include "game/presentation/terrain/terrain_grid.h"

#include "engine/base/log.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/loading/scene_parts.h"
#include "game/presentation/terrain/ground_collider.h"

namespace Game {

bool TerrainGrid::CanWork() const {
  return terrainData && Object().IsActive();
}

// This is the diagonal and not a side: a level of 30 by 40 gives 50.
float TerrainGrid::GetShellSize() const {
  return terrainData ? length(terrainData->LevelSize()) : 0;
}

void TerrainGrid::OnStarted() {
  toldData_ = terrainData;
  told_ = Working;
  toldLightInfluence_ = lightInfluence;
  MoreAsync::FireAndForgetTask(StartRoutine(TerrainStartSettings()));
}

Engine::Routine TerrainGrid::TerrainStartSettings() {
  const int result = LoadTerrainDataInformation();
  co_await Engine::NextFrame{};
  // On failure the routine ends here, with layers, look and foliage untouched.
  if (result == failed) {
    Engine::Log::Warning("Could not get the terrain data information");
    co_return;
  }
  // The result is ignored on purpose of going on: a scene without other grounds still gets its
  // look and foliage.
  ConfigureGrounds();
  co_await Engine::NextFrame{};
  UpdateVisual();
  if (!Engine::Scenes::FindFirst<ILevelController>()) MoreAsync::FireAndForgetTask(Generate());
}

void TerrainGrid::SceneEventHandler_OnSceneLoaded(std::string) {
  MoreAsync::FireAndForgetTask(Generate());
  TerrainEventManager::TriggerEvent(TerrainRaycastEvent{});
  isready_ = true;
}

void TerrainGrid::OnTerrainEvent(TerrainRefreshEvent eventType) {
  if (!isready_) return;
  Refresh(eventType.Bounds);
  TerrainEventManager::TriggerEvent(TerrainRaycastEvent{});
  UpdateVisual();
}

Engine::Task<> TerrainGrid::Generate() {
  if (!terrainData) co_return;
  // The tiles of an earlier call would otherwise stay beneath the new ones.
  for (TerrainTile* earlier : TerrainTile::ChildrenOf(Object())) Engine::DestroyNow(earlier->Object());
  const float shell = GetShellSize();
  for (int id = 0; id <= terrainData->IDs; ++id) LayTiles(id, shell);
}

void TerrainGrid::LayTiles(int id, float shell) {
  // For a shell of 50 and 10 tiles a side is 5 and the first corner lies at -50, so the middles
  // run from -47.5 to -2.5. For a shell of 100 the corner is at -95 and the grid ends at 5.
  const float side = shell / static_cast<float>(terrainData->Tiles), firstCorner = -5 - 0.9f * shell;
  Grounds tiles;
  for (int row = 0; row < terrainData->Tiles; ++row) {
    for (int column = 0; column < terrainData->Tiles; ++column) {
      const Engine::Vector2 middle = firstCorner + side * (Engine::Vector2(column, row) + 0.5f);
      TerrainTile& tile = TerrainTile::AddTo(Object(), id, column, row, {middle.x, 0, middle.y});
      MoreAsync::FireAndForgetTask(tile.Initialize({side, side}, terrainData, textureFromTerrainData_, id));
      tiles.push_back(&tile.Object());
    }
  }
  // The list holds the tiles of one type, so each type is batched by itself.
  Engine::MeshRenderer::BatchStatically(tiles, Object());
}

void TerrainGrid::Refresh(const Engine::Box& bounds) {
  for (TerrainTile* tile : TerrainTile::ChildrenOf(Object())) {
    tile->Refresh(bounds, terrainData, textureFromTerrainData_);
  }
}

void TerrainGrid::UpdateVisual() {
  if (!CanWork()) return;
  UpdateTerrainDataInformation();
  textureFromTerrainData_ = terrainData->textureID;
  auto* renderer = Object().Get<Engine::MeshRenderer>();
  // Without a texture or a renderer the material and the collider stay as they are, though the
  // stored texture has already been replaced.
  if (!textureFromTerrainData_ || !renderer) return;

  renderer->CastsShadows = false;
  renderer->SetSharedMaterial(terrainData->TerrainMaterial);
  // This writes to the terrain data's material itself and not to a copy, so whatever else draws
  // with it changes too.
  GroundMaterial().SetMainTexture(textureFromTerrainData_);
  terrainData->TellColors(GroundMaterial());
  ApplyMeshCollider();
}

Engine::Material& TerrainGrid::GroundMaterial() const {
  if (!terrainData || !terrainData->TerrainMaterial) throw std::logic_error("A terrain grid needs a terrain material");
  return *terrainData->TerrainMaterial;
}

// The box is switched off even if a mesh collider is already there. That collider is added once,
// and an existing one keeps its shape.
void TerrainGrid::ApplyMeshCollider() {
  if (auto* box = Object().Get<Engine::BoxCollider>()) box->SetEnabled(false);
  if (Object().Get<Engine::MeshCollider>()) return;
  const auto* renderer = Object().Get<Engine::MeshRenderer>();
  ShapeLike(Object().Add<Engine::MeshCollider>(), renderer ? renderer->Mesh().get() : nullptr);
}

// Its own object goes on the main ground's layer even when the search finds no other ground and
// the method returns failed.
int TerrainGrid::ConfigureGrounds() {
  Object().SetLayer(GameLayers::MainGround);
  Grounds otherGrounds;
  if (SearchForGrounds(otherGrounds) == failed) return failed;
  return ChangeOtherGroundsLayer(otherGrounds, changeOnlyIfDefaultLayer);
}

int TerrainGrid::SearchForGrounds(Grounds& otherGrounds) const {
  for (const Engine::Renderer* renderer : Engine::Scenes::FindAll<Engine::Renderer>()) {
    const auto material = renderer->SharedMaterial();
    // Part of the name is enough, so a material called "GroundMaterial2" counts as well.
    const bool isGround = material && material->Name.find("GroundMaterial") != std::string::npos;
    if (isGround && &renderer->Object() != &Object()) otherGrounds.push_back(&renderer->Object());
  }
  if (!otherGrounds.empty()) return done;
  Engine::Log::Warning("Could not found any ground for the OtherGrounds list.");
  return failed;
}

int TerrainGrid::ChangeOtherGroundsLayer(const Grounds& otherGrounds, bool changeOnlyIfDefaultLayer) {
  std::vector<std::string> unchanged;
  for (Engine::GameObject* ground : otherGrounds) {
    // With the flag set, only objects on the default layer are moved. One that is already on the
    // ground layer counts as unchanged and is listed in the warning; without the flag every object
    // is moved.
    if (changeOnlyIfDefaultLayer && ground->Layer() != GameLayers::Default) {
      unchanged.push_back(ground->Name);
    } else {
      ground->SetLayer(GameLayers::Ground);
    }
  }
  if (!unchanged.empty()) {
    Engine::Log::Warning(
        "The layer of the follow game objects were not changed because it was not the 'Default' layer. Check if there "
        "is any reason to that or check the 'ForceLayerChange' option to change all those game objects layers: {0}",
        Engine::Join(unchanged, ", "));
  }
  // Objects left where they were don't make this a failure; the warning is the only sign of them.
  return done;
}

}  // namespace Game
