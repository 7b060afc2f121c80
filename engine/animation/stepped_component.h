#pragma once

#include "engine/scene/component.h"
#include "engine/scene/frame_system.h"

namespace Engine {

// A component that has its turn in that phase of each frame in which it is active.
template <FramePhase Phase>
class SteppedComponent : public Component {
 public:
  virtual void Step(float seconds) = 0;
  static void StepAll();

 private:
  void OnEnabled() final;
  void OnDisabled() final;
  virtual void OnStopped() {}  // in place of OnDisabled

  size_t place_ = 0;  // among those that have their turn
};

extern template class SteppedComponent<FramePhase::Animators>;
extern template class SteppedComponent<FramePhase::Effects>;
extern template class SteppedComponent<FramePhase::Layout>;  // before it: the cameras have moved

}  // namespace Engine
