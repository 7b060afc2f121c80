/*
 * Tests collision detection as code in the scene meets it: rays, overlaps, triggers and rigid
 * bodies. PutCollider places a collider on a fresh object in the active scene, StepBodies runs
 * frames of one physics step each, and a Feeler writes down the contacts its object is told of,
 * which the tests compare with literal logs or with distances they compute themselves. Ray and
 * overlap queries need no step first: they must see a collider as soon as it is placed or moved.
 */
#include "engine/physics/physics.h"

#include <random>
#include <set>

#include <gtest/gtest.h>

#include "engine/physics/rigid_body.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Engine {
namespace {

template <class T>
T& PutCollider(Vector3 position, std::string name = "Thing") {
  GameObject& object = Scenes::Active().Add(std::move(name));
  object.Transform.SetPosition(position);
  return object.Add<T>();
}

void StepBodies(int steps = 1) {
  // Each frame lasts exactly one physics step, so the expected logs can count on one entry per
  // step for a contact that lasts.
  for (int step = 0; step < steps; ++step) FrameLoop::Step(Time::PhysicsStepDelta());
}

struct Feeler : Component {
  // A multiset keeps a contact that began twice as two entries, and erase removes both and returns
  // 2, so a doubled beginning shows up at the end as clearly as a missing one.
  std::multiset<const GameObject*> touching;
  std::vector<std::string> told;
  std::vector<ContactPoint> firstPoints;
  std::function<void(const Contact&)> atBegin;

  void OnContactBegan(const Contact& contact) override {
    touching.insert(&contact.Other);
    told.push_back("began " + contact.Other.Name);
    if (firstPoints.empty()) firstPoints.assign(contact.Points.begin(), contact.Points.end());
    // This comes last because a handler may destroy the other object, whose name and address are
    // already noted by then.
    if (atBegin) atBegin(contact);
  }
  void OnContactStayed(const Contact& contact) override { told.push_back("stayed " + contact.Other.Name); }
  void OnContactEnded(const Contact& contact) override {
    EXPECT_EQ(touching.erase(&contact.Other), 1u);
    told.push_back("ended " + contact.Other.Name);
  }
};
using Told = std::vector<std::string>;

TEST(Rays, FindEveryTileOfAFlatFloorFromAfar) {
  const Vector3 eye{0, 34, -30};
  for (int tile = 0; tile < 64; ++tile) {
    const Vector3 middle{2 * (tile % 8) - 7, 0, 2 * (tile / 8) - 7}, aim = middle + Vector3(0.8f, 0, -0.3f);
    PutCollider<BoxCollider>(middle).SetSize({2, 0, 2});
    const std::optional<RayHit> hit = Physics::Raycast({eye, aim - eye});
    ASSERT_TRUE(hit) << tile;
    EXPECT_LT(glm::distance(hit->Point, aim), 1e-3f);
    EXPECT_EQ(hit->Normal, up);
  }
}

TEST(Triggers, ThatMoveGrowAndSwitchAgreeWithBruteForce) {
  std::mt19937 random(7);
  const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(random); };
  const auto somewhere = [&] { return Vector3(between(-6, 6), between(-1, 1), between(-6, 6)); };
  std::vector<SphereCollider*> triggers;
  std::vector<BoxCollider*> boxes;
  for (int i = 0; i < 15; ++i) {
    triggers.push_back(&PutCollider<SphereCollider>(somewhere()));
    triggers.back()->SetTrigger(true);
    triggers.back()->Object().Add<Feeler>();
    boxes.push_back(&PutCollider<BoxCollider>(somewhere()));
    boxes.back()->SetSize({between(0.2f, 4), between(0.2f, 4), between(0.2f, 4)});
  }
  size_t contacts = 0;
  for (int step = 0; step < 150; ++step) {
    SphereCollider& changed = *triggers[random() % triggers.size()];
    changed.SetRadius(step % 7 == 0 ? 0 : between(0.1f, 4));
    triggers[random() % triggers.size()]->Object().Transform.SetPosition(somewhere());
    boxes[random() % boxes.size()]->Object().Transform.SetPosition(somewhere());
    if (step % 5 == 0) {
      changed.SetEnabled(!changed.IsEnabled());
      changed.Object().Get<Feeler>()->touching.clear();  // switching off is not told
    }
    StepBodies();
    for (const SphereCollider* trigger : triggers) {
      const Vector3 center = trigger->Object().Transform.Position();
      for (const BoxCollider* box : boxes) {
        // Clamping the center into the box gives the box's nearest point, and the boxes are never
        // turned, so their bounds are their exact shape.
        const float distance = glm::distance(center, glm::clamp(center, box->Bounds().min, box->Bounds().max));
        // Within 1 cm of touching either answer is accepted, because of rounding. Distance 0 isn't
        // skipped: the center is inside the box then, and an enabled trigger must sense it even
        // with radius 0.
        if (distance > 0 && std::abs(distance - trigger->Radius()) < 0.01f) continue;
        const size_t expected = trigger->IsEnabled() && distance <= trigger->Radius();
        ASSERT_EQ(trigger->Object().Get<Feeler>()->touching.count(&box->Object()), expected) << "step " << step;
        contacts += expected;
      }
    }
  }
  // Guards against a random scene in which little ever touches, where the comparison would prove
  // nothing.
  EXPECT_GT(contacts, 500u);
}

