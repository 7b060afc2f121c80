/*
 * Takes a picture of the ground with the camera and gives the listed materials the matrix that
 * leads from the world into that picture; a second component writes its object's position to a
 * material on every frame. The update on start leaves the camera on, while those after loading and
 * after a change of light switch it off.
 */
#include "game/presentation/terrain/poly_terrain_parts.h"

#include "engine/base/log.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/materials/material.h"
#include "engine/scene/scene.h"
#include "game/presentation/terrain/poly_terrain.h"

namespace Game {

PolyTerrain* TerrainCamera::PolyTerrain() {
  if (!polyTerrain) polyTerrain = Engine::Scenes::FindFirst<Game::PolyTerrain>();
  if (!polyTerrain) Engine::Log::Error("No PolyTerrain component found in scene please add a polyTerrain to continue");
  return polyTerrain.Get();
}

Engine::Camera* TerrainCamera::Cam() const {
  return Object().Get<Engine::Camera>();
}

void TerrainCamera::UpdateCameraData(bool disable) {
  Engine::Camera* camera = Cam();
  if (!camera || Materials.empty() || Property.empty() || !PolyTerrain()) return;

  Engine::Material& ground = *polyTerrain->MaterialInstance();
  // Keeps received shadows out of the picture; they are switched on again at the end.
  ground.SetFloat("_ReceiveShadows", 0);
  camera->RenderNow();
  const Engine::Matrix4 worldToPicture = camera->ProjectionMatrix() * camera->ViewMatrix();
  for (const auto& material : Materials) {
    if (material) material->SetMatrix(Property, worldToPicture);
  }
  // The terrain draws with its own copy of the ground material, which has to be told separately.
  ground.SetMatrix(Property, worldToPicture);
  if (disable) camera->SetEnabled(false);
  ground.SetFloat("_ReceiveShadows", 1);
}

Engine::Task<> TerrainCamera::PostSceneLoadedInitialize(LoadingOptions) {
  UpdateCameraData(/*disable=*/true);
  co_return;
}

void PolyTerrainGrassPush::OnFrame() {
  if (material && !ID.empty()) material->SetVector(ID, Engine::Vector4(Object().Transform.Position(), 1));
}

}  // namespace Game
