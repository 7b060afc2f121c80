#include "game/network/rooms/lobby_manager.h"

#include "game/network/net_manager.h"

namespace Game {

void LobbyManager::OnStarted() {
  if (NetManager* client = NetManager::Instance()) client->Lobby = this;
}

}  // namespace Game
