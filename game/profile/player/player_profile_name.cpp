/*
 * Changes the player's name in the profile and, unless it is empty, passes it on as the nickname;
 * the validation accepts any name.
 */
#include "game/network/net_manager.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"

namespace Game {

ResponseStatus PlayerProfileComponent::ValidateChangePlayerName(const std::string&) const {
  return ResponseStatus::Success;
}

void PlayerProfileComponent::ApplyChangePlayerName(const std::string& name) {
  NetManager* net = NetManager::Instance();
  // Without a network manager only the profile gets the name.
  if (net && !name.empty()) net->SetNickname(name);
  Player.PlayerName = name;
  MarkProfileAsChanged();
}

Engine::Task<ServerResponse> PlayerProfileComponent::ChangePlayerNameRequest(Token, std::string name) {
  // The coroutine owns its copy of the name, so the lambda's reference holds through the pause.
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateChangePlayerName(name), [&] { ApplyChangePlayerName(name); });
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerProfileComponent::ChangePlayerNameTask(Token token, std::string name) {
  return ValidatingTask(token, ValidateChangePlayerName(name), [&] { return ChangePlayerNameRequest(token, name); });
}

}  // namespace Game
