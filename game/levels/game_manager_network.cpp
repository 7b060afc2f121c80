/*
 * Starts a shared level and keeps watch over it afterwards. The first loading step gets hold of
 * the level's controller, made here by the host or awaited by a joining player, then initializes
 * it and after it the scene's action loaders. The second step gathers stray room objects under
 * this one and starts a watch that looks once a second. A missing controller, a dropped line and a
 * wrecked level all lead back to the world map.
 */
#include "game/levels/game_manager_network.h"

#include <algorithm>

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/levels/exits/map_border_manager.h"
#include "game/levels/game_manager.h"
#include "game/levels/played_encounter.h"
#include "game/loading/scene_changer.h"
#include "game/loading/scene_loaders.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

namespace Game {

// The references are gathered before a loader runs, because the loaders are awaited and the scene
// can change meanwhile. The caller tests each one again before use.
static std::vector<Engine::Ref<ActionLoaderManager>> ActionLoadersOf(const Engine::Scene& scene) {
  std::vector<Engine::Ref<ActionLoaderManager>> loaders;
  for (const auto& root : scene.Roots()) {
    for (ActionLoaderManager* loader : root->GetAllBelow<ActionLoaderManager>()) loaders.emplace_back(loader);
  }
  return loaders;
}

Engine::Task<> GameManagerNetwork::PostSceneLoadedInitialize(LoadingOptions loadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // Set before the first wait, so a second call returns at once even while the first is still
  // loading.
  if (std::exchange(once_, true)) co_return;
  const Engine::Ref<GameManager> level = co_await SpawnGameManager(loadingOptions);
  co_await Engine::NextFrame{};
  if (!level) {
    AwaitCallBackIfDisconnected();
    co_return co_await Profile().Routes.BackToWorldMapBecauseOfError();
  }

  // The controller goes with the room, so a line that drops from here on is heard at once.
  if (auto* rooms = FindRoomNetwork()) {
    rooms->DisconnectionHandler.Subscribe(*this, [this](Engine::DisconnectCause) { GiveUp(); });
  }
  co_await level->PostSceneLoadedInitialize(loadingOptions);
  for (const auto& loader : ActionLoadersOf(Object().Scene())) {
    if (loader) co_await loader->PostSceneLoadedInitialize(loadingOptions);
  }
}

// The change of scene takes the second step of the scene's loaders itself.
Engine::Task<> GameManagerNetwork::PostAllScenesLoadedInitialize(LoadingOptions) {
  AdoptRoomObjects();
  // Not awaited, for the watch lasts as long as the level and itself waits for the scene change to
  // end.
  MoreAsync::FireAndForgetTask(WatchOverLevel());
  co_return;
}

Engine::Task<Engine::Ref<GameManager>> GameManagerNetwork::SpawnGameManager(LoadingOptions loadingOptions) {
  if (loadingOptions.DeferredNetworkInitialization) co_return co_await AwaitLevelOfHost();
  if (GameManagerPrefab.empty()) co_return nullptr;
  Engine::GameObject* made = Engine::RoomClient::Main().Objects().InstantiateRoomObject(GameManagerPrefab);
  if (!made) {
    Engine::Log::Error("Error Spawning GameManager.");
    co_return nullptr;
  }
  made->SetParent(&Object());
  co_return made->Get<GameManager>();
}

Engine::Task<Engine::Ref<GameManager>> GameManagerNetwork::AwaitLevelOfHost() {
  // Unscaled time runs on when the game is slowed. Begun at 100 s, the wait ends in the first
  // frame after 120 s; leaving the room ends it sooner.
  const double due = Engine::Time::UnscaledNow() + patienceSeconds;
  while (!FindActionLevel() || !ActionLevel().IsPopulated()) {
    if (Engine::Time::UnscaledNow() > due || !Engine::RoomClient::Main().IsInRoom()) co_return nullptr;
    co_await Engine::NextFrame{};
  }
  AdoptRoomObjects();
  co_return FindActionLevel();
}

// What arrives while scenes are changing lands in another one than the level's, and would outlive it there.
void GameManagerNetwork::AdoptRoomObjects() {
  for (const Engine::NetworkView* view : Engine::RoomClient::Main().Objects().Views()) {
    Engine::GameObject& shared = view->Object();
    // Only roots are moved, since children follow their parent.
    if (!shared.Parent() && &shared.Scene() != &Object().Scene()) shared.SetParent(&Object());
  }
}

// Controller and shell are in the master's hands. Without them the player would have no way out.
Engine::Task<> GameManagerNetwork::WatchOverLevel() {
  const Engine::Ref<GameManager> level = FindActionLevel();
  const Engine::RoomClient& room = Engine::RoomClient::Main();
  // By the next look the player may be in another room. The watch then ends without sending him
  // anywhere.
  const std::string roomName = room.RoomName();
  const auto encounter = PlayedEncounter();
  const bool needsShell = encounter && encounter->SceneToLoad() == "ModularLevel";
  if (!level) co_return;
  // While scenes are loading, nothing is held to be missing. After that the controller must exist,
  // and for a "ModularLevel" a MapBorderManager too, as the sign of a shell; the loss of either
  // ends the loop.
  do {
    co_await Engine::Seconds(1);
    if (!room.IsInRoom() || room.RoomName() != roomName) co_return;
  } while (SceneChanger().IsLoading() || (level && (!needsShell || Engine::Scenes::FindFirst<MapBorderManager>())));
  GiveUp();
}

void GameManagerNetwork::AwaitCallBackIfDisconnected() {
  const auto encounter = PlayedEncounter();
  const bool isFight = encounter && !encounter->IsOfType(EncounterType::playerBase);
  // With the line still up there is nothing to be called back from, so only a fight cut off by a
  // lost connection goes further.
  if (!isFight || !FindNet() || Engine::RoomClient::Main().IsConnected()) return;
  MoreAsync::FireAndForgetTask(Net().Encounters.AwaitCallBack(encounter->DataID(), encounter->ShellToLoad()));
}

void GameManagerNetwork::GiveUp() {
  AwaitCallBackIfDisconnected();
  if (FindActionLevel()) ActionLevel().ResetEncounterLightingAsset();
  if (FindProfile()) MoreAsync::FireAndForgetTask(Profile().Routes.BackToWorldMapBecauseOfError());
}

}  // namespace Game
