#include "game/hud/team/line_notice.h"

#include <algorithm>
#include <vector>

#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/levels/game_manager.h"

namespace Game {

static bool IsSilent(const PlayerComponent* player) {
  constexpr double noticeable = 1.5;  // less than that is a slow line
  return player->SecondsOfSilence() > noticeable;
}

static bool IsOfTheHost(const PlayerComponent* player) {
  const auto* view = player->Object().Get<Engine::NetworkView>();
  const Engine::RoomPlayer* owner = view ? view->Owner() : nullptr;
  return owner && owner->ActorNumber == Engine::RoomClient::Main().Players().front().ActorNumber;
}

// Without the host nothing there moves. Of the others, one who is silent alone has lost his own line.
static bool IsLineBroken(const TargetableManagerComponent& registry) {
  std::vector<const PlayerComponent*> others;
  for (const ITargetable* friendly : registry.GetTargetsOfClassesEvenDead(TargetClass::Player)) {
    const auto* player = friendly->Object().Get<PlayerComponent>();
    if (player && !player->IsMine()) others.push_back(player);
  }
  const auto isHostSilent = [](const PlayerComponent* player) { return IsOfTheHost(player) && IsSilent(player); };
  return std::ranges::any_of(others, isHostSilent) || (!others.empty() && std::ranges::all_of(others, &IsSilent));
}

// At home, silence means nothing: who looks at his map sends none of his figure's states.
void LineNotice::OnLateFrame() {
  const TargetableManagerComponent* registry = FindActionLevel() ? FindTargetables() : nullptr;
  Words->SetActive(registry && IsLineBroken(*registry));
}

}  // namespace Game
