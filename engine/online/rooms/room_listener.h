#pragma once

#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "engine/online/rooms/room_records.h"

namespace Engine {

// What a RoomClient tells: in a later step of the frame loop, never inside one of its calls.
class IRoomListener : public virtual Referable {
 public:
  virtual void OnConnectedToMaster() {}  // after connecting, and after each OnLeftRoom that was asked for
  virtual void OnJoinedLobby() {}        // once a connection, after the first OnConnectedToMaster
  virtual void OnCreatedRoom() {}        // OnJoinedRoom follows
  virtual void OnCreateRoomFailed(const RoomError&) {}
  virtual void OnJoinedRoom() {}  // the room's objects follow, then their buffered calls
  virtual void OnJoinRoomFailed(const RoomError&) {}
  virtual void OnJoinRandomFailed(const RoomError&) {}
  virtual void OnLeftRoom() {}
  virtual void OnPlayerEnteredRoom(const RoomPlayer&) {}
  virtual void OnPlayerLeftRoom(const RoomPlayer&) {}
  virtual void OnFriendListUpdate(const std::vector<FriendInfo>&) {}
  virtual void OnPlayersFound(const std::string& /*roomName*/, const std::vector<std::string>& /*userIds*/) {}
  // Before it, a join or a creation that was under way has failed, and a room has been left.
  virtual void OnDisconnected(DisconnectCause) {}
};

}  // namespace Engine
