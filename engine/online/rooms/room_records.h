#pragma once

#include <cstdint>
#include <string>

#include "engine/base/enumeration.h"

namespace Engine {

GAME_ENUM(DisconnectCause, DisconnectByClient, ConnectionLost, Timeout, InvalidAuthentication)
GAME_ENUM(RoomErrorCode, RoomExists, RoomDoesNotExist, RoomFull, NoRandomRoom, InvalidRequest, Disconnected)

struct RoomError {
  RoomErrorCode Code{};
  std::string Message{};
};

struct RoomOptions {
  bool IsVisible = true;   // a random join may lead there
  int32_t MaxPlayers = 0;  // 0: as many as the service allows
};

struct RoomPlayer {
  int32_t ActorNumber = 0;  // from 1, in the order of arrival
  std::string UserId{};     // checked by the service
  std::string Nickname{};
};

struct FriendInfo {
  std::string UserId{};
  bool IsOnline = false;
};

// Who made a remote call, as the room saw him when it accepted the call.
struct CallSender {
  int32_t ActorNumber = 0;
  std::string UserId{};
  bool IsMaster = false;
  bool IsOwner = false;  // of the view
};

}  // namespace Engine
