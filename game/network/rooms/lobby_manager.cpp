/*
 * Makes the lobby known to the net manager at its start, if there is one.
 */
#include "game/network/rooms/lobby_manager.h"

#include "game/network/net_manager.h"
#include "game/network/rooms/net_rooms.h"

namespace Game {

void LobbyManager::OnStarted() {
  if (NetManager* net = FindNet()) net->Rooms.Lobby = this;
}

}  // namespace Game
