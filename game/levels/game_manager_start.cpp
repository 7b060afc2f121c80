/*
 * Builds the level in a fixed order: lighting, shell, party and starting health once, then the
 * encounter's spawns, weather and navigation mesh, and last the ready signal.
 * PostSceneLoadedInitialize drives this through LoadGame and LoadNetwork, of which the latter can
 * run several times. The shell is either made as a room object or instantiated locally, and a live
 * event may add objects to it. If the player's character is not there once the party is spawned,
 * an event handler finishes his setup later and runs LoadNetwork again.
 */
#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/owned_things.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/levels/game_manager.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/levels/weather_instanciation_component.h"
#include "game/loading/asset_loader.h"
#include "game/loading/performance_scopes.h"
#include "game/network/live/live_event.h"
#include "game/network/live/live_event_utils.h"
#include "game/presentation/terrain/terrain_events.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"

// How the controller builds its level.
namespace Game {

Engine::Task<> GameManager::PostSceneLoadedInitialize(LoadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // Who joins has the controller before the rest of the level, and comes here again when he has all of it.
  const auto* view = Object().Get<Engine::NetworkView>();
  if (view && !view->IsMine() && !isPopulated_) co_return;
  // Read before LoadGame, which can set isReady_ itself; read later, it would keep the fake
  // players of a local level from being invited.
  const bool wasReady = isReady_;
  co_await LoadGame();
  co_await LoadNetwork();
  if (playerPartySpawner() && !wasReady) playerPartySpawner()->InviteFakePlayers();
  TerrainGenerationEvent::Trigger();
}

Engine::Task<> GameManager::LoadGame() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (isReady_) co_return;
  // The entry runs only once, so a repeated call before the level is ready brings no second shell
  // or party.
  co_await playerEntry_.RunTask([this] { return BringInPlayer(); });
  // With network spawning the caller takes this step itself. A local level takes it here and once
  // more in PostSceneLoadedInitialize.
  if (!IsNetworkSpawn()) co_await LoadNetwork();
}

Engine::Task<> GameManager::BringInPlayer() {
  SyncLightingData(Profile().Outing);
  ShareLighting();  // who joins may have heard of it before his scene was there
  co_await LoadShell();
  co_await SpawnMC();
  if (mc) ApplyStartingHealth();
}

// Spawning comes first, so that the room is told of a populated level only afterwards and the mesh
// takes in solid things that were spawned. isReady_ is set before the event, so that listeners
// already find the level ready.
Engine::Task<> GameManager::LoadNetwork() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (encounterSpawningManager()) co_await encounterSpawningManager()->Load();
  TellRoomOfPopulation();
  InitWeather();
  BuildNavigationMesh();
  isReady_ = true;
  RaiseGameReadyEvent();
}

Engine::Task<> GameManager::LoadShell() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  const auto encounter = PlayedEncounter();
  if (!encounter) co_return;
  LiveEvent = LiveEventOf(encounter.get());
  // Without a party spawner the shared way is taken too. The encounter goes by value, so that the
  // coroutine holds its own copy across its waits.
  co_await (!playerPartySpawner() || IsNetworkSpawn() ? LoadSharedShell(encounter) : LoadLocalShell(encounter));
}

Engine::Task<> GameManager::LoadSharedShell(Encounter encounter) {
  SetPerformanceScope("ActionPhase Networked:" + encounter->ID);
  const std::string shell = encounter->ShellToLoad();
  if (shell.empty()) Engine::Log::Information("Shell to load is null!");
  if (shell.empty() || encounter->IsOfType(EncounterType::boss) || encounter->SceneToLoad() != "ModularLevel") {
    co_return Engine::Log::Information("No shell and not networked, doing nothin then.");
  }
  Engine::RoomClient& room = Engine::RoomClient::Main();
  // Others in the room get the master's shell and must not make a second one. Outside of a room
  // the code goes on.
  if (room.IsInRoom() && !room.IsMaster()) co_return;
  try {
    Engine::Log::Information("This is a networked game!");
    shellName_ = SharedAddress(shell);
    Engine::Log::Information("Module network shell to load {0}", shellName_);
    Engine::GameObject* made = room.Objects().InstantiateRoomObject(shellName_);
    if (!made) throw std::runtime_error("Couldn't instantiate shell: " + shellName_);
    made->SetParent(&Object());
    // Leaves on success, so the way back below is reached only after an error. It stands behind
    // the handler because C++ allows no co_await inside a catch block.
    co_return co_await LoadShellMiscObjects(made, encounter);
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}", error.what());
  }
  co_await Profile().Routes.BackToWorldMap({}, /*force=*/true);
}

