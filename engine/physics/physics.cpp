/*
 * Answers ray and overlap questions from the Bullet world. A raycast makes a RayHits and calls
 * Cast, which runs the library's rayTest on the settled world; the library then calls back into
 * needsCollision for each candidate. Boxes are worked out there, other shapes come back through
 * addSingleResult, and both are turned into a RayHit by HitOf. OverlapSphere instead puts a
 * temporary sphere to the world's Overlapping.
 */
#include "engine/physics/physics.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/physics/bullet/physics_world.h"

namespace Engine {
namespace {

constexpr float longestRay = 2000;  // beyond all that the game builds; much longer ones lose their precision

// Where a segment enters a box, in the box's own axes. Exact: the library's search by approach misses flat ones.
std::optional<btCollisionWorld::LocalRayResult> EntryIntoBox(const btCollisionObject& box, Vector3 start, Vector3 end) {
  const Vector3 half = FromBullet(static_cast<const btBoxShape*>(box.getCollisionShape())->getHalfExtentsWithMargin());
  const Vector3 from = FromBullet(box.getWorldTransform().invXform(ToBullet(start)));
  // A vector times a matrix applies the transpose, which for a rotation is its inverse: the
  // direction is turned into the box's axes without being moved.
  const Vector3 along = FromBullet(ToBullet(end - start) * box.getWorldTransform().getBasis());
  // Fractions of the segment, narrowed axis by axis to the part that lies within all three pairs
  // of faces. With half 1, from -3 and along 4, entry is (-1 + 3) / 4 = 0.5 and exit (1 + 3) / 4 =
  // 1.
  float entry = 0, exit = 1;
  Vector3 normal{0, 0, 0};
  for (int axis = 0; axis < 3; ++axis) {
    // Parallel to these two faces: the segment is between them all the way or not at all, and a
    // division by 0 is avoided.
    if (along[axis] == 0) {
      if (std::abs(from[axis]) > half[axis]) return std::nullopt;
      continue;
    }
    const float facing = along[axis] > 0 ? -1.f : 1.f;
    exit = std::min(exit, (-facing * half[axis] - from[axis]) / along[axis]);
    // Starting inside leaves entry at 0 and the normal at zero; addSingleResult drops such a
    // result.
    if (const float reached = (facing * half[axis] - from[axis]) / along[axis]; reached > entry) {
      entry = reached;
      normal = {0, 0, 0};
      normal[axis] = facing;
    }
  }
  // Equal values still count, so a box with no thickness along an axis can be hit.
  if (entry > exit) return std::nullopt;
  return btCollisionWorld::LocalRayResult(&box, nullptr, ToBullet(normal), entry);
}

class RayHits : public btCollisionWorld::RayResultCallback {
 public:
  enum class Wanted { Nearest, All };
  RayHits(Wanted wanted, LayerMask layers) : wanted_(wanted) {
    m_collisionFilterMask = static_cast<int>(layers);
    m_flags = btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest | btTriangleRaycastCallback::kF_FilterBackfaces;
  }

  // Only for a temporary: the hits are moved out, so one RayHits serves one cast.
  std::vector<RayHit> Cast(const Ray& ray, float length) && {
    const float size = glm::length(ray.Direction);
    // Written as a negation so that NaN fails too. An infinite length passes and is cut to
    // longestRay below.
    if (!(size > 0 && length > 0) || !std::isfinite(size + glm::length(ray.Origin))) return {};
    // With a direction of length 1, a hit's fraction times length_ is a distance in world units.
    ray_ = {ray.Origin, ray.Direction / size};
    length_ = std::min(length, longestRay);
    PhysicsWorld::Get().Settled().rayTest(ToBullet(ray_.Origin), ToBullet(ray_.At(length_)), *this);
    std::ranges::stable_sort(hits_, {}, &RayHit::Distance);
    return std::move(hits_);
  }

 private:
  // Asked of everything that is near the ray. Boxes are settled here and now.
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    // The base class compares the proxy's collision group with the layer mask set in the
    // constructor.
    if (!RayResultCallback::needsCollision(proxy)) return false;
    const auto& object = *static_cast<const btCollisionObject*>(proxy->m_clientObject);
    if (object.getCollisionShape()->getShapeType() != BOX_SHAPE_PROXYTYPE) return true;
    if (auto entry = EntryIntoBox(object, ray_.Origin, ray_.At(length_))) {
      // The library declares this hook const, but recording a hit changes hits_ and the closest
      // fraction.
      const_cast<RayHits*>(this)->addSingleResult(*entry, /*isNormalInWorld=*/false);
    }
    // Keeps the library from testing the box a second time by its own method.
    return false;
  }

  btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isNormalInWorld) override {
    if (result.m_hitFraction <= 0) return m_closestHitFraction;  // it begins inside
    const RayHit hit = HitOf(result, isNormalInWorld);
    // One ray can strike several triangles of a mesh, so All looks for an earlier hit on the same
    // collider. Nearest holds one hit at most, and that is the one to beat.
    const auto same =
        wanted_ == Wanted::All ? std::ranges::find(hits_, hit.Collider, &RayHit::Collider) : hits_.begin();
    if (same == hits_.end()) {
      hits_.push_back(hit);
    } else if (hit.Distance < same->Distance) {
      *same = hit;
    }
    // Lets the library skip whatever lies farther away. For All the fraction stays as it was, or
    // colliders behind the first hit would be lost.
    if (wanted_ == Wanted::Nearest) m_closestHitFraction = std::min(m_closestHitFraction, result.m_hitFraction);
    return m_closestHitFraction;
  }

  RayHit HitOf(const btCollisionWorld::LocalRayResult& result, bool isNormalInWorld) const {
    Collider& collider = PhysicsBody::Of(*result.m_collisionObject).Owner();
    const btMatrix3x3& axes = result.m_collisionObject->getWorldTransform().getBasis();
    RayHit hit{.Collider = collider, .Object = collider.Object(), .Distance = result.m_hitFraction * length_};
    hit.Point = ray_.At(hit.Distance);
    hit.Normal = FromBullet(isNormalInWorld ? result.m_hitNormalLocal : axes * result.m_hitNormalLocal);
    if (const auto* surface = dynamic_cast<const MeshCollider*>(&collider)) {
      // The shape info is read for mesh colliders only; the result made by EntryIntoBox carries a
      // null pointer there.
      hit.TriangleIndex = result.m_localShapeInfo->m_triangleIndex;
      hit.TextureCoordinate = TextureCoordinateAt(*surface, static_cast<size_t>(hit.TriangleIndex), hit.Point);
    }
    return hit;
  }

  static Vector2 TextureCoordinateAt(const MeshCollider& surface, size_t triangle, Vector3 point) {
    const TriangleMesh& mesh = *surface.Mesh();
    if (mesh.TextureCoordinates.empty()) return {0, 0};
    // The mesh is shifted by the collider's centre, so this is taken off again to get back to the
    // vertices' own coordinates.
    const Vector3 weights =
        CornerWeights(mesh.Triangle(triangle), surface.Object().Transform.ToLocal(point) - surface.Center());
    const auto at = [&](size_t corner) { return mesh.TextureCoordinates.at(mesh.Indices[3 * triangle + corner]); };
    return at(0) * weights.x + at(1) * weights.y + at(2) * weights.z;
  }

  Wanted wanted_;
  Ray ray_;
  float length_ = 0;
  std::vector<RayHit> hits_;
};

}  // namespace

std::optional<RayHit> Physics::Raycast(const Ray& ray, float length, LayerMask layers) {
  const std::vector<RayHit> hits = RayHits(RayHits::Wanted::Nearest, layers).Cast(ray, length);
  if (hits.empty()) return std::nullopt;
  return hits.front();
}

std::vector<RayHit> Physics::RaycastAll(const Ray& ray, float length, LayerMask layers) {
  return RayHits(RayHits::Wanted::All, layers).Cast(ray, length);
}

bool Physics::Linecast(Vector3 from, Vector3 to, LayerMask layers) {
  // Two equal points give a direction of no length, for which Cast finds nothing.
  return Raycast({from, to - from}, glm::distance(from, to), layers).has_value();
}

std::vector<Collider*> Physics::OverlapSphere(Vector3 center, float radius, LayerMask layers) {
  // Refuses negative and NaN radii and anything infinite; a radius of 0 is let through.
  if (!(radius >= 0) || !std::isfinite(radius + glm::length(center))) return {};
  btSphereShape shape(radius);
  btCollisionObject sphere;
  sphere.setCollisionShape(&shape);
  sphere.getWorldTransform().setOrigin(ToBullet(center));
  std::vector<Collider*> colliders;
  // Copied out at once, since the span is good only until the next call of Overlapping.
  for (const PhysicsBody* body : PhysicsWorld::Get().Overlapping(sphere, layers)) colliders.push_back(&body->Owner());
  return colliders;
}

void Physics::SetLayersMeet(int first, int second, bool meet) {
  PhysicsWorld::Get().SetLayersMeet(first, second, meet);
}

}  // namespace Engine
