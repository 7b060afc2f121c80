/*
 * Holds a graph condition that tells whether an object is gone, and the frame check by which a
 * played-out effect destroys its own object.
 */
#include "game/presentation/objects/destroyers.h"

#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/render/particles/particle_system.h"

namespace Game {
namespace {

// Waiting: for graph authors.
class IsObjectDestroy : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsObjectDestroy>& about) {
    about.Base<ConditionTask>().Field<&IsObjectDestroy::objectToCheck_>("objectToCheck");
  }

 private:
  // An empty reference passes too, so a parameter that was never filled counts as destroyed.
  bool OnCheck() override { return !objectToCheck_.Get(); }

  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> objectToCheck_;
};

const Engine::Described<IsObjectDestroy> isObjectDestroyClass("Game.IsObjectDestroy");

}  // namespace

void FireAndForget::OnFrame() {
  const auto* particles = Object().Get<Engine::ParticleSystem>();
  if (particles && !particles->IsAlive()) Engine::Destroy(Object());
}

}  // namespace Game
