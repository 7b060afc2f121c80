#pragma once

#include "engine/render/meshes/mesh_data.h"

namespace Engine {

struct RibbonPoint {
  Vector3 Position;
  Vector3 Facing;  // the band lies flat across this direction
  float Width;
  Engine::Color Color;
};

// Adds a band through the points to the first submesh. Its texture coordinates run along it in x and across it in y.
void AddRibbon(std::span<const RibbonPoint> points, bool isClosed, MeshData& to);

}  // namespace Engine
