/*
 * Holds the Bullet world and runs the physics of each frame. Bodies with noted changes are settled
 * before the world is stepped or asked, by going through Settled. A step moves the bodies, gathers
 * collisions from Bullet's manifolds and trigger contacts from overlap queries, and lets the
 * ContactBook tell the objects. The layer table limits both kinds of contact.
 */
#include "engine/physics/bullet/physics_world.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include "engine/base/game_static.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Engine {
namespace {

GameStatic<PhysicsWorld> physicsWorld;
const FrameSystem physicsSystem(FramePhase::Physics, [] { PhysicsWorld::Get().Step(); });

// Bodies that rest on each other keep a hair between them.
constexpr float touchingDistance = 0.01f;

// Both shapes must be convex, as the casts don't check it. A sphere is a point with its radius as
// margin here: two of radius 0.5 with centres 0.9 apart overlap, since 0.9 is below 0.5 + 0.5.
// When the cores themselves meet, Distance answers false.
bool Overlap(const btCollisionObject& one, const btCollisionObject& other) {
  const auto& shape = static_cast<const btConvexShape&>(*one.getCollisionShape());
  const auto& otherShape = static_cast<const btConvexShape&>(*other.getCollisionShape());
  const btTransform &place = one.getWorldTransform(), &otherPlace = other.getWorldTransform();
  btGjkEpaSolver2::sResults between;
  const bool areApart = btGjkEpaSolver2::Distance(&shape, place, &otherShape, otherPlace,
                                                  place.getOrigin() - otherPlace.getOrigin(), between);
  return !areApart || between.distance <= shape.getMargin() + otherShape.getMargin();  // it leaves the margins out
}

struct OverlapCollector : btCollisionWorld::ContactResultCallback {
  OverlapCollector(const btCollisionObject& asking, std::vector<const PhysicsBody*>& into)
      : probe(asking), found(into) {}

  // Asked of everything that is near. Solids are settled here and now: the library would also search for the shortest
  // way out of them, which costs many times as much.
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    // The base class compares the layer bit with the filter mask, so other layers drop out before
    // the costly test.
    if (!ContactResultCallback::needsCollision(proxy)) return false;
    const auto& other = *static_cast<const btCollisionObject*>(proxy->m_clientObject);
    // A mesh isn't convex, so such a pair goes on to the library and comes back through
    // addSingleResult.
    if (!probe.getCollisionShape()->isConvex() || !other.getCollisionShape()->isConvex()) return true;
    if (Overlap(probe, other)) found.push_back(&PhysicsBody::Of(other));
    return false;
  }

  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* first, int, int,
                           const btCollisionObjectWrapper* second, int, int) override {
    // The library may hand over the two in either order.
    const btCollisionObject* other = (first->getCollisionObject() == &probe ? second : first)->getCollisionObject();
    // Points with a positive distance are near but not touching. One body can be pushed several
    // times, which Overlapping cleans up.
    if (point.getDistance() <= 0) found.push_back(&PhysicsBody::Of(*other));
    return 0;
  }

  const btCollisionObject& probe;
  std::vector<const PhysicsBody*>& found;
};

btDefaultCollisionConstructionInfo SmallPools() {
  btDefaultCollisionConstructionInfo pools;
  // Bullet sets aside room for 4096 of each by default. When 128 are used up, it takes further
  // ones from the heap.
  pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 128;
  return pools;
}

}  // namespace

PhysicsWorld& PhysicsWorld::Get() {
  return *physicsWorld;
}

PhysicsWorld::PhysicsWorld() : configuration_(SmallPools()) {
  layersMet_.fill(allLayers);
  // Bodies that stand still are then left out of the box update; Settle renews theirs when they
  // move.
  world_.setForceUpdateAllAabbs(false);
  // Takes the place of Bullet's own comparison of groups and masks for pairs.
  world_.getPairCache()->setOverlapFilterCallback(this);
}

// Each entry leaves the list before it is settled, so a change noted meanwhile is entered anew and
// handled in the same loop. Code that runs inside Settle must use Unsettled().
btDiscreteDynamicsWorld& PhysicsWorld::Settled() {
  while (const PhysicsBody::Entry* entry = changed.PopFront()) entry->body.Settle();
  return world_;
}

// The answer points into overlapping_ and holds only until the next call.
std::span<const PhysicsBody* const> PhysicsWorld::Overlapping(btCollisionObject& probe, LayerMask layers) {
  overlapping_.clear();
  OverlapCollector collector(probe, overlapping_);
  collector.m_collisionFilterMask = static_cast<int>(layers);
  Settled().contactTest(&probe, collector);
  // Brings the doubles together for unique, and gives an order that doesn't depend on Bullet's
  // search.
  std::ranges::sort(overlapping_, {}, &PhysicsBody::Serial);
  overlapping_.erase(std::unique(overlapping_.begin(), overlapping_.end()), overlapping_.end());
  return overlapping_;
}

