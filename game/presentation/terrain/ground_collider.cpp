/*
 * Builds a new collision mesh from a drawn mesh's positions, triangles and coordinates; a null
 * mesh clears the collider's shape.
 */
#include "game/presentation/terrain/ground_collider.h"

#include "engine/render/meshes/mesh.h"

namespace Game {

void ShapeLike(Engine::MeshCollider& collider, const Engine::Mesh* mesh) {
  if (!mesh) return collider.SetMesh(nullptr);
  const Engine::MeshData& data = mesh->Data();
  collider.SetMesh(std::make_shared<Engine::TriangleMesh>(data.Positions, data.Triangles(), data.Coordinates));
}

}  // namespace Game
