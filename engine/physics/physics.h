#pragma once

#include <limits>
#include <optional>
#include <vector>

#include "engine/base/ray.h"
#include "engine/physics/colliders.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

struct RayHit {
  Ref<Engine::Collider> Collider;
  Ref<GameObject> Object;
  float Distance = 0;
  Vector3 Point{0, 0, 0};
  Vector3 Normal{0, 0, 0};
  int TriangleIndex = -1;           // of a mesh collider only
  Vector2 TextureCoordinate{0, 0};  // of a mesh collider only
};

// Questions to the solid colliders, as they stand at this moment.
class Physics {
 public:
  static constexpr Vector3 gravity{0, -9.81f, 0};
  static constexpr float endless = std::numeric_limits<float>::infinity();
  static constexpr int layerIgnoredByRays = 2;
  static constexpr LayerMask defaultLayers = ~LayerBit(layerIgnoredByRays);

  // The direction may have any length; without one, nothing is hit. A ray doesn't hit a collider in which it begins.
  static std::optional<RayHit> Raycast(const Ray& ray, float length = endless, LayerMask layers = defaultLayers);
  // Each collider once, nearest first.
  static std::vector<RayHit> RaycastAll(const Ray& ray, float length = endless, LayerMask layers = defaultLayers);
  static bool Linecast(Vector3 from, Vector3 to, LayerMask layers = defaultLayers);
  // In the order in which they were switched on.
  static std::vector<Collider*> OverlapSphere(Vector3 center, float radius, LayerMask layers = allLayers);

  // Whether colliders of two layers bump into and sense each other. At first all do.
  static void SetLayersMeet(int first, int second, bool meet);
};

}  // namespace Engine
