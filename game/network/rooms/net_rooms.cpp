/*
 * Links the backend client to the room service. It registers as a listener, teaches the service
 * how to send the game's own types, and fetches the token with which rooms and chat log in. That
 * token arrives some time after the request, so a connection has to wait for it in AwaitRoomToken.
 * Entering a room fetches the public data of the players in it and opens the chat channel of the
 * encounter; leaving closes that channel again.
 */
#include "game/network/rooms/net_rooms.h"

#include "engine/base/log.h"
#include "engine/online/rooms/network_value.h"
#include "engine/online/rooms/room_client.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/serialization/serialization_helper.h"
#include "game/effects/effect_context_network.h"
#include "game/items/kinds/gear_instance.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/social/chat_manager.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// Shares one registry with EffectContextNetwork::customTypeCode, so the two codes must differ.
static constexpr uint8_t gearTypeCode = 66;

// The timestamp tells apart several encounters of one player, for whom the overload without it
// gives the same name each time.
std::string NetRooms::GetEncounterName(const std::string& backendID, double timestamp) {
  return Engine::Format("Encounter_{0}_{1}", backendID, TimestampText(timestamp));
}

void NetRooms::JoinRoomService() {
  using GameplayEffects::EffectContext;
  using GameplayEffects::EffectContextNetwork;
  Engine::RoomClient::Main().AddListener(*this);
  Engine::CustomTypes::Register<GearInstance>(gearTypeCode, &SerializationHelper::Serialize<GearInstance>,
                                              &SerializationHelper::Deserialize<GearInstance>);
  Engine::CustomTypes::Register<EffectContext>(
      EffectContextNetwork::customTypeCode,
      [](const std::shared_ptr<EffectContext>& context) { return EffectContextNetwork::SerializeToBytes(*context); },
      &EffectContextNetwork::DeserializeFromBytes);
}

void NetRooms::GetRoomAuthToken() {
  // Returns before the answer is there. A failure is only logged and leaves roomAuthValues_ as it
  // was, so a first login without a token keeps AwaitRoomToken waiting until its own limits end
  // it.
  connection_.Send(
      Backend::GetRoomToken{configuration_.RealtimeID()},
      [this](const std::string& token) {
        roomAuthValues_ = Engine::AuthenticationValues{connection_.BackendID(), token};
        Engine::RoomClient::Main().Authentication = *roomAuthValues_;
      },
      connection_.Logging(Engine::Format("NetManager: No token of {0} for the rooms {1} and the chat {2}: ",
                                         connection_.Title(), configuration_.RealtimeID(), configuration_.ChatID())));
}

// Who plays at once is at home before he has logged in over a long line. The rooms would turn him away.
Engine::Task<> NetRooms::AwaitRoomToken() {
  const double due = Engine::Time::UnscaledNow() + Engine::RoomClient::timeoutSeconds;
  // In either of these states no token is expected any more, so the wait ends early instead of
  // running to the timeout.
  const auto isLoginUnderWay = [this] {
    return connection_.State() != ClientStates::WaitingData && connection_.State() != ClientStates::Error;
  };
  while (!roomAuthValues_ && isLoginUnderWay() && Engine::Time::UnscaledNow() < due) co_await Engine::NextFrame{};
}

void NetRooms::ConnectRoomService() {
  RoomNetworkAsync* rooms = FindRoomNetwork();
  // Nobody awaits the outcome here. ConnectToRoomService itself waits for the token, so this may
  // be called before the login is through.
  if (rooms && !Engine::RoomClient::Main().IsConnected()) MoreAsync::FireAndForgetTask(rooms->ConnectToRoomService());
}

void NetRooms::OnJoinedLobby() {
  SLog::Log(LogCat::RoomService, "OnJoinedLobby()");
}

void NetRooms::OnJoinedRoom() {
  Engine::RoomClient& rooms = Engine::RoomClient::Main();
  // The nickname carries the backend ID, which is why the loop below can fetch user data by the
  // nicknames of the others.
  rooms.SetNickname(connection_.BackendID());
  // Goes over a copy, so that a change to the list of players during a fetch can't upset the loop.
  for (const Engine::RoomPlayer& player : std::vector(rooms.Players())) {
    PlayerDirectory().FetchPublicUserdata(player.Nickname);
  }

  ChatManager* chat = FindChat();
  if (!chat || !chat->IsConnected()) return;
  // Kept so that OnLeftRoom leaves the very channel that was joined, whatever GetEncounterChannel
  // gives by then.
  currentRoom_ = ChatManager::GetEncounterChannel();
  if (!currentRoom_.empty()) chat->JoinChatChannel(currentRoom_);
}

void NetRooms::OnLeftRoom() {
  SLog::Log(LogCat::RoomService, "Left game room.");
  ChatManager* chat = FindChat();
  if (!chat) return;
  chat->LeaveChatChannel(std::exchange(currentRoom_, ""));
  chat->LeaveEncounterChannel();  // the same, for a chat that connected while the player was in the room
}

void NetRooms::OnPlayerEnteredRoom(const Engine::RoomPlayer& player) {
  SLog::Log(LogCat::RoomService, "{0}({1}) has entered the room.", player.Nickname, player.UserId);
  PlayerEnteredRoom.Raise(player.Nickname);
}

void NetRooms::OnPlayerLeftRoom(const Engine::RoomPlayer& player) {
  SLog::Log(LogCat::RoomService, "{0}({1}) has left the room.", player.Nickname, player.UserId);
  PlayerLeftRoom.Raise(player.Nickname);
}

void NetRooms::UpdateFriends() {
  Engine::RoomClient& rooms = Engine::RoomClient::Main();
  if (!rooms.IsConnectedAndReady() || checkingFriendList_) return;
  std::vector<std::string> ids;
  for (const std::shared_ptr<PublicPlayerData>& player : Profile().People.Players) ids.push_back(player->BackendID);
  // The flag is set only when a query was really sent. With no known players, or when the client
  // declines, it stays false and the next call may try again.
  checkingFriendList_ = !ids.empty() && rooms.FindFriends(ids);
}

void NetRooms::OnFriendListUpdate(const std::vector<Engine::FriendInfo>& friendList) {
  checkingFriendList_ = false;
  accounts_.SetFriendList(friendList);
}

void NetRooms::OnDisconnected(Engine::DisconnectCause cause) {
  // A query still open will get no answer over the lost line. Were the flag to stay set,
  // UpdateFriends would return early from then on.
  checkingFriendList_ = false;
  Engine::Log::Error("NetManager: Disconnected from the room service: {0}", cause);
}

}  // namespace Game
