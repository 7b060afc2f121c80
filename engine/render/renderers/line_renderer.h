#pragma once

#include "engine/render/renderers/renderer.h"

namespace Engine {

// Shows a band through some points.
class LineRenderer final : public Renderer {
 public:
  LineRenderer() { SetSharedMaterial(Material::Shared("Transparent")); }

  std::vector<Vector3> Points;
  bool IsInWorldSpace = true;  // else the points move with the object
  bool IsClosed = false;
  bool FacesCamera = true;  // else it lies flat across the object's up axis

  float Width = 0.1f;
  float EndWidthShare = 1;  // 0 lets it run to a point
  Color StartColor{};
  Color EndColor{};

  Box Bounds() const override;
  ShownMesh Show(const CameraView& view) override;

 private:
  bool IsRestless() const override { return true; }
  Vector3 InWorld(Vector3 point) const { return IsInWorldSpace ? point : Object().Transform.ToWorld(point); }

  Mesh band_;
  MeshInstance instance_;
};

}  // namespace Engine
