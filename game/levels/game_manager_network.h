#pragma once

#include <string>

#include "engine/online/rooms/room_records.h"
#include "engine/scene/component.h"
#include "game/loading/loader_manager.h"

namespace Game {

class GameManager;

// Starts a level that is played in a room. Its controller is an object of the room: the host makes it, and who joins
// waits for it. When that fails, or the line drops later, or a master wrecks the level, the player is sent back to the
// map. From a fight that goes on without him he is called back.
class GameManagerNetwork : public Engine::Component,
                           public IRequiresPostSceneLoadedInitialize,
                           public IRequiresPostAllScenesLoadedInitialize {
 public:
  static constexpr double patienceSeconds = 20;  // of who joins, for the host's level

  std::string GameManagerPrefab;  // the address of the controller's template

  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions) override;
  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions loadingOptions) override;
  Engine::Task<Engine::Ref<GameManager>> SpawnGameManager(LoadingOptions loadingOptions);  // may be none

 private:
  Engine::Task<Engine::Ref<GameManager>> AwaitLevelOfHost();
  void AdoptRoomObjects();
  Engine::Task<> WatchOverLevel();
  void GiveUp();
  static void AwaitCallBackIfDisconnected();

  bool once_ = false;
};

// Tells the party spawner of a test scene which enemy belongs on its object.
// Waiting: for testers.
class NetworkEnemySpawnerComponent : public Engine::Component {
 public:
  std::string EnemyPrefab;  // an address; may be empty
};

}  // namespace Game