void PhysicsWorld::SetLayersMeet(int first, int second, bool meet) {
  // Both directions are set, so the table stays symmetric: keeping 1 and 3 apart clears bit 3 of
  // entry 1 and bit 1 of entry 3.
  for (const auto& [layer, other] : {std::pair(first, second), std::pair(second, first)}) {
    LayerMask& met = layersMet_.at(static_cast<size_t>(layer));
    met = meet ? met | LayerBit(other) : met & ~LayerBit(other);
  }
  // Bullet keeps the pairs it has found and asks the filter only about new ones. Rebuilding the
  // movers makes it ask again, and no pair is without a mover.
  for (auto* entry = movers.Front(); entry; entry = movers.After(*entry)) entry->body.Reshape();
}

LayerMask PhysicsWorld::LayersMetBy(const PhysicsBody& body) const {
  return layersMet_.at(static_cast<size_t>(body.Owner().Object().Layer()));
}

// Only what physics moves can bump into something, and never into its own parts.
bool PhysicsWorld::needBroadphaseCollision(btBroadphaseProxy* first, btBroadphaseProxy* second) const {
  const PhysicsBody& one = PhysicsBody::Of(*static_cast<btCollisionObject*>(first->m_clientObject));
  const PhysicsBody& other = PhysicsBody::Of(*static_cast<btCollisionObject*>(second->m_clientObject));
  const auto bumps = [](const PhysicsBody& mover, const PhysicsBody& into) {
    return mover.IsMovedByPhysics() && !into.Owner().Object().IsBelow(mover.Owner().Object());
  };
  // One side's layers are enough, because the table is symmetric.
  return (bumps(one, other) || bumps(other, one)) && (LayersMetBy(one) & LayerBit(other.Owner().Object().Layer()));
}

void PhysicsWorld::Step() {
  Settled();
  if (!movers.IsEmpty()) {  // the library's step walks all that stands still, too
    MoveBodies();
    NoteCollisions();
  }
  NoteTriggers();
  // Runs even when nothing moves or touches, else contacts that are over would never be reported
  // as ended.
  contacts_.Tell();
}

void PhysicsWorld::MoveBodies() {
  for (auto* entry = movers.Front(); entry; entry = movers.After(*entry)) entry->body.TakeMotion();
  // Settles again because TakeMotion may have asked for a rebuild. With no substeps Bullet
  // advances by the whole frame time in one go: a delta of 0.05 is one step of 0.05.
  Settled().stepSimulation(Time::Delta(), /*maxSubSteps=*/0);
  for (auto* entry = movers.Front(); entry; entry = movers.After(*entry)) entry->body.GiveMotion();
}

void PhysicsWorld::NoteCollisions() {
  for (int index = 0; index < dispatcher_.getNumManifolds(); ++index) {
    const btPersistentManifold& manifold = *dispatcher_.getManifoldByIndexInternal(index);
    ContactBook::Points points;
    for (int place = 0; place < manifold.getNumContacts(); ++place) {
      const btManifoldPoint& point = manifold.getContactPoint(place);
      // A point that is 0.03 apart counts only if the solver has pushed there, as in a bounce that
      // has already parted the bodies.
      if (point.getDistance() > touchingDistance && point.getAppliedImpulse() <= 0) continue;
      // A manifold has at most four points, which fit into the array. The normal on B points
      // towards body 0, which is therefore noted first.
      points.all[points.count++] = {FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB)};
    }
    if (points.count == 0) continue;
    contacts_.Note(PhysicsBody::Of(*manifold.getBody0()).Owner(), PhysicsBody::Of(*manifold.getBody1()).Owner(),
                   points);
  }
}

void PhysicsWorld::NoteTriggers() {
  // GiveMotion has just moved the transforms, and the triggers must be asked about at their new
  // places.
  Settled();
  for (auto* entry = triggers.Front(); entry; entry = triggers.After(*entry)) {
    Collider& trigger = entry->body.Owner();
    for (const PhysicsBody* inside : Overlapping(entry->body.Object(), LayersMetBy(entry->body))) {
      // An object's own colliders don't set off its trigger. The contact carries no points, since
      // the query only tells who is inside.
      if (&inside->Owner().Object() != &trigger.Object()) contacts_.Note(trigger, inside->Owner(), {});
    }
  }
}

}  // namespace Engine
