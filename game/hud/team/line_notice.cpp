#include "game/hud/team/line_notice.h"

#include <algorithm>

#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"

namespace Game {

static bool IsSilent(const ITargetable* friendly) {
  constexpr double noticeable = 1.5;  // less than that is a slow line
  const auto* player = friendly->Object().Get<PlayerComponent>();
  return player && player->SecondsOfSilence() > noticeable;
}

void LineNotice::OnLateFrame() {
  const TargetableManagerComponent* registry = FindTargetables();
  Words->SetActive(registry &&
                   std::ranges::any_of(registry->GetTargetsOfClassesEvenDead(TargetClass::Player), &IsSilent));
}

}  // namespace Game
