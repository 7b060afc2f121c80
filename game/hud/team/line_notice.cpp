#include "game/hud/team/line_notice.h"

#include <algorithm>

#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/levels/game_manager.h"

namespace Game {

static bool IsSilent(const ITargetable* friendly) {
  constexpr double noticeable = 1.5;  // less than that is a slow line
  const auto* player = friendly->Object().Get<PlayerComponent>();
  return player && player->SecondsOfSilence() > noticeable;
}

// At home, silence means nothing: who looks at his map sends none of his figure's states.
void LineNotice::OnLateFrame() {
  const TargetableManagerComponent* registry = FindActionLevel() ? FindTargetables() : nullptr;
  Words->SetActive(registry &&
                   std::ranges::any_of(registry->GetTargetsOfClassesEvenDead(TargetClass::Player), &IsSilent));
}

}  // namespace Game
