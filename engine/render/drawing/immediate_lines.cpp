/*
 * Collects lines while a picture's callback runs and paints them afterwards as ribbons that face
 * the camera. The static Draw finds its collector through a global pointer, which is set only for
 * the length of CollectDuring.
 */
#include "engine/render/drawing/immediate_lines.h"

#include "engine/base/temporarily.h"
#include "engine/render/meshes/mesh_geometry.h"
#include "engine/render/meshes/ribbon.h"

namespace Engine {

static ImmediateLines* collectingLines = nullptr;

void ImmediateLines::Draw(Vector3 from, Vector3 to, Color color, std::shared_ptr<Material> material) {
  if (!collectingLines) return;
  if (!material) material = Material::Shared("Transparent");
  auto& runs = collectingLines->byMaterial_;
  // Only neighbouring lines share a run, so lines with materials A, B and A make three and keep
  // their order.
  if (runs.empty() || runs.back().first != material) runs.emplace_back().first = std::move(material);
  runs.back().second.push_back({from, to, color});
}

void ImmediateLines::CollectDuring(const std::function<void()>& drawing) {
  byMaterial_.clear();
  const Temporarily collecting(collectingLines, this);
  drawing();
}

void ImmediateLines::Paint(const CameraView& view, const PropertyBlock& surroundings) {
  // The width is 1.5 pixels in pictures up to 720 high and grows with them beyond that, to 2.25 at
  // 1080.
  const float shareOfHeight = 1.5f / static_cast<float>(std::min(view.Size.Height, 720));
  for (const auto& [material, lines] : byMaterial_) {
    MeshData data;
    for (const Line& line : lines) {
      const auto end = [&](Vector3 point) {
        return RibbonPoint{point, view.AwayAt(point), view.HeightAt(view.DepthOf(point)) * shareOfHeight, line.color};
      };
      AddRibbon(std::array{end(line.from), end(line.to)}, false, data);
    }
    mesh_.SetData(std::move(data));
    DrawState state = material->StateOf(0);
    state.Shown = Faces::Both;
    state.Apply();
    material->Use(0, {}, {}, {&surroundings});
    mesh_.OnDevice(MeshForm::Surface).Draw(0, 1, std::array{MeshInstance{}});
  }
}

}  // namespace Engine
