/*
 * Checks three costs of the physics: a step with moving triggers against bare contact tests by
 * Bullet, the allocations in such a step, and what colliders at rest add to a frame. The scenes
 * are scattered from a fixed seed, so their layout repeats from run to run. Each frame is as long
 * as one physics step.
 */
#include <random>

#include "allocations.h"
#include "comparison.h"
#include "engine/physics/bullet/physics_world.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace {

void StepOnePhysicsFrame() {
  Engine::FrameLoop::Step(Engine::Time::PhysicsStepDelta());
}

Engine::GameObject& ScatterUnder(Engine::GameObject& parent, std::mt19937& random) {
  std::uniform_real_distribution<float> across(-50, 50);
  Engine::GameObject& object = parent.AddChild("Thing");
  // Braces evaluate from left to right, so x takes the first number and z the second.
  object.Transform.SetPosition({across(random), 0, across(random)});
  return object;
}

// 200 walkers with a trigger each, among 1,000 boxes.
struct PhysicsYard {
  PhysicsYard() {
    Engine::GameObject& yard = Engine::Scenes::Active().Add("Yard");
    for (int i = 0; i < 1000; ++i) ScatterUnder(yard, random).Add<Engine::BoxCollider>();
    for (int i = 0; i < 200; ++i) {
      walkers.push_back(&ScatterUnder(yard, random));
      walkers.back()->Add<Engine::CapsuleCollider>();
      auto& senses = walkers.back()->Add<Engine::SphereCollider>();
      senses.SetTrigger(true);
      senses.SetRadius(2);
    }
    // One step before any measuring, so that the world has met its new colliders.
    StepOnePhysicsFrame();
  }
  ~PhysicsYard() { Engine::EndGame(); }

  void Walk(float distance) {
    std::uniform_real_distribution<float> step(-distance, distance);
    for (Engine::GameObject* walker : walkers) {
      walker->Transform.SetPosition(walker->Transform.Position() + Engine::Vector3(step(random), 0, step(random)));
    }
  }

  std::mt19937 random{1};
  std::vector<Engine::GameObject*> walkers;
};

// Does no more than count, so that the baseline is the cost of finding the contacts.
struct CountedTouches : btCollisionWorld::ContactResultCallback {
  btScalar addSingleResult(btManifoldPoint&, const btCollisionObjectWrapper*, int, int, const btCollisionObjectWrapper*,
                           int, int) override {
    return ++count;
  }
  btScalar count = 0;
};

void PhysicsStep(benchmark::State& state) {
  PhysicsYard yard;
  Engine::PhysicsWorld& world = Engine::PhysicsWorld::Get();
  const auto bare = [&] {
    CountedTouches touches;
    for (auto* entry = world.triggers.Front(); entry; entry = world.triggers.After(*entry)) {
      world.Unsettled().contactTest(&entry->body.Object(), touches);
    }
  };
  Compare(state, 2, &StepOnePhysicsFrame, bare, [&](Turn turn) {
    // The walkers move ahead of the measured turn, outside the timed function. The bare tests then
    // run on the positions they find.
    if (turn == Turn::Measured) yard.Walk(0.08f);
  });
}
BENCHMARK(PhysicsStep)->Name("a physics step, 200 bodies with triggers among 1,000 boxes, against bare contact tests");

void PhysicsStepAllocations(benchmark::State& state) {
  PhysicsYard yard;
  // A few steps first, so that what is allocated for the first contacts isn't counted.
  for (int step = 0; step < 3; ++step) StepOnePhysicsFrame();
  const int64_t before = CountAllocations();
  for (auto _ : state) {
    // The shift is far too small to matter beside a trigger's radius of 2, yet it changes the
    // positions. Walking falls within the count, so it mustn't allocate either.
    yard.Walk(1e-5f);
    StepOnePhysicsFrame();
  }
  Report(state, static_cast<double>(CountAllocations() - before) / static_cast<double>(state.iterations()),
         /*limit=*/0);
}
BENCHMARK(PhysicsStepAllocations)->Name("allocations in such a step, when no contact begins or ends");

void StillColliders(benchmark::State& state) {
  std::mt19937 random(1);
  Engine::GameObject& rocks = Engine::Scenes::Active().Add("Rocks");
  for (int i = 0; i < 10'000; ++i) ScatterUnder(rocks, random).Add<Engine::BoxCollider>();
  const auto frames = [] {
    for (int frame = 0; frame < 1000; ++frame) StepOnePhysicsFrame();
  };
  Compare(state, 1.1, frames, frames, [&](Turn turn) {
    rocks.SetActive(turn == Turn::Measured);
    // One step outside the timed frames takes the cost of switching 10,000 colliders on or off.
    StepOnePhysicsFrame();
  });
  Engine::EndGame();
}
BENCHMARK(StillColliders)->Name("empty frames with 10,000 colliders that nobody moves, against without");

}  // namespace
