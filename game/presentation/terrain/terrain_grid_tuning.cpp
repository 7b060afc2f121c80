/*
 * Copies a designer's settings between the shared terrain data, the working copy and the
 * materials. Loading fills Working from the data; updating first backs the data up and then writes
 * Working into it; resetting writes the backup into the data and loads Working from there again.
 * ApplyTuning takes the other way, to the materials, by comparing Working with the values they
 * were last told.
 */
#include "engine/base/text.h"
#include "engine/physics/colliders.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/presentation/terrain/terrain_grid.h"

namespace Game {

static TerrainGrid::Tuning TuningOf(const TerrainData& data) {
  TerrainGrid::Tuning tuning{data.ShellSize, data.textureID, {}, data.range, data.fuzziness};
  for (size_t id = 0; id < tuning.colors.size(); ++id) tuning.colors[id] = data.terrainDatas[id].Color;
  return tuning;
}

static void Tune(TerrainData& data, const TerrainGrid::Tuning& tuning) {
  data.ShellSize = tuning.shellSize;
  data.textureID = tuning.texture;
  for (size_t id = 0; id < tuning.colors.size(); ++id) data.terrainDatas[id].Color = tuning.colors[id];
  data.range = tuning.maskRange;
  data.fuzziness = tuning.maskFuzziness;
}

int TerrainGrid::LoadTerrainDataInformation() {
  if (!CanWork()) return failed;
  Working = TuningOf(*terrainData);
  return done;
}

void TerrainGrid::UpdateTerrainDataInformation() {
  if (!CanWork()) return;
  BackupTerrainData();
  Tuning tuning = Working;
  // A zero size or a missing texture in the working copy means "not set", so the data keeps its
  // own. Colors, range and fuzziness are written as they are.
  if (tuning.shellSize == Engine::Vector2(0)) tuning.shellSize = terrainData->ShellSize;
  if (!tuning.texture) tuning.texture = terrainData->textureID;
  Tune(*terrainData, tuning);
}

void TerrainGrid::BackupTerrainData() {
  if (CanWork()) backup_ = TuningOf(*terrainData);
}

void TerrainGrid::ResetTerrainData() {
  if (!CanWork()) return;
  Tune(*terrainData, backup_);
  LoadTerrainDataInformation();
}

void TerrainGrid::UpdateTerrainSettings() {
  UpdateVisual();
  MoreAsync::FireAndForgetTask(Generate());
}

Engine::Routine TerrainGrid::ResetTerrainSettings_Routine() {
  co_await Engine::Seconds{0.5};
  MoreAsync::FireAndForgetTask(Generate());
  UpdateVisual();
}

void TerrainGrid::ApplyTuning() {
  if (Working.maskRange != told_.maskRange) Set_MaskRange();
  if (Working.maskFuzziness != told_.maskFuzziness) Set_MaskFuzziness();
  if (lightInfluence != toldLightInfluence_) Set_LightInfluence();
  // The exchange stores the new pointer while comparing the old one, so other terrain data starts
  // the settings routine once and not on later calls. Edits inside the same data don't count as a
  // change.
  if (std::exchange(toldData_, terrainData) != terrainData) {
    MoreAsync::FireAndForgetTask(StartRoutine(TerrainStartSettings()));
  }
  for (size_t id = 0; id < Working.colors.size(); ++id) {
    if (Working.colors[id] != told_.colors[id]) Set_NewColors(id);
  }
}

void TerrainGrid::Set_MaskRange() {
  // The assignment inside the call records what the material was told; without it ApplyTuning
  // would send the value again at each call.
  GroundMaterial().SetFloat("_range", told_.maskRange = Working.maskRange);
}

void TerrainGrid::Set_MaskFuzziness() {
  GroundMaterial().SetFloat("_fuzziness", told_.maskFuzziness = Working.maskFuzziness);
}

void TerrainGrid::Set_LightInfluence() {
  GroundMaterial().SetFloat("_LightInfluence", toldLightInfluence_ = lightInfluence);
  if (terrainData->FoliageMaterial) terrainData->FoliageMaterial->SetFloat("_LightInfluence", lightInfluence);
}

void TerrainGrid::Set_NewColors(size_t colorID) {
  // Color 3 goes to "_ID3"; at() throws for an ID beyond the array.
  GroundMaterial().SetColor(Engine::Format("_ID{0}", colorID), told_.colors.at(colorID) = Working.colors.at(colorID));
}

void TerrainGrid::CreateTestCube() {
  Engine::GameObject& cube = Object().Scene().Add("Cube");
  cube.Transform.SetPosition({-14.6f, 0, -15.19f});
  cube.Transform.SetScale({5, 3, 5});
  cube.Add<Engine::BoxCollider>();
  auto& renderer = cube.Add<Engine::MeshRenderer>();
  renderer.SetMesh(Engine::Mesh::Cube());
  // Comes last, because the bounds depend on the cube's place, scale and mesh.
  TerrainRefreshEvent::Trigger(renderer.Bounds());
}

}  // namespace Game
