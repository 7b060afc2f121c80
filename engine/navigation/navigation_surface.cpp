/*
 * Builds the navigation mesh from the colliders of the scenes. Build filters them, AddToTerrain
 * turns each into triangles, a box or a prism, and the finished mesh goes to the navigation world
 * together with this surface as its builder.
 */
#include "engine/navigation/navigation_surface.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/navigation/recast/navigation_world.h"
#include "engine/physics/colliders.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/scene.h"

namespace Engine {

// Looks at the object and what it hangs under. Things that move would leave their shape in the
// mesh after they have gone.
static bool ComesAndGoes(const GameObject& object) {
  return object.GetAbove<NavigationAgent>() || object.GetAbove<NavigationObstacle>() || object.GetAbove<RigidBody>();
}

static void AddToTerrain(Terrain& terrain, const Collider& collider, bool isWalkable) {
  const Transform& transform = collider.Object().Transform;
  if (const auto* surface = dynamic_cast<const MeshCollider*>(&collider)) {
    for (size_t index = 0; surface->Mesh() && index < surface->Mesh()->TriangleCount(); ++index) {
      std::array<Vector3, 3> corners = surface->Mesh()->Triangle(index);
      // The collider's center is in the object's own space, so it has to be added before the
      // change to world space.
      for (Vector3& corner : corners) corner = transform.ToWorld(corner + collider.Center());
      terrain.triangles.push_back({corners, isWalkable});
    }
  } else if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
    terrain.AddBox(transform, {box->Center() - box->Size() * 0.5f, box->Center() + box->Size() * 0.5f}, isWalkable);
  } else {
    // Other shapes are only approximated from their bounds, so nobody may walk on top of them,
    // whatever their layer says.
    terrain.AddPrism(Prism::Round(collider.Bounds()), /*isWalkable=*/false);
  }
}

void NavigationSurface::Build() {
  Terrain terrain;
  for (const Collider* collider : Scenes::FindAll<Collider>()) {
    const LayerMask layer = LayerBit(collider->Object().Layer());
    if (!collider->IsActive() || collider->IsTrigger() || !(Layers & layer) || ComesAndGoes(collider->Object())) {
      continue;
    }
    AddToTerrain(terrain, *collider, (WalkableLayers & layer) != 0);
  }
  NavigationWorld::Get().SetMesh(std::make_unique<NavigationMesh>(terrain, Walker), this);
}

void NavigationSurface::OnDestroyed() {
  // Another surface may have built since; its mesh has to stay when this one goes.
  if (NavigationWorld::Get().Builder() == this) NavigationWorld::Get().SetMesh(nullptr, nullptr);
}

}  // namespace Engine
