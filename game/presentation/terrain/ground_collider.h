#pragma once

#include "engine/physics/colliders.h"

namespace Engine {
class Mesh;
}

namespace Game {

// Gives the collider the triangles of a mesh that is drawn, in their order, so that a ray's hit names one of those.
void ShapeLike(Engine::MeshCollider& collider, const Engine::Mesh* mesh);

}  // namespace Game
