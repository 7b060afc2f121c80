#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/physics/bullet/conversions.h"
#include "engine/physics/colliders.h"
#include "engine/physics/rigid_body.h"

namespace Engine {

// A collider that is on, as the physics library has it. Changes are only noted, and wait for the next step or question.
class PhysicsBody final : private TransformWatcher {
 public:
  explicit PhysicsBody(Collider& owner);
  ~PhysicsBody();
  static PhysicsBody& Of(const btCollisionObject& object) {
    return *static_cast<PhysicsBody*>(object.getUserPointer());
  }

  Collider& Owner() const { return owner_; }
  uint64_t Serial() const { return serial_; }  // grows with each collider that is switched on
  btRigidBody& Object() const { return *object_; }
  bool IsMovedByPhysics() const { return static_cast<bool>(mover_); }

  void Reshape();
  void Settle();  // makes up for the noted changes
  void TakeMotion();
  void GiveMotion();

  // Its place in one of the world's lists.
  struct Entry : Link {
    explicit Entry(PhysicsBody& whose) : body(whose) {}
    PhysicsBody& body;
  };

 private:
  void OnMoved() override;
  void Leave();
  void Join();
  std::unique_ptr<btCollisionShape> MakeShape();
  std::unique_ptr<btCollisionShape> MakeSurface(const TriangleMesh* mesh);
  btTransform Placement() const;

  Collider& owner_;
  uint64_t serial_;
  Entry asChanged_{*this}, asTriggerOrMover_{*this};
  bool needsShape_ = true;
  Vector3 scale_{1, 1, 1};  // that the shape was made for
  Ref<RigidBody> mover_;
  std::unique_ptr<btTriangleMesh> triangles_;
  std::unique_ptr<btCollisionShape> shape_;
  std::unique_ptr<btRigidBody> object_;  // none while it has no place in the world
};

}  // namespace Engine