TEST(Triggers, TellBothSidesOnlyWhereLayersMeetAndNothingWhenSwitchedOff) {
  auto& zone = PutCollider<BoxCollider>({0, 0, 0}, "Zone");
  zone.SetTrigger(true);
  auto& walker = PutCollider<CapsuleCollider>({0, 0, 0}, "Walker");
  Feeler& ofZone = zone.Object().Add<Feeler>();
  Feeler& ofWalker = walker.Object().Add<Feeler>();
  StepBodies(2);
  EXPECT_EQ(ofWalker.told, (Told{"began Zone", "stayed Zone"}));

  walker.SetEnabled(false);
  // Switching off tells no end, so the sets are emptied by hand; otherwise the beginning after
  // switching on again would count twice.
  ofZone.touching.clear();
  ofWalker.touching.clear();
  walker.SetEnabled(true);
  StepBodies();
  Physics::SetLayersMeet(5, 0, false);
  walker.Object().SetLayer(5);
  StepBodies(2);
  EXPECT_EQ(ofZone.told, (Told{"began Walker", "stayed Walker", "began Walker", "ended Walker"}));
}

TEST(Triggers, BearAHandlerThatDestroysTheOtherSide) {
  auto& mine = PutCollider<SphereCollider>({0, 0, 0}, "Mine");
  auto& other = PutCollider<SphereCollider>({0, 0, 0}, "Other mine");
  for (SphereCollider* trigger : {&mine, &other}) trigger->SetTrigger(true);
  PutCollider<BoxCollider>({0, 0, 0}, "First");
  PutCollider<BoxCollider>({0, 0, 0}, "Second");
  Feeler& feeler = mine.Object().Add<Feeler>();
  feeler.atBegin = [](const Contact& contact) { DestroyNow(contact.Other); };
  Feeler& late = other.Object().Add<Feeler>();
  StepBodies(3);
  // Both triggers overlap, yet neither tells of the other. The first handler destroys both boxes
  // before late hears of them, so nothing is left to tell it.
  EXPECT_EQ(feeler.told, (Told{"began First", "began Second"}));
  EXPECT_EQ(late.told, Told{});
}