Engine::Task<> GameManager::LoadLocalShell(Encounter encounter) {
  SetPerformanceScope("ActionPhase:" + encounter->ID);
  if (encounter->ShellToLoad().empty()) co_return;
  shellName_ = SharedAddress(encounter->ShellToLoad());
  Engine::Log::Information("Loading shell: {0}", shellName_);
  const auto shell = co_await AssetLoader::GetAsync<Engine::Template>(shellName_);
  if (!shell) co_return;
  co_await LoadShellMiscObjects(Engine::Instantiate(*shell, {0, 0, 0}, Engine::noRotation, &Object()), encounter);
}

Engine::Task<> GameManager::LoadShellMiscObjects(Engine::Ref<Engine::GameObject> shellObject,
                                                 Encounter encounterInstance) {
  if (!encounterInstance->IsCustomLiveEncounter()) co_return;
  // This copy keeps the event alive during the waits below, even if the member is replaced
  // meanwhile.
  const auto liveEvent = LiveEvent;
  if (!liveEvent) {
    co_return Engine::Log::Error(
        "[LIVEEVENT] No live event found while trying to load Misc Objects from encounter custom data");
  }
  if (!liveEvent->EncounterCustomData) co_return;
  for (const CustomLiveEncounterData::MiscObject& entry : liveEvent->EncounterCustomData->MiscObjects) {
    const auto found = co_await AssetLoader::GetAsync<Engine::Template>(entry.Template);
    // The shell can be destroyed while a template loads, so it is tested after each wait. A
    // template that is not found costs only its own entry.
    if (!found || !shellObject) continue;
    Engine::GameObject& made = Engine::Instantiate(*found, entry.Position, Engine::noRotation, shellObject.Get());
    made.Name = entry.Name;
    LiveEventUtils::SetLootOverridesInGame(made, entry.LootOverrides, /*includeParent=*/true);
  }
}

Engine::Task<> GameManager::SpawnMC() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  Engine::Log::Information("Module Spawning MC");
  const Engine::Ref<PlayerPartySpawnerComponent> party = playerPartySpawner();
  if (!party) throw std::logic_error("The level has no PlayerPartySpawnerComponent");
  co_await party->SpawnCharacters();
  spawnedCharacters = party->SpawnedCharacters();
  // The party can be spawned without the local player. BringInPlayer then finds no mc and skips
  // the health, and the handler catches up on both when he appears.
  if (!party->LocalPlayer()) {
    co_return party->OnMCInstantiated.Subscribe<&GameManager::PlayerPartySpawner_OnMCInstantiated>(*this);
  }
  mc = party->LocalPlayer()->Get<CharacterComponent>();
  AddEncounterGameplayTagsTo(*mc);
}

void GameManager::PlayerPartySpawner_OnMCInstantiated(CharacterComponent* player) {
  Engine::Log::Information("PlayerPartySpawner_OnMCInstantiated");
  if (!player) return;
  // Set first, because ApplyStartingHealth works on mc and listeners of OnMCReady may read it.
  mc = player;
  const Engine::GameObject* point =
      PlayerPartySpawnerComponent::GetAvailableSpawnPosition({player->Object()}, playerPartySpawner()->SpawnPositions);
  if (point) player->Object().Transform.SetPosition(point->Transform.Position());
  AddEncounterGameplayTagsTo(*player);
  ApplyStartingHealth();
  OnMCReady.Raise(*player);
  // The handler is no coroutine and cannot await, so the loading runs on by itself.
  MoreAsync::FireAndForgetTask(LoadNetwork());
}

// Needs mc. One caller tests it beforehand, the other has just set it.
void GameManager::ApplyStartingHealth() {
  using namespace GameplayEffects;
  const NewEffect effect = RestorePlayerHealth ? ResetHealthToMax()
                                               : GenericScaleEffect(GameplayStat::Health, GameplayStat::HealthMax,
                                                                    Profile().Outing.PlayerHealthPercent);
  mc->ActiveEffects()->ApplyEffect(EffectContext::Create(effect, &Object(), this));
}

void GameManager::InitWeather() {
  if (auto* weather = Engine::Scenes::FindFirst<WeatherInstanciationComponent>()) weather->Init();
}

// The dearest step of all is repeated only when the level has got or lost something solid.
void GameManager::BuildNavigationMesh() {
  auto* surface = Object().Get<Engine::NavigationSurface>();
  if (!surface) return;
  const auto solids = static_cast<size_t>(
      std::ranges::count_if(Engine::Scenes::FindAll<Engine::Collider>(),
                            [](const Engine::Collider* each) { return each->IsActive() && !each->IsTrigger(); }));
  // The count is empty at first and so differs from any number, even 0: the first call builds. If
  // that found 40 solids, a repeat with 40 skips the build and one with 42 builds again.
  if (std::exchange(solidsInMesh_, solids) != solids) surface->Build();
}

}  // namespace Game
