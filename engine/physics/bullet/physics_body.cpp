/*
 * Keeps a Bullet rigid body in line with one collider. Changes only enter the body in the world's
 * list, and Settle later either moves the Bullet object or has Leave and Join build a new one.
 * Around each simulation step TakeMotion carries the RigidBody's values in, and GiveMotion carries
 * the result back to it and to the Transform.
 */
#include "engine/physics/bullet/physics_body.h"

#include "engine/physics/bullet/physics_world.h"
#include "engine/physics/physics.h"

namespace Engine {

PhysicsBody::PhysicsBody(Collider& owner) : owner_(owner), serial_(PhysicsWorld::Get().NextSerial()) {
  owner.Object().Transform.Watch(*this);
  Reshape();
}

PhysicsBody::~PhysicsBody() {
  // The world and its lists point to this body's members, so it must be out of them before those
  // are freed.
  Leave();
}

void PhysicsBody::Reshape() {
  needsShape_ = true;
  OnMoved();
}

void PhysicsBody::OnMoved() {
  PhysicsWorld::Get().changed.Add(asChanged_);
}

void PhysicsBody::Settle() {
  const Transform& transform = owner_.Object().Transform;
  const Vector3 scale = transform.Scale();
  // Lengths are never negative and can't cancel out, so one NaN or infinity in any part spoils the
  // sum. Once the values are finite again, the missing object_ leads to Join.
  if (!std::isfinite(glm::length(transform.Position()) + glm::length(scale) + glm::length(transform.Rotation()))) {
    return Leave();  // it would spoil the search tree for all others
  }
  // The scale is worked into the shape's measures, so a new one needs a new shape. A mere move
  // keeps the object.
  if (needsShape_ || scale != scale_ || !object_) {
    Leave();
    needsShape_ = false;
    scale_ = scale;
    return Join();
  }
  object_->setCenterOfMassTransform(Placement());
  // Bullet renews the boxes of active bodies only, so one that stands still has to be updated by
  // hand. Triggers aren't in the world and skip this.
  if (object_->isInWorld()) PhysicsWorld::Get().Unsettled().updateSingleAabb(object_.get());
}

void PhysicsBody::Leave() {
  // Settled() would be wrong here, since Settle runs inside its loop.
  if (object_ && object_->isInWorld()) PhysicsWorld::Get().Unsettled().removeRigidBody(object_.get());
  asTriggerOrMover_.Leave();
  object_.reset();
  mover_ = nullptr;
}

void PhysicsBody::Join() {
  RigidBody* rigid = owner_.Object().Get<RigidBody>();
  // A RigidBody moves just the one collider that it names as its shape; the object's others stay
  // static.
  if (rigid && rigid->Shape() == &owner_) mover_ = rigid;
  shape_ = MakeShape();
  // In Bullet a mass of 0 means static. The 1 only makes the body dynamic until TakeMotion sets
  // the real mass.
  object_ = std::make_unique<btRigidBody>(mover_ ? 1 : 0, nullptr, shape_.get());
  object_->setUserPointer(this);
  object_->setCenterOfMassTransform(Placement());

  PhysicsWorld& world = PhysicsWorld::Get();
  // Triggers stay out of the Bullet world, so nothing bumps into them; NoteTriggers uses them as
  // probes instead.
  if (owner_.IsTrigger()) return world.triggers.Add(asTriggerOrMover_);
  // The group is the layer's bit, which queries filter by. The mask lets all through, because
  // needBroadphaseCollision decides who collides.
  world.Unsettled().addRigidBody(object_.get(), static_cast<int>(LayerBit(owner_.Object().Layer())), -1);
  if (!mover_) return;
  world.movers.Add(asTriggerOrMover_);
  object_->setActivationState(DISABLE_DEACTIVATION);  // what it lies on may be moved or switched off
}

std::unique_ptr<btCollisionShape> PhysicsBody::MakeShape() {
  if (const auto* box = dynamic_cast<const BoxCollider*>(&owner_)) {
    // Bullet wants half the size, and a mirrored scale must not make it negative: size (2, 4, 6)
    // at scale (1, -1, 0.5) gives (1, 2, 1.5).
    auto shape = std::make_unique<btBoxShape>(ToBullet(glm::abs(box->Size() * scale_) * 0.5f));
    shape->setMargin(std::min(shape->getMargin(), 0.002f));  // the margin rounds its edges
    return shape;
  }
  if (const auto* sphere = dynamic_cast<const SphereCollider*>(&owner_)) {
    return std::make_unique<btSphereShape>(sphere->WorldRadius());
  }
  if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&owner_)) {
    // Bullet's height is only that of the cylinder between the round ends: height 2 and radius 0.5
    // give 1.
    return std::make_unique<btCapsuleShape>(capsule->WorldRadius(),
                                            capsule->WorldHeight() - 2 * capsule->WorldRadius());
  }
  return MakeSurface(dynamic_cast<const MeshCollider&>(owner_).Mesh().get());
}

