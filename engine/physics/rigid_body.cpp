/*
 * Tells the object's colliders to reshape whenever the body is switched on or off or changes its
 * kinematic state, as Shape's answer depends on these. Where Shape finds no collider that can
 * serve, OnPhysicsStep moves the object by itself.
 */
#include "engine/physics/rigid_body.h"

#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"
#include "engine/scene/frame_loop.h"

namespace Engine {

void RigidBody::SetKinematic(bool isKinematic) {
  if (std::exchange(isKinematic_, isKinematic) != isKinematic) ReshapeColliders();
}

void RigidBody::AddExplosionForce(float force, Vector3 center, float radius) {
  const Vector3 away = Object().Transform.Position() - center;
  const float distance = glm::length(away);
  // A distance is never negative, so passing this test also means that the radius is above 0 and
  // can be divided by.
  if (isKinematic_ || !(distance < radius) || Mass <= 0) return;
  const Vector3 direction = distance > 0 ? away / distance : up;
  // With force 100, mass 2, a step of 0.02 and half the radius away, the gain is 100 * 0.5 * 0.02
  // / 2 = 0.5.
  Velocity += direction * (force * (1 - distance / radius) * Time::PhysicsStepDelta() / Mass);
}

Collider* RigidBody::Shape() const {
  if (isKinematic_ || !IsActive()) return nullptr;
  for (Collider* collider : Object().GetAll<Collider>()) {
    if (collider->IsActive() && !collider->IsTrigger() && !dynamic_cast<MeshCollider*>(collider)) return collider;
  }
  return nullptr;
}

// Without a shape nothing is in its way.
void RigidBody::OnPhysicsStep() {
  if (isKinematic_ || Shape()) return;
  if (UsesGravity) Velocity += Physics::gravity * Time::Delta();
  // A frozen axis is multiplied by 0, so its velocity is lost, not just held back.
  Velocity *= Vector3(glm::not_(FrozenPosition));
  Object().Transform.SetPosition(Object().Transform.Position() + Velocity * Time::Delta());
}

void RigidBody::ReshapeColliders() const {
  for (Collider* collider : Object().GetAll<Collider>()) collider->Reshape();
}

}  // namespace Engine
