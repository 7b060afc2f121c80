/*
 * Maps a game object to the id of its network view and back; a missing view or an id of 0 comes
 * out as none, an unknown id as null.
 */
#include "game/network/rooms/room_views.h"

#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/game_object.h"

namespace Game {

int RoomViews::GetViewID(const Engine::GameObject& object) const {
  const auto* view = object.Get<Engine::NetworkView>();
  return view && view->Id() != 0 ? view->Id() : none;
}

Engine::GameObject* RoomViews::FindObject(int viewID) const {
  const Engine::NetworkView* view = Engine::RoomClient::Main().Objects().FindView(viewID);
  return view ? &view->Object() : nullptr;
}

}  // namespace Game
