/*
 * Enters a test scene once, however often loading is asked for; a networked party is in its room
 * before anything spawns.
 */
#include "game/debug/test_scenes/test_scene_game_manager.h"

#include "game/network/rooms/room_network_async.h"

namespace Game {

Engine::Task<> TestSceneGameManager::LoadGame() {
  return entry_.RunTask([this] { return EnterScene(); });
}

Engine::Task<> TestSceneGameManager::EnterScene() {
  if (IsNetworkSpawn()) {
    const Engine::Ref rooms = RoomNetwork();
    co_await rooms->ConnectToRoomService();
    // Whoever fails to join creates the room under the same name.
    if ((co_await rooms->JoinEncounterRoom(RoomName)).Failure()) co_await rooms->CreateEncounterRoom(RoomName);
  }
  co_await SpawnMC();
}

}  // namespace Game
