/*
 * Works out the room each collider shape takes in the world and keeps a PhysicsBody for it from
 * enabling to disabling. A changed setting ends in Reshape, which passes it on to that body and
 * does nothing while there is none. Bounds asks the shape's BoundsWhileOn, which reads the
 * object's transform at each call, so no bounds are stored.
 */
#include "engine/physics/colliders.h"

#include "engine/physics/bullet/physics_body.h"

namespace Engine {

// Defined here because the unique_ptr needs PhysicsBody as a complete type.
Collider::Collider() = default;
Collider::~Collider() = default;

Box Collider::Bounds() const {
  return IsActive() ? BoundsWhileOn() : Box();
}

bool Collider::BoundsMeet(const Box& worldBox) const {
  const Box own = Bounds();
  return glm::all(glm::lessThanEqual(glm::max(own.min, worldBox.min), glm::min(own.max, worldBox.max)));
}

void Collider::Reshape() {
  if (body_) body_->Reshape();
}
void Collider::OnEnabled() {
  body_ = std::make_unique<PhysicsBody>(*this);
}
void Collider::OnDisabled() {
  body_.reset();
}

void BoxCollider::FitTo(const Box& worldBox) {
  const Transform& transform = Object().Transform;
  SetCenter(transform.ToLocal(worldBox.Center()));
  // A turned or mirrored object can swap the corners on an axis, which would make the size
  // negative.
  SetSize(glm::abs(transform.ToLocal(worldBox.max) - transform.ToLocal(worldBox.min)));
}

Box BoxCollider::BoundsWhileOn() const {
  const Vector3 half = glm::abs(size_) * 0.5f;
  return Object().Transform.ToWorld(Box{Center() - half, Center() + half});
}

float SphereCollider::WorldRadius() const {
  const Vector3 scale = glm::abs(Object().Transform.Scale());
  return std::abs(radius_) * std::max({scale.x, scale.y, scale.z});
}

Vector3 SphereCollider::ClosestPoint(Vector3 point) const {
  const Vector3 center = Object().Transform.ToWorld(Center());
  const float distance = glm::distance(center, point);
  return distance <= WorldRadius() ? point : center + (point - center) * (WorldRadius() / distance);
}

Box SphereCollider::BoundsWhileOn() const {
  const Vector3 center = Object().Transform.ToWorld(Center());
  return {center - WorldRadius(), center + WorldRadius()};
}

float CapsuleCollider::WorldRadius() const {
  const Vector3 scale = glm::abs(Object().Transform.Scale());
  return std::abs(radius_) * std::max(scale.x, scale.z);
}

float CapsuleCollider::WorldHeight() const {
  // Never less than both caps, so the straight part in BoundsWhileOn can't become negative.
  return std::max(std::abs(height_ * Object().Transform.Scale().y), 2 * WorldRadius());
}

Box CapsuleCollider::BoundsWhileOn() const {
  const Transform& transform = Object().Transform;
  const Vector3 center = transform.ToWorld(Center());
  // Only the line between the cap centres tilts: upright, with height 2 and radius 0.5, the reach
  // is 1 * (1 - 0.5) + 0.5 = 1 upwards and 0.5 sideways.
  const Vector3 reach = glm::abs(transform.Up()) * (WorldHeight() / 2 - WorldRadius()) + WorldRadius();
  return {center - reach, center + reach};
}

Box MeshCollider::MeshBounds() const {
  if (!mesh_ || mesh_->Vertices.empty()) return {};
  // Starts at a vertex, since an all-zero box would draw the origin in.
  Box around{mesh_->Vertices.front(), mesh_->Vertices.front()};
  for (const Vector3 vertex : mesh_->Vertices) around = BoxAround(around, {vertex, vertex});
  return around;
}

Box MeshCollider::BoundsWhileOn() const {
  const Box own = MeshBounds();
  return Object().Transform.ToWorld(Box{own.min + Center(), own.max + Center()});
}

}  // namespace Engine
