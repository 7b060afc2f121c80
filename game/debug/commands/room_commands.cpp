// The commands for the room service.
#include "engine/online/rooms/room_client.h"
#include "engine/reflect/commands.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"

namespace Game {
namespace {

void Debug_NetworkTest() {
  // Sets no room or scene name first, unlike "LoadScene" with its networked option, so it works
  // with whatever target is already set.
  if (NetManager* net = FindNet()) net->Encounters.JoinOrCreateGameRoom();
}

void Debug_NetStats() {
  // Without a room network there is nothing to report, and nothing is logged.
  if (const RoomNetworkAsync* rooms = FindRoomNetwork()) rooms->LogNetworkStatus();
}

// "ListLevel" and "ListCharacters" tell what is in a room.
void ListNothing() {}

// The cause is a template argument because these commands take no input: each cause makes its own
// function without parameters. That lets a lost connection or a timeout be tried out without
// having a real one.
template <Engine::DisconnectCause Cause>
void DisconnectRoomService() {
  Engine::RoomClient::Main().Disconnect(Cause);
}

std::span<const Engine::Command> RoomCommands() {
  using Engine::CommandFor;
  using Cause = Engine::DisconnectCause;
  // The two list names share one empty function, so they are accepted but print nothing. A further
  // disconnect cause needs only another row here.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_NetworkTest>("NetworkTest", "Network Test"),
      CommandFor<&Debug_NetStats>("net.stats"),
      CommandFor<&ListNothing>("net.room.list"),
      CommandFor<&ListNothing>("net.views.list"),
      CommandFor<&DisconnectRoomService<Cause::DisconnectByClient>>("net.connection.disconnect"),
      CommandFor<&DisconnectRoomService<Cause::ConnectionLost>>("net.connection.loss"),
      CommandFor<&DisconnectRoomService<Cause::Timeout>>("net.connection.timeout"),
  };
  return commands;
}
const Engine::CommandList roomCommandList(&RoomCommands);

}  // namespace
}  // namespace Game
