#pragma once

#include "engine/gpu/geometry.h"
#include "engine/render/meshes/mesh.h"
#include "engine/render/meshes/mesh_instance.h"

namespace Engine {

// One form of a mesh on the device.
class MeshGeometry {
 public:
  MeshGeometry();

  bool IsStale() const { return isStale_ || !geometry_.IsFilled(); }
  void MarkStale() { isStale_ = true; }
  void Fill(const MeshData& data, MeshForm form);

  void Draw(size_t firstSubmesh, size_t submeshCount, std::span<const MeshInstance> instances);

 private:
  Geometry geometry_;
  std::vector<size_t> submeshStarts_;  // and the end of the last
  bool isStale_ = true;
};

}  // namespace Engine
