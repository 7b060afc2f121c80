#pragma once

#include "engine/render/cameras/camera_view.h"
#include "engine/render/materials/material.h"

namespace Engine {

// Thin lines in the world that need no object, for whoever hears Camera::Beginning. They are in that one picture.
class ImmediateLines {
 public:
  // Without a material they are "Transparent". At any other time this does nothing.
  static void Draw(Vector3 from, Vector3 to, Color color, std::shared_ptr<Material> material = nullptr);

 private:
  friend class CameraPainter;
  void CollectDuring(const std::function<void()>& drawing);
  void Paint(const CameraView& view, const PropertyBlock& surroundings);

  struct Line {
    Vector3 from, to;
    Color color;
  };
  std::vector<std::pair<std::shared_ptr<Material>, std::vector<Line>>> byMaterial_;
  Mesh mesh_;
};

}  // namespace Engine
