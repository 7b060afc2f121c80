#pragma once

#include <functional>
#include <memory>

#include "content/globe/geography.h"
#include "engine/physics/triangle_mesh.h"

namespace Game::Globe {

// The part of the chart that passes a test, as small triangles at some height.
std::shared_ptr<Engine::TriangleMesh> CutOut(const std::function<bool(Place)>& belongs, float height = 0);

}  // namespace Game::Globe
