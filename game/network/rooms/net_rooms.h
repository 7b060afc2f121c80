#pragma once

#include "engine/online/line/authentication.h"
#include "engine/online/rooms/room_listener.h"
#include "game/network/client/net_area.h"

namespace Game {

class LobbyManager;
class NetAccounts;
class NetConfiguration;

// The backend client's side of the rooms: how the player proves who he is, and where he plays next.
// RoomNetworkAsync enters and leaves them.
class NetRooms : public NetArea, public Engine::IRoomListener {
 public:
  NetRooms(NetConnection& connection, NetConfiguration& configuration, NetAccounts& accounts)
      : NetArea(connection), configuration_(configuration), accounts_(accounts) {}

  int MaxPlayersPerEncounter = 8;
  int MaxPlayersPerMap = 32;

  Engine::Ref<LobbyManager> Lobby;

  Engine::Event<const std::string&> PlayerEnteredRoom;  // with his nickname, which is his identifier
  Engine::Event<const std::string&> PlayerLeftRoom;
  void UpdateFriends();  // asks who of the known players is online
  using PlayerIDs = std::optional<std::vector<std::string>>;
  Engine::Task<PlayerIDs> FindPlayersIn(std::string room);  // none when the room service doesn't answer

  // For rooms and chat; none before the first login
  const std::optional<Engine::AuthenticationValues>& RoomAuthValues() const { return roomAuthValues_; }
  std::string RoomAuthToken() const { return roomAuthValues_ ? roomAuthValues_->Token : ""; }
  void ConnectRoomService();
  Engine::Task<> AwaitRoomToken();  // as long as one may come

  // Of the next level that is played with others
  std::string TargetSceneName;
  const std::string& TargetGameRoomName() const { return targetGameRoomName_; }
  void SetTargetGameRoomName(std::string name) { targetGameRoomName_ = std::move(name); }

  static std::string GetHomeName(const std::string& playerID) { return "HomeBase_" + playerID; }
  std::string GetMaproomName() const { return connection_.BackendID() + "-Maproom"; }
  static std::string GetEncounterName(const std::string& backendID) { return "Encounter_" + backendID; }
  static std::string GetEncounterName(const std::string& backendID, double timestamp);

  void JoinRoomService();  // listens to it, and teaches it the game's own types
  void GetRoomAuthToken();

 private:
  void OnConnectedToMaster() override { UpdateFriends(); }
  void OnJoinedLobby() override;
  void OnJoinedRoom() override;
  void OnLeftRoom() override;
  void OnPlayerEnteredRoom(const Engine::RoomPlayer& player) override;
  void OnPlayerLeftRoom(const Engine::RoomPlayer& player) override;
  void OnFriendListUpdate(const std::vector<Engine::FriendInfo>& friendList) override;
  void OnDisconnected(Engine::DisconnectCause cause) override;

  NetConfiguration& configuration_;
  NetAccounts& accounts_;
  std::optional<Engine::AuthenticationValues> roomAuthValues_;
  std::string targetGameRoomName_;
  std::string currentRoom_;  // the chat channel that was joined for it
  bool checkingFriendList_ = false;
};

}  // namespace Game
