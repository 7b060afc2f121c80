#include "game/tutorial/arrow_guidance.h"

namespace Game {

// Late, since who carries it turns during the frame.
void ArrowGuidance::OnLateFrame() {
  if (!currTarget) return Engine::Destroy(Object());
  Engine::Vector3 goal = currTarget->Transform.Position();
  goal.y = Object().Transform.Position().y;
  Object().Transform.LookAt(goal);
}

}  // namespace Game
