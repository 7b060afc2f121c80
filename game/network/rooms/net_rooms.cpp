#include "game/network/rooms/net_rooms.h"

#include "engine/base/log.h"
#include "engine/online/rooms/network_value.h"
#include "engine/online/rooms/room_client.h"
#include "game/core/async/more_async.h"
#include "game/core/util/serialization_helper.h"
#include "game/effects/effect_context_network.h"
#include "game/items/kinds/gear_instance.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/room_network_async.h"

namespace Game {

static constexpr uint8_t gearTypeCode = 66;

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
  const NetManager& client = Client();
  Send(
      Backend::GetRoomToken{client.RealtimeID()},
      [this](const std::string& token) {
        roomAuthValues_ = Engine::AuthenticationValues{BackendID(), token};
        Engine::RoomClient::Main().Authentication = *roomAuthValues_;
      },
      Logging(Engine::Format("NetManager: No token of {0} for the rooms {1} and the chat {2}: ", backend_.Title(),
                             client.RealtimeID(), client.ChatID())));
}

void NetRooms::ConnectRoomService() {
  RoomNetworkAsync* rooms = RoomNetworkAsync::Instance();
  if (rooms && !Engine::RoomClient::Main().IsConnected()) MoreAsync::FireAndForgetTask(rooms->ConnectToRoomService());
}

void NetRooms::OnFriendListUpdate(const std::vector<Engine::FriendInfo>& friendList) {
  checkingFriendList_ = false;
  Client().SetFriendList(friendList);
}

void NetRooms::OnDisconnected(Engine::DisconnectCause cause) {
  checkingFriendList_ = false;
  Engine::Log::Error("NetManager: Disconnected from the room service: {0}", cause);
}

}  // namespace Game
