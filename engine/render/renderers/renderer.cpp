/*
 * Holds what renderers have in common: materials, visibility and a place in the grid. While a
 * renderer is on, moves and other changes of its bounds only put its place in the grid's queue;
 * the grid measures it later.
 */
#include "engine/render/renderers/renderer.h"

#include <algorithm>

#include "engine/render/cameras/camera.h"
#include "engine/render/renderers/detail_group.h"

namespace Engine {

bool Renderer::IsVisible() const {
  return IsActive() && std::ranges::any_of(Camera::AllActive(), [&](const Camera* camera) {
           const CameraView view = camera->View();
           return IsShownIn(view) && Frustum(view.WorldToClip()).Touches(Bounds());
         });
}

bool Renderer::IsShownIn(const CameraView& view) const {
  if (!view.Shows(Object())) return false;
  // A group that is switched off hides none of its levels.
  return !detailGroup_ || !detailGroup_->IsEnabled() || IsInLevel(detailGroup_->LevelIn(view));
}

void Renderer::SetSharedMaterials(MaterialList materials) {
  materials_ = std::move(materials);
  // Copies still in the list stay known as its own, so OwnMaterials doesn't copy them again.
  std::erase_if(ownCopies_, [&](const auto& copy) { return std::ranges::find(materials_, copy) == materials_.end(); });
}

std::shared_ptr<Material> Renderer::SharedMaterial() const {
  return materials_.empty() ? nullptr : materials_.front();
}

void Renderer::SetSharedMaterial(std::shared_ptr<Material> material) {
  MaterialList materials = materials_;
  if (materials.empty()) materials.emplace_back();
  materials.front() = std::move(material);
  SetSharedMaterials(std::move(materials));
}

const Renderer::MaterialList& Renderer::OwnMaterials() {
  for (std::shared_ptr<Material>& material : materials_) {
    // A shared material in two places gets two copies, since the search knows copies and not what
    // they came from.
    if (!material || std::ranges::find(ownCopies_, material) != ownCopies_.end()) continue;
    material = ownCopies_.emplace_back(std::make_shared<Material>(*material));
  }
  return materials_;
}

Material& Renderer::OwnMaterial() {
  if (!SharedMaterial()) throw MissingReference();
  return *OwnMaterials().front();
}

void Renderer::OnEnabled() {
  // Must be set before OnBoundsChanged, which otherwise does nothing.
  isInGrid_ = true;
  Object().Transform.Watch(*this);
  OnBoundsChanged();
}

void Renderer::OnDisabled() {
  // Cleared first, so that a later change can't queue the place again.
  isInGrid_ = false;
  TransformWatcher::Leave();
  RendererGrid::Get().Remove(place_);
}

void Renderer::OnBoundsChanged() {
  if (isInGrid_) RendererGrid::Get().NoteChange(place_);
}

}  // namespace Engine
