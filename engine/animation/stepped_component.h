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

  bool isListed_ = false;
};

extern template class SteppedComponent<FramePhase::Animators>;
extern template class SteppedComponent<FramePhase::Effects>;
extern template class SteppedComponent<FramePhase::Layout>;  // before it: the cameras have moved

}  // namespace Engine