std::unique_ptr<btCollisionShape> PhysicsBody::MakeSurface(const TriangleMesh* mesh) {
  if (!mesh || mesh->TriangleCount() == 0) return std::make_unique<btEmptyShape>();
  // Held in a member because the shape only refers to the triangles and doesn't copy them.
  triangles_ = std::make_unique<btTriangleMesh>();
  for (size_t index = 0; index < mesh->TriangleCount(); ++index) {
    const auto [a, b, c] = mesh->Triangle(index);
    triangles_->addTriangle(ToBullet(a * scale_), ToBullet(b * scale_), ToBullet(c * scale_));
  }
  return std::make_unique<btBvhTriangleMeshShape>(triangles_.get(), /*useQuantizedAabbCompression=*/true);
}

btTransform PhysicsBody::Placement() const {
  const Transform& transform = owner_.Object().Transform;
  return btTransform(ToBullet(transform.Rotation()), ToBullet(transform.ToWorld(owner_.Center())));
}

void PhysicsBody::TakeMotion() {
  // Reshape only notes the change; the Settled() before the simulation step then rebuilds the body
  // as a static one.
  if (!mover_) return Reshape();  // destroyed
  // A mass of 0 would turn it static.
  const float mass = std::max(mover_->Mass, 0.001f);
  // A frozen x gives the factors (0, 1, 1). They hold back forces only, so the velocities below
  // are multiplied by them as well.
  const btVector3 freePosition = ToBullet(Vector3(glm::not_(mover_->FrozenPosition)));
  const btVector3 freeRotation = ToBullet(Vector3(glm::not_(mover_->FrozenRotation)));
  btVector3 inertia;
  shape_->calculateLocalInertia(mass, inertia);
  object_->setMassProps(mass, inertia);
  object_->updateInertiaTensor();
  object_->setGravity(ToBullet(mover_->UsesGravity ? Physics::gravity : Vector3(0)));
  object_->setLinearFactor(freePosition);
  object_->setAngularFactor(freeRotation);
  object_->setLinearVelocity(ToBullet(mover_->Velocity) * freePosition);
  object_->setAngularVelocity(ToBullet(mover_->Spin) * freeRotation);

  // A small, fast thing is swept along its way, else it would jump through walls.
  const Vector3 size = owner_.Bounds().Size();
  // A box of 1 x 0.2 x 2 gets 0.1: it is swept, as a sphere of 0.05, when it moves further than
  // 0.1 in a step.
  const float radius = std::min({size.x, size.y, size.z}) / 2;
  object_->setCcdMotionThreshold(radius);
  object_->setCcdSweptSphereRadius(radius / 2);
}

void PhysicsBody::GiveMotion() {
  if (!mover_) return;
  mover_->Velocity = FromBullet(object_->getLinearVelocity());
  mover_->Spin = FromBullet(object_->getAngularVelocity());
  Transform& transform = owner_.Object().Transform;
  const Quaternion rotation = FromBullet(object_->getOrientation());
  transform.SetRotation(rotation);
  // Undoes Placement, which puts the body at the collider's centre. With the body at (0, 5, 0),
  // Center (0, 1, 0), scale 2 and no rotation, the object lands at (0, 3, 0).
  transform.SetPosition(FromBullet(object_->getCenterOfMassPosition()) - rotation * (owner_.Center() * scale_));
}

}  // namespace Engine
