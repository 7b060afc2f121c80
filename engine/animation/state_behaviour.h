#pragma once

#include <cstddef>
#include <string_view>

namespace Engine {

class Animator;

struct AnimatorStateInfo {
  std::string_view Name{};
  double NormalizedTime = 0;  // counts the plays: 0.5 is the middle, and it goes on beyond 1
  float Length = 0;           // seconds of one play, at the speed that it has now
  float SpeedMultiplier = 1;  // the parameter's share in that speed
  size_t Layer = 0;
};

// Code that goes with a state of a controller. Each animator has its own, which it calls in its turn of the frame.
class StateBehaviour {
 public:
  virtual ~StateBehaviour() = default;

  virtual void OnStateEnter(Animator&, const AnimatorStateInfo&) {}
  virtual void OnStateFrame(Animator&, const AnimatorStateInfo&) {}  // in each frame between enter and exit
  virtual void OnStateExit(Animator&, const AnimatorStateInfo&) {}   // when the state has faded out
};

}  // namespace Engine
