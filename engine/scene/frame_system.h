#pragma once

namespace Engine {

// Where in a frame the engine's own systems have their turn; docs/architecture.md shows them among the hooks.
enum class FramePhase {
  Input,
  Physics,  // in each physics step, after OnPhysicsStep
  Navigation,
  Tweens,
  Animators,
  Effects,  // what follows the objects once they stand: constraints, cameras, particles, the sound's listener
  Layout,
};

// Gives a function its turn in every frame. An error in it is logged, and the frame goes on.
//
//   static const Engine::FrameSystem tweenSystem(Engine::FramePhase::Tweens, &StepTweens);
class FrameSystem {
 public:
  // Within a phase, lower orders come first; among equal ones the order is open.
  FrameSystem(FramePhase phase, void (*step)(), int order = 0);

 private:
  friend class FrameLoop;
  static void Run(FramePhase phase);
};

}  // namespace Engine
