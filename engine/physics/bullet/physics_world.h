#pragma once

#include "engine/physics/bullet/contact_book.h"
#include "engine/physics/bullet/physics_body.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

// All colliders that are on. Triggers stand outside the library's world and ask it in each step whom they touch: its
// own record of contacts lags and lingers.
class PhysicsWorld final : private btOverlapFilterCallback {
 public:
  static PhysicsWorld& Get();
  PhysicsWorld();

  LinkedList<PhysicsBody::Entry> changed, triggers, movers;

  btDiscreteDynamicsWorld& Settled();  // with all changes made up for
  btDiscreteDynamicsWorld& Unsettled() { return world_; }
  uint64_t NextSerial() { return ++serial_; }
  static uint64_t SerialOf(const Collider& collider) { return collider.body_ ? collider.body_->Serial() : 0; }

  // By their serials. Good until the next call.
  std::span<const PhysicsBody* const> Overlapping(btCollisionObject& probe, LayerMask layers);
  void SetLayersMeet(int first, int second, bool meet);
  void Step();

 private:
  bool needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const override;
  LayerMask LayersMetBy(const PhysicsBody& body) const;
  void MoveBodies();
  void NoteCollisions();
  void NoteTriggers();

  btDefaultCollisionConfiguration configuration_;
  btCollisionDispatcher dispatcher_{&configuration_};
  btDbvtBroadphase broadphase_;
  btSequentialImpulseConstraintSolver solver_;
  btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
  std::array<LayerMask, 32> layersMet_;
  uint64_t serial_ = 0;
  std::vector<const PhysicsBody*> overlapping_;
  ContactBook contacts_;
};

}  // namespace Engine
