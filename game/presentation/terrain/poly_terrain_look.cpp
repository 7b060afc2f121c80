/*
 * Switches the mesh renderer between the materials of the types and a single ground material on
 * all submeshes. The materials of the types are read from the renderer before they are replaced,
 * and their main colours then return as an override on each submesh, so that the types stay
 * distinct under one material. Which of the two states the renderer is in is told by the names of
 * its materials.
 */
#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/base/text.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "game/core/game_layers.h"
#include "game/presentation/terrain/ground_collider.h"
#include "game/presentation/terrain/poly_terrain.h"

namespace Game {

// The copy is made once and kept, so the colours and numbers set on it don't reach the asset.
const std::shared_ptr<Engine::Material>& PolyTerrain::MaterialInstance() {
  if (materialInstance_) return materialInstance_;
  if (!groundMaterial) groundMaterial = Engine::Catalogue::Find<Engine::Material>("PolyTerrainMaterial");
  if (!groundMaterial) throw std::logic_error("A poly terrain needs a ground material");
  return materialInstance_ = std::make_shared<Engine::Material>(*groundMaterial);
}

const PolyTerrain::Materials& PolyTerrain::SharedMaterials() {
  while (sharedMaterials_.size() < TerrainData::mostTypes) {
    sharedMaterials_.push_back(
        Engine::Catalogue::Find<Engine::Material>(Engine::Format("ID{0}", sharedMaterials_.size())));
  }
  return sharedMaterials_;
}

void PolyTerrain::SetSharedMaterials(const Materials& sharedmat) {
  std::copy_n(sharedmat.begin(), std::min(sharedmat.size(), SharedMaterials().size()), sharedMaterials_.begin());
}

// Whether the renderer shows materials of types that aren't known yet.
bool PolyTerrain::CheckForMaterialUpdate() {
  if (!mesh_) mesh_ = Renderer().Mesh();
  // The count is refreshed here as a side effect, and the methods below rely on it being no more
  // than the list of types holds.
  if (mesh_) size_ = std::min(mesh_->SubmeshCount(), TerrainData::mostTypes);
  return std::ranges::none_of(Renderer().SharedMaterials(), [&](const auto& shown) {
    return shown && shown->Name.find(MaterialInstance()->Name) != std::string::npos;
  });
}

// While the ground material is shown the known materials are kept, since reading the renderer then
// would put the ground material in their place.
void PolyTerrain::TakeMaterialsOfTypes() {
  SharedMaterials();
  if (CheckForMaterialUpdate()) SetSharedMaterials(Renderer().SharedMaterials());
}

void PolyTerrain::ShowGroundMaterial() {
  TakeMaterialsOfTypes();
  Renderer().SetSharedMaterials(Materials(size_, MaterialInstance()));
  SetMaterialsReference();
  SetMaterialsColor();
}

void PolyTerrain::UpdateVisual() {
  if (terrainData && Object().IsActive()) ShowGroundMaterial();
}

// Runs once for each time the flag is raised. Unlike UpdateVisual it also goes on without terrain
// data.
void PolyTerrain::RefreshVisuals() {
  if (!std::exchange(refresh_, false)) return;
  if (!terrainData) visualizeIDs = true;
  ShowGroundMaterial();
}

void PolyTerrain::SetMaterialsReference() {
  if (!terrainData || !Object().IsActive()) return;
  for (size_t submesh = 0; submesh < size_; ++submesh) {
    const auto& ofType = SharedMaterials()[submesh];
    if (ofType) Renderer().Overrides(submesh).SetColor("_reference", ofType->MainColor());
  }
}

void PolyTerrain::SetMaterialsColor() {
  if (terrainData && Object().IsActive()) terrainData->TellColors(*MaterialInstance());
}

void PolyTerrain::VisualizeID() {
  visualizeIDs = false;
  TakeMaterialsOfTypes();
  ResetBeforePlay();
}

void PolyTerrain::ResetBeforePlay() {
  auto* renderer = Object().Get<Engine::MeshRenderer>();
  if (!renderer || sharedMaterials_.empty()) return;
  // If the ground's own copy has got into the list, the list no longer describes the types and
  // isn't shown.
  if (materialInstance_ && std::ranges::count(sharedMaterials_, materialInstance_) > 0) return;
  renderer->SetSharedMaterials({sharedMaterials_.begin(), sharedMaterials_.begin() + static_cast<ptrdiff_t>(size_)});
}

void PolyTerrain::ApplyChanges() {
  Object().SetLayer(GameLayers::MainGround);
  // The types' materials go back first, so that UpdateVisual can read them from the renderer;
  // VisualizeID comes last because it undoes what UpdateVisual shows.
  ResetBeforePlay();
  UpdateVisual();
  if (visualizeIDs) VisualizeID();
}

void PolyTerrain::ValidateChanges() {
  if (Renderer().Mesh() == mesh_) return;
  mesh_ = Renderer().Mesh();
  if (Collider()) ShapeLike(*Collider(), mesh_.get());
  // The table describes the earlier mesh, and its triangle numbers mean nothing for the new one.
  indextoMaterial_.reset();
  InitializeMesh();
  VisualizeID();
  refresh_ = true;
  ApplyChanges();
}

}  // namespace Game
