#include "game/characters/character/way_out.h"

#include <algorithm>

#include "engine/navigation/navigation_agent.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/levels/exits/exit_component.h"

namespace Game {

void WayOut::ExitMap() {
  if (!potentialExits_) InitPotentialExit();
  bestExit_ = SearchForBestExit();
  if (!bestExit_) return;
  character_.MoveTowardGameObject(*bestExit_, CharacterComponent::ownSpeed, CharacterComponent::rightThere);
}

void WayOut::InitPotentialExit() {
  potentialExits_.emplace();
  for (const ExitComponent* border : Engine::Scenes::FindAll<ExitComponent>()) {
    for (const auto& exit : border->PossibleExits()) {
      if (exit && character_.NavMeshAgent->FindPath(exit->Transform.Position()).IsComplete) {
        potentialExits_->push_back(exit);
      }
    }
  }
}

Engine::GameObject* WayOut::SearchForBestExit() const {
  if (potentialExits_->empty()) return nullptr;
  const auto wayTo = [&](const Engine::Ref<Engine::GameObject>& exit) {
    return exit ? glm::distance(exit->Transform.Position(), character_.Position()) : Engine::Physics::endless;
  };
  return std::ranges::min_element(*potentialExits_, {}, wayTo)->Get();
}

}  // namespace Game
