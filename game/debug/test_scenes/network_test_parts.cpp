/*
 * Gives a test scene its way out of a networked room, and a spawner that asks once for an object
 * of the room.
 */
#include "game/debug/test_scenes/network_test_parts.h"

#include "engine/online/rooms/room_client.h"
#include "engine/scene/game_object.h"
#include "engine/ui/controls/button.h"
#include "game/core/async/more_async.h"
#include "game/loading/loading_scene.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"

namespace Game {

void ExitMPGymButton::OnCreated() {
  auto* button = Object().Get<Engine::Button>();
  if (button) button->Clicked.Subscribe(*this, [this] { MoreAsync::FireAndForgetTask(OnClick()); });
}

// The change of scene isn't awaited: it takes this button away.
Engine::Task<> ExitMPGymButton::OnClick() {
  const NetManager* net = FindNet();
  if (net && net->Encounters.InGame()) co_await RoomNetwork().LeaveRoom();
  // A LoadingScene on the button's own object goes before the game's general scene changer.
  ISceneChanger* own = Object().Get<LoadingScene>();
  MoreAsync::FireAndForgetTask((own ? *own : SceneChanger()).LoadHomeBase(/*force=*/false));
}

void NetworkStaticNetTestSpawner::OnFrame() {
  // The flag is set in the first frame even if the address is empty, so an address that is filled
  // in later has no effect.
  if (std::exchange(didInitialize_, true) || objectToSpawn.empty()) return;
  Engine::RoomClient::Main().Objects().InstantiateRoomObject(objectToSpawn);
}

}  // namespace Game
