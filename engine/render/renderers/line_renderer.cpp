/*
 * Builds a band through the points anew for each call of Show, and measures the room around them.
 */
#include "engine/render/renderers/line_renderer.h"

#include "engine/base/colors.h"
#include "engine/render/meshes/ribbon.h"

namespace Engine {

Box LineRenderer::Bounds() const {
  const Vector3 first = Points.empty() ? Object().Transform.Position() : InWorld(Points.front());
  // The wider end counts for every point: a width of 0.1 with a share of 3 reaches 0.3 to each
  // side.
  const float reach = std::abs(Width) * std::max(EndWidthShare, 1.0f);
  Box around{first, first};
  for (const Vector3& point : Points) around = BoxAround(around, {InWorld(point) - reach, InWorld(point) + reach});
  return around;
}

ShownMesh LineRenderer::Show(const CameraView& view) {
  if (Points.size() < 2) return {};
  std::vector<RibbonPoint> stops;
  for (const Vector3& point : Points) {
    // The number of stops so far is that of this point: the third of five is at 2 / 4 = 0.5. Two
    // points at least keep the divisor above 0.
    const float along = static_cast<float>(stops.size()) / static_cast<float>(Points.size() - 1);
    stops.push_back({InWorld(point), FacesCamera ? view.AwayAt(InWorld(point)) : -Object().Transform.Up(),
                     Width * glm::mix(1.0f, EndWidthShare, along), Mix(StartColor, EndColor, along)});
  }
  MeshData data;
  AddRibbon(stops, IsClosed, data);
  band_.SetData(std::move(data));
  return {.Mesh = &band_, .Instances = {&instance_, 1}};
}

}  // namespace Engine
