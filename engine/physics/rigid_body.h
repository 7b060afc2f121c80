#pragma once

#include "engine/scene/game_object.h"

namespace Engine {

class Collider;

// Lets physics move its object: it falls, flies and bumps into solid colliders, with the first solid one of its own
// object for its shape.
class RigidBody : public Component {
 public:
  float Mass = 1;
  bool UsesGravity = true;
  Vector3 Velocity{0, 0, 0};
  Vector3 Spin{0, 0, 0};  // radians a second about each axis of the world
  glm::bvec3 FrozenPosition{false}, FrozenRotation{false};

  // A kinematic body stays where the game puts it.
  bool IsKinematic() const { return isKinematic_; }
  void SetKinematic(bool isKinematic);
  void FreezeAll() { FrozenPosition = FrozenRotation = glm::bvec3(true); }
  // Pushes away from the centre for one physics step, the less the nearer to the radius it is.
  void AddExplosionForce(float force, Vector3 center, float radius);

  Collider* Shape() const;  // none when it is kinematic or off, or has no collider that can serve

 private:
  void OnEnabled() override { ReshapeColliders(); }
  void OnDisabled() override { ReshapeColliders(); }
  void OnPhysicsStep() override;
  void ReshapeColliders() const;

  bool isKinematic_ = false;
};

}  // namespace Engine
