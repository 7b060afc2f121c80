/*
 * Adds the components of the online side to one object, starting with the network and player
 * managers. Just the room component is configured here, with the templates it may use for the map,
 * for figures and for homes.
 */
#include "content/scenes/online_services.h"

#include "engine/scene/game_object.h"
#include "game/network/live/remote_data_component.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/remote/meta_data_content_component.h"
#include "game/network/remote/remote_sprite_manager.h"
#include "game/network/rooms/lobby_manager.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/rooms/room_views.h"
#include "game/network/social/chat_manager.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/network/tracking/ua_manager.h"

namespace Game {

void AddOnlineServices(Engine::GameObject& object) {
  object.Add<NetManager>();
  object.Add<PlayerManager>();
  auto& rooms = object.Add<RoomNetworkAsync>();
  rooms.MapTemplates = {"Map/NetworkPlayer"};
  // The party spawner of the homebase names the same figure as its networked character, so change
  // both together.
  rooms.FigureTemplates = {"Characters/Drovask"};
  rooms.HomeTemplates = {"Collectibles/"};
  object.Add<RoomViews>();
  object.Add<LobbyManager>();
  object.Add<ChatManager>();
  object.Add<TrackingManager>();
  object.Add<UAManager>();
  object.Add<RemoteDataComponent>();
  object.Add<RemoteSpriteManager>();
  object.Add<Manifests::MetaDataContent>();
}

}  // namespace Game
