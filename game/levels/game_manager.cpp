/*
 * Registers the level's controller for the rest of the game and ties it to the room. Joining a
 * room raises NetworkCheck, whose handler here starts loading the level, while the view's owner
 * tells the other peers about lighting and population through buffered calls. Along the way it
 * keeps count of spawned enemies against the live event's limits, holds callbacks until the game
 * is ready, and answers questions about the player and his party.
 */
#include "game/levels/game_manager.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/core/async/more_async.h"
#include "game/core/services.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/effects/active_effects_container.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawning_manager.h"
#include "game/loading/performance_scopes.h"
#include "game/network/live/live_event.h"
#include "game/presentation/lighting_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

// The controller as the level's hub. How it builds the level stands in game_manager_start.cpp.
namespace Game {

static Engine::GameStatic<Engine::Ref<GameManager>> registeredGameManager;

GameManager* FindActionLevel() {
  return registeredGameManager->Get();
}

GameManager& ActionLevel() {
  return Existing(FindActionLevel());
}

void GameManager::OnCreated() {
  // The first controller stays registered. A later one returns here, and so neither listens to the
  // room nor receives its calls.
  if (FindActionLevel()) return;
  *registeredGameManager = this;
  SetPerformanceScope("GameManager");
  Engine::RoomClient::Main().AddListener(*this);
  // Both calls are accepted from the view's owner only.
  if (auto* view = Object().Get<Engine::NetworkView>()) {
    view->Receive<&GameManager::SetEncounterLightingAsset>("SetEncounterLightingAsset", *this, Engine::CallFrom::Owner);
    view->Receive<&GameManager::SetPopulated>("SetPopulated", *this, Engine::CallFrom::Owner);
  }
}

void GameManager::OnDestroyed() {
  // A controller that never registered must not clear the entry or the listener of the one that
  // did.
  if (FindActionLevel() != this) return Engine::Log::Error("This is not the instance of GameManager");
  *registeredGameManager = nullptr;
  Engine::RoomClient::Main().RemoveListener(*this);
  // The profile may be gone before the level is, so it is looked up before anything is asked of
  // it.
  const auto encounter = FindProfile() && Profile().Outing.HasEncounter() ? PlayedEncounter() : nullptr;
  if (encounter && encounter->SceneToLoad() == "StaticNetEncounter") encounter->Data()->SetShellToLoad({});
}

EncounterSpawningManager* GameManager::encounterSpawningManager() const {
  return Object().Get<EncounterSpawningManager>();
}

// Callers needn't know whether the level is ready: a late one is called at once, within this call,
// and an early one waits for the event. An empty function is ignored.
void GameManager::RegisterForGameReadyEvent(std::function<void()> onGameReady) {
  if (!onGameReady) return;
  if (isReady_) return onGameReady();
  OnGameReadyEvent.Subscribe(*this, std::move(onGameReady));
}

void GameManager::RaiseGameReadyEvent() {
  // A handler may destroy this level, so the reference is tested before the event is touched
  // again. Clearing it keeps the handlers from running a second time.
  const Engine::Ref<GameManager> self = this;
  OnGameReadyEvent.Raise();
  if (self) OnGameReadyEvent.Clear();
}

CharacterComponent* GameManager::GetPlayer() const {
  return mc.Get();
}

PlayerPartySpawnerComponent* GameManager::playerPartySpawner() const {
  // The search is repeated as long as nothing is found, and again if the spawner found has been
  // destroyed, since the reference is then empty.
  if (!cachedPlayerPartySpawner_) cachedPlayerPartySpawner_ = Engine::Scenes::FindFirst<PlayerPartySpawnerComponent>();
  return cachedPlayerPartySpawner_.Get();
}

void GameManager::ClearTargetPlayer() {
  // The target is left alone if mc isn't the main character.
  if (mc && mc->IsMainCharacter()) mc->ClearHasTarget(/*stopSprint=*/true);
}

void GameManager::AddEncounterGameplayTagsTo(CharacterComponent& character) {
  const auto encounter = PlayedEncounter();
  if (encounter && encounter->Data()) character.ActiveEffects()->AddLooseTags(encounter->Data()->GameplayTags());
}

// Answers whether a subcategory has used up its share in the live event. With a MaxCount of 5,
// four registered spawns answer false and five answer true. Without a live event, custom data, a
// subcategory or a matching limit there is no bound. It only reads the count: whoever spawns must
// report it through RegisterSpawnInGameManager.
bool GameManager::IsSpawnLimitReached(const std::string& spawnerSubcategoryType) const {
  if (!LiveEvent || !LiveEvent->EncounterCustomData || spawnerSubcategoryType.empty()) return false;
  const auto limits = LiveEvent->EncounterCustomData->GetGlobalSpawnLimits();
  const auto limit = std::ranges::find_if(limits, [&](const CustomLiveEncounterData::SpawnLimit& each) {
    return each.SubCategoryType && each.SubCategoryType->ID() == spawnerSubcategoryType;
  });
  if (limit == limits.end()) return false;
  const auto spawned = SpawnedEnemiesByCategoryID.find(spawnerSubcategoryType);
  return (spawned == SpawnedEnemiesByCategoryID.end() ? 0 : spawned->second) >= limit->MaxCount;
}

void GameManager::RegisterSpawnInGameManager(const std::string& entitySubCategoryTypeId, int count) {
  // A subcategory seen for the first time starts from zero.
  if (!entitySubCategoryTypeId.empty()) SpawnedEnemiesByCategoryID[entitySubCategoryTypeId] += count;
}

bool GameManager::IsNetworkSpawn() const {
  return playerPartySpawner() && playerPartySpawner()->IsNetworkSpawn;
}

void GameManager::SyncLightingData(PlayerOuting& outing) {
  auto* view = Object().Get<Engine::NetworkView>();
  // One peer speaks for the room, the owner of the view; the others get their lighting from its
  // call.
  if (!view || !view->IsMine() || !outing.HasEncounter()) return;
  const auto encounter = outing.CurrentEncounter();
  if (encounter->SceneWeathers().empty()) return;
  // Buffered, so that players who join later hear it too. Of several weathers the first one
  // counts.
  view->Call<&GameManager::SetEncounterLightingAsset>(Engine::CallTarget::AllBuffered,
                                                      encounter->SceneWeathers().front(), encounter->SpawnInside());
}

void GameManager::SetEncounterLightingAsset(std::string lightingDataAsset, bool isInside) {
  EncounterLightingAsset = std::move(lightingDataAsset);
  EncounterLightingIsInside = isInside;
  ShareLighting();
}

// Works on this device only, unlike SyncLightingData, which goes through the room.
void GameManager::ResetEncounterLightingAsset() {
  EncounterLightingAsset.clear();
  EncounterLightingIsInside.reset();
  ShareLighting();
}

void GameManager::ShareLighting() const {
  auto* light = Engine::Scenes::FindFirst<LightingManager>();
  // Without a lighting manager in the scene the values just stay in the members.
  if (light) light->ShareEncounterLighting(EncounterLightingAsset, EncounterLightingIsInside);
}

// Who joins hears it after all objects that were placed before.
void GameManager::TellRoomOfPopulation() {
  auto* view = Object().Get<Engine::NetworkView>();
  // Once the level counts as populated nothing more is sent, which keeps repeated calls out of the
  // room's buffer.
  if (!isPopulated_ && view && view->IsMine()) view->Call<&GameManager::SetPopulated>(Engine::CallTarget::AllBuffered);
}

void GameManager::OnJoinedRoom() {
  // The party spawner must know of the connection before NetworkCheck is raised, since that can
  // start the loading.
  if (playerPartySpawner()) playerPartySpawner()->AlreadyConnectedToRoom = true;
  NetworkCheck.Raise();
}

void GameManager::OnPlayerEnteredRoom(const Engine::RoomPlayer& newPlayer) {
  // The newcomer is matched by nickname.
  if (playerPartySpawner()) playerPartySpawner()->TakeoverAI(newPlayer.Nickname);
}

void GameManager::OnNetworkCheck() {
  // Unsubscribed first, so that joining a room again doesn't load the level a second time.
  NetworkCheck.Unsubscribe<&GameManager::OnNetworkCheck>(*this);
  // Nobody awaits the loading; it goes on after this handler has returned.
  if (Object().Get<Engine::NetworkView>()) MoreAsync::FireAndForgetTask(LoadGame());
}

// Gathers the shell's name and the spawned modules into one text, which is logged and returned. A
// missing name or module list puts an error line in its place and the rest still follows; only
// without a level is the answer empty and nothing logged.
std::string GameManager::Debug_GetShellInfo(bool showInGame) {
  GameManager* level = FindActionLevel();
  if (!level) return {};
  std::string report =
      level->shellName_.empty() ? "Error gathering shell's information" : "ShellInfo >> " + level->shellName_ + ":\n";
  const EncounterSpawningManager* spawning = level->encounterSpawningManager();
  if (!spawning || spawning->encountersSpawned().empty()) {
    report += "Error gathering modules spawned";
  } else {
    report += "Modules:\n[\n";
    for (const ChosenModule& module : spawning->encountersSpawned()) report += module.Data->ID() + "\n";
    report += "]";
  }
  Engine::Log::Information("{0}", report);
  level->ShowModulesInGame(showInGame);
  return report;
}

}  // namespace Game