// On a grid, so that middles and faces often fall together.
TEST(Triggers, OfEachShapeSenseAFigureWhereverItStandsInside) {
  auto& figure = PutCollider<CapsuleCollider>({0, 0, 0});
  auto& box = PutCollider<BoxCollider>({0, 0, 0});
  box.SetSize({4, 2, 4});
  auto& sphere = PutCollider<SphereCollider>({0, 0, 0});
  sphere.SetRadius(2);
  for (Collider* trigger : std::array<Collider*, 2>{&box, &sphere}) trigger->SetTrigger(true);
  const Feeler& feeler = figure.Object().Add<Feeler>();
  for (int place = 0; place < 25 * 25 * 3; ++place) {
    // Positions go from -3 to 3 in steps of 0.25 on both axes, and storey shifts the figure by
    // -0.5, 0 or 0.5 in height, too little to change the result, so flat distances suffice below.
    const Vector2 flat = Vector2(place % 25 - 12, place / 25 % 25 - 12) * 0.25f;
    const int storey = place / (25 * 25) - 1;
    figure.Object().Transform.SetPosition({flat.x, storey * 0.5, flat.y});
    StepBodies();
    const auto expectSensed = [&](const Collider& trigger, float gap) {
      if (std::abs(gap) < 0.01f) return;
      EXPECT_EQ(feeler.touching.contains(&trigger.Object()), gap < 0) << place;
    };
    // A negative gap means overlap. The figure's radius is 0.5: beside the box, whose half width
    // is 2, it is sensed up to 2.5 from the middle, but past a corner only within 0.5 of that
    // corner.
    expectSensed(box, glm::distance(flat, glm::clamp(flat, -2.0f, 2.0f)) - 0.5f);
    expectSensed(sphere, glm::length(flat) - 2.5f);
  }
}

TEST(Colliders, HaveBoundsThatMeetABoxAlsoWhereTheyOnlyTouch) {
  const auto& limit = PutCollider<BoxCollider>({0, 0, 0});
  EXPECT_TRUE(limit.BoundsMeet({{0.5f, 0, 0}, {2, 1, 1}}));
  EXPECT_FALSE(limit.BoundsMeet({{0, 0, -2}, {1, 1, -0.51f}}));
}

TEST(Rays, LeaveTheColliderInWhichTheyBegin) {
  PutCollider<CapsuleCollider>({0, 0, 0});
  PutCollider<SphereCollider>({0, 0, 0});
  PutCollider<BoxCollider>({0, 0, 0});
  for (const Vector3 origin : {Vector3(0), Vector3(0, 0.1f, -0.01f), Vector3(0.1f, 0, -0.3f), Vector3(0, 0, 0.3f)}) {
    EXPECT_EQ(Physics::RaycastAll({origin, forward}).size(), 0u) << origin.z;
  }
}

TEST(Rays, FromAfarHitAFigureUpToItsEdge) {
  const Vector3 middle{41, 1, -37};
  PutCollider<CapsuleCollider>(middle);
  for (float degrees = 0; degrees < 360; degrees += 7) {
    const Quaternion turn = FromAngles({0, degrees, 0});
    for (const float aside : {0.0f, 0.3f, 0.48f, 0.52f}) {
      const std::optional<RayHit> hit = Physics::Raycast({middle + turn * Vector3(aside, 0, -24), turn * forward});
      ASSERT_EQ(hit.has_value(), aside < 0.5f) << degrees << ", " << aside;
      // The ray meets the round side where half the chord is sqrt(0.25 - aside * aside): at 0.3
      // that is 0.4, so the hit is at 23.6.
      if (hit) EXPECT_NEAR(hit->Distance, 24 - std::sqrt(0.25f - aside * aside), 0.01);
    }
  }
}

TEST(Rays, AnswerNearestFirstAlsoForWhatWasMovedInThisFrame) {
  auto& far = PutCollider<BoxCollider>({0, 0, 500}, "Far");
  auto& near = PutCollider<SphereCollider>({9, 0, 5}, "Near");
  PutCollider<BoxCollider>({0, 0, 2}).SetTrigger(true);
  PutCollider<BoxCollider>({0, 0, 3}).Object().SetLayer(Physics::layerIgnoredByRays);
  const Ray ahead{{0, 0, 0}, {0, 0, 3}};
  EXPECT_EQ(Physics::Raycast(ahead)->Collider, &far);

  near.Object().Transform.SetPosition({0, 0, 5});
  near.Object().Transform.SetLocalScale({2, 1, 1});
  const std::vector<RayHit> hits = Physics::RaycastAll(ahead);
  ASSERT_EQ(hits.size(), 2u);
  // The sphere takes the largest scale factor, so its radius is 0.5 * 2 = 1 and the hit is at 5 -
  // 1. Distances are in world units although the ray's direction was given with length 3.
  EXPECT_NEAR(hits[0].Distance, 4, 0.005);
  EXPECT_NEAR(hits[1].Point.z, 499.5, 0.005);
  EXPECT_NEAR(hits[1].Normal.z, -1, 0.01);
  EXPECT_FALSE(Physics::Raycast(ahead, 3.9f));
  EXPECT_TRUE(Physics::Linecast({0, 0, 0}, {0, 0, 3}, allLayers));
  // The query reaches from z = 2.2 to 4.2 and so overlaps the trigger, the box on the ignored
  // layer and the sphere; being a trigger and being outside layer 0 rule out the first two.
  EXPECT_EQ(Physics::OverlapSphere({0, 0, 3.2f}, 1, LayerBit(0)), std::vector<Collider*>{&near});
  for (const Vector3 nowhere : {Vector3(0), Vector3(NAN, 0, 1)}) EXPECT_FALSE(Physics::Raycast({{0, 0, 0}, nowhere}));
}

