/*
 * Keeps the materials of the globe's levels supplied with the centres of the regions nearest to
 * the top of the view, and with the strength and reach of the paling. Enabling gathers the regions
 * once and sends their centres; a region's change of state or a move of the camera sends them
 * again. The four settings take another path: OnFrame compares them with those it sent last and
 * writes them only when one differs.
 */
#include "game/worldmap/fog/desaturation_world_map.h"

#include <algorithm>

#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/scene.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/regions/map_region_component.h"

namespace Game {

void DesaturationWorldMap::FindAllRegionsCenterPoints() {
  if (regions_.empty()) FindAllRegions();
  GetClosest();
}

void DesaturationWorldMap::FindAllRegions() {
  for (MapRegionComponent* region : Object().GetAllBelow<MapRegionComponent>(Engine::GameObject::Which::All)) {
    // A region that is known already is skipped, so a repeated call doesn't subscribe to it twice.
    if (std::ranges::count(regions_, region, &Engine::Ref<MapRegionComponent>::Get) > 0) continue;
    regions_.emplace_back(region);
    region->StateChanged.Subscribe(*this, [this](MapRegionComponent&) { GetClosest(); });
  }
}

void DesaturationWorldMap::GetClosest() {
  regionCenterPos_.clear();
  for (const auto& region : regions_) {
    regionCenterPos_.emplace_back(region->Object().Transform.Position(), region->IsUnlocked() ? 1 : 0);
  }
  // Without a main camera the regions keep the order in which they were found, and the cut below
  // takes the first of them.
  if (const Engine::Camera* camera = Engine::Camera::Main()) {
    const Engine::Vector3 top = camera->ScreenToRay(camera->Size().AsVector() * Engine::Vector2(0.5f, 1)).Origin;
    std::ranges::sort(regionCenterPos_, {},
                      [&](Engine::Vector4 centre) { return glm::distance(top, Engine::Vector3(centre)); });
  }
  // The cut must follow the sorting: of 40 regions it is the 25 nearest that stay.
  regionCenterPos_.resize(std::min(regionCenterPos_.size(), mostRegions));
  for (size_t level = 0; level < worldmapLv.size(); ++level) {
    Engine::Material* material = MaterialOf(level);
    if (!material) continue;
    material->SetInteger("_regionMarkersAmount", static_cast<int>(regionCenterPos_.size()));
    // With no regions the old centres stay in the material, and the amount of 0 sent above tells
    // that none of them counts.
    if (!regionCenterPos_.empty()) material->SetVectors("_regionsPos", regionCenterPos_);
  }
}

void DesaturationWorldMap::OnFrame() {
  if (!camera_) {
    // The search is repeated each frame until it finds the component, which may appear later than
    // this one.
    camera_ = Engine::Scenes::FindFirst<WorldCameraComponent>(Engine::GameObject::Which::All);
    if (camera_) camera_->OnCameraMove.Subscribe<&DesaturationWorldMap::GetClosest>(*this, cameraListeners_);
  }
  const Engine::Vector4 settings{amountDesaturation, shaderMaxDistance, waterDesaturation, waterShaderDistance};
  if (std::exchange(sentSettings_, settings) == settings) return;
  for (size_t level = 0; level < worldmapLv.size(); ++level) {
    Engine::Material* material = MaterialOf(level);
    if (!material) continue;
    // Of the seven slots, index 6 is the water, which has its own strength and distance.
    const bool isWater = level + 1 == worldmapLv.size();
    material->SetFloat("_DesaturationAmount", isWater ? waterDesaturation : amountDesaturation);
    material->SetFloat("_MaxDistance", isWater ? waterShaderDistance : shaderMaxDistance);
  }
}

void DesaturationWorldMap::OnDisabled() {
  cameraListeners_.End();
  // Forgetting the camera makes OnFrame look for it and subscribe again after the next enabling.
  camera_ = nullptr;
}

Engine::Material* DesaturationWorldMap::MaterialOf(size_t level) const {
  const auto* renderer =
      worldmapLv[level] ? worldmapLv[level]->GetBelow<Engine::Renderer>(Engine::GameObject::Which::All) : nullptr;
  return renderer ? renderer->SharedMaterial().get() : nullptr;
}

}  // namespace Game
