/*
 * Moves pushed characters along a curve that is steep at first and flattens out, one step per call
 * of Perform.
 */
#include "game/weapons/behaviours/knock_backs.h"

#include <algorithm>
#include <cmath>

#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"

namespace Game {

static float Courbe(float distance, float progress) {
  return distance * std::clamp(1 - std::exp(-4 * progress), 0.0f, 1.0f);
}

void KnockBacks::Perform(float totalSteps) {
  // Finished pushes are removed at the start of the next call, so IsEmpty stays false until then.
  std::erase_if(knockBacks_,
                [](const KnockBackObject& push) { return !push.target || push.currentDistance >= push.distanceToGo; });
  for (KnockBackObject& push : knockBacks_) {
    const float distance = push.distanceToGo;
    const float before = push.currentDistance;
    // With distance 2 and 4 steps this grows by 0.5 a call. The first move is 4 * (1 - e^-2),
    // about 3.46, the second about 0.47. Without a positive step count, the whole push falls into
    // one call.
    push.currentDistance += totalSteps > 0 ? distance / totalSteps : distance;
    Engine::NavigationAgent* agent = push.target->NavMeshAgent.Get();
    // Progress is already counted, so a push on a dead target still runs out.
    if (!agent || push.target->IsDead()) continue;
    agent->Move(push.directionToGo * distance * (Courbe(distance, push.currentDistance) - Courbe(distance, before)));
  }
}

}  // namespace Game