TEST(Rays, HitAMeshOnceFromItsFrontAndTellWhere) {
  auto& ground = PutCollider<MeshCollider>({10, 1, 0});
  ground.Object().Transform.SetLocalScale({4, 1, 4});
  ground.SetMesh(std::make_shared<TriangleMesh>(TriangleMesh{
      {{0, 0, 0}, {0, 0, 1}, {1, 0, 1}, {1, 0, 0}}, {0, 1, 2, 0, 2, 3}, {{0, 0}, {0, 1}, {1, 1}, {1, 0}}}));
  const std::optional<RayHit> hit = Physics::Raycast({{13, 9, 1}, -up});
  ASSERT_TRUE(hit);
  // With position and scale undone the ray comes down at x = 0.75, z = 0.25, on the second
  // triangle, where x exceeds z; the texture coordinates equal x and z there.
  EXPECT_EQ(hit->TriangleIndex, 1);
  EXPECT_NEAR(glm::distance(hit->TextureCoordinate, Vector2(0.75f, 0.25f)), 0, 1e-4);
  EXPECT_EQ(Physics::RaycastAll({{12, 9, 2}, -up}).size(), 1u) << "on the shared edge";
  EXPECT_FALSE(Physics::Raycast({{13, -9, 1}, up}));
  EXPECT_EQ(ground.Bounds(), (Box{{10, 1, 0}, {14, 1, 4}}));
}

TEST(RigidBodies, FallAndRestUntilAnExplosionLiftsThem) {
  PutCollider<BoxCollider>({0, -0.5f, 0}).SetSize({20, 1, 20});
  GameObject& crate = PutCollider<BoxCollider>({0, 3, 0}).Object();
  RigidBody& body = crate.Add<RigidBody>();
  body.SetKinematic(true);
  StepBodies(10);
  EXPECT_EQ(crate.Transform.Position().y, 3);
  body.SetKinematic(false);
  StepBodies(100);
  EXPECT_NEAR(crate.Transform.Position().y, 0.5, 0.02);

  body.AddExplosionForce(1000, {0, -1, 0}, 3);
  StepBodies(10);
  EXPECT_GT(crate.Transform.Position().y, 2);
}

TEST(RigidBodies, DoNotJumpThroughAThinWallAndTellThePoint) {
  PutCollider<BoxCollider>({0, 0, 5}, "Wall").SetSize({4, 4, 0.05f});
  auto& flare = PutCollider<SphereCollider>({0, 0, 0});
  flare.SetRadius(0.1f);
  RigidBody& body = flare.Object().Add<RigidBody>();
  body.UsesGravity = false;
  // The ball and the wall together are 0.25 m deep, which 37 m/s crosses in about 7 ms, so a
  // longer step that only tested its end could miss the wall.
  body.Velocity = {0, 0, 37};
  Feeler& feeler = flare.Object().Add<Feeler>();
  feeler.atBegin = [&](const Contact&) { body.FreezeAll(); };
  StepBodies(20);
  ASSERT_FALSE(feeler.firstPoints.empty());
  EXPECT_NEAR(feeler.firstPoints[0].Position.z, 4.975, 0.06);
  EXPECT_NEAR(feeler.firstPoints[0].Normal.z, -1, 0.01);
  EXPECT_NEAR(flare.Object().Transform.Position().z, 4.9, 0.1);
}

}  // namespace
}  // namespace Engine
