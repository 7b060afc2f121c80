/*
 * Picks the nearest usable exit and sends the character there. The exits that can be walked to are
 * gathered once, on the first call of ExitMap, and each call then chooses among them anew.
 */
#include "game/characters/character/way_out.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/levels/exits/exit_component.h"

namespace Game {

void WayOut::ExitMap() {
  // An empty optional means that no search was made yet. A search that found nothing leaves an
  // empty list and isn't repeated.
  if (!potentialExits_) InitPotentialExit();
  bestExit_ = SearchForBestExit();
  if (bestExit_) character_.MoveTowardGameObject(*bestExit_);
}

bool WayOut::IsTaken() const {
  const auto& goal = character_.TargetToReach;
  return bestExit_ && goal && goal->Position() == bestExit_->Transform.Position();
}

void WayOut::InitPotentialExit() {
  potentialExits_.emplace();
  for (const ExitComponent* border : Engine::Scenes::FindAll<ExitComponent>()) {
    for (const auto& exit : border->PossibleExits()) {
      // A partial path would end short of the exit, so only complete ones count.
      if (exit && character_.NavMeshAgent->FindPath(exit->Transform.Position()).IsComplete) {
        potentialExits_->push_back(exit);
      }
    }
  }
}

Engine::GameObject* WayOut::SearchForBestExit() const {
  const auto* autoplay = character_.autoplayCmp.Get();
  Engine::GameObject* best = nullptr;
  float least = Engine::Physics::endless;
  for (const auto& exit : *potentialExits_) {
    // Exits can be destroyed after they were gathered, hence the null check.
    if (!exit || (autoplay && autoplay->LeavesAlone(*exit))) continue;
    // This is the straight line, not the length of the path: an exit 10 away wins over one at 12,
    // even if the walk to it is longer.
    const float distance = glm::distance(exit->Transform.Position(), character_.Position());
    if (distance >= least) continue;
    best = exit.Get();
    least = distance;
  }
  return best;
}

}  // namespace Game
