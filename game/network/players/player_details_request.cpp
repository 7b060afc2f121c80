/*
 * Turns the directory's events, which tell of all players, into one answer about PlayerID. Both
 * outcomes end in Finish, which unsubscribes and calls OnSuccess.
 */
#include "game/network/players/player_details_request.h"

#include "game/network/players/player_manager.h"

namespace Game {

void PlayerDetailsRequest::ExecuteRequest() {
  PlayerManager& directory = PlayerDirectory();
  // The subscriptions keep the request alive.
  directory.OnPlayerFetched.Subscribe(*this, [this, kept = shared_from_this()](const auto& player) {
    if (player->BackendID != PlayerID) return;
    PlayerData = player;
    Finish();
  });
  directory.OnPlayerFetchFailed.Subscribe(*this, [this, kept = shared_from_this()](const std::string& playerId) {
    if (playerId == PlayerID) Finish();
  });
  // Comes after the subscriptions, because the directory may raise its event inside this call when
  // it has a fresh record.
  directory.FetchPublicUserdata(PlayerID);
}

void PlayerDetailsRequest::Finish() {
  PlayerManager& directory = PlayerDirectory();
  directory.OnPlayerFetched.Unsubscribe(*this);
  directory.OnPlayerFetchFailed.Unsubscribe(*this);
  if (OnSuccess) OnSuccess(*this);
}

}  // namespace Game
