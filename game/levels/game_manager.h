#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/online/rooms/room_listener.h"
#include "engine/scene/component.h"
#include "game/core/async/shared_task.h"
#include "game/core/owned_things.h"
#include "game/loading/scene_parts.h"

namespace Game {

class CharacterComponent;
class ChestComponent;
class EncounterSpawningManager;
struct LiveEvent;
class PlayerOuting;
class PlayerPartySpawnerComponent;
class TradeComponent;

// The controller of an action level. It builds the level (shell, party, modules, spawners, navigation mesh), says once
// that the game is ready, and then relays between the level and the screens. Each of its steps bears being repeated.
class GameManager : public Engine::Component, public ILevelController, public Engine::IRoomListener {
 public:
  bool RestorePlayerHealth = false;  // else the player starts with the share that the profile has kept

  // The start
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions) override;
  virtual Engine::Task<> LoadGame();
  Engine::Task<> LoadNetwork();
  Engine::Task<> LoadShell();
  Engine::Task<> LoadShellMiscObjects(Engine::Ref<Engine::GameObject> shellObject, Encounter encounterInstance);
  Engine::Task<> SpawnMC();
  static void InitWeather();
  bool IsReady() const { return isReady_; }
  void RegisterForGameReadyEvent(std::function<void()> onGameReady);  // runs at once when the level is ready
  void RaiseGameReadyEvent();
  EncounterSpawningManager* encounterSpawningManager() const;
  const std::string& shellName() const { return shellName_; }

  // The party
  Engine::Ref<CharacterComponent> mc;            // the player's own character
  Engine::Event<CharacterComponent&> OnMCReady;  // only for one that comes late: read mc first
  std::vector<Engine::Ref<Engine::GameObject>> spawnedCharacters;
  CharacterComponent* GetPlayer() const;
  PlayerPartySpawnerComponent* playerPartySpawner() const;
  void ClearTargetPlayer();
  static void AddEncounterGameplayTagsTo(CharacterComponent& character);

  // Between the level and the screens
  Engine::Event<bool> ActivationHUD;
  Engine::Event<> ResetInputHUD;
  Engine::Event<ChestComponent&> ChestOpened, ChestClosed;
  Engine::Event<TradeComponent&> TradePostOpened;
  Engine::Event<float> ScreenFadeInRequested, ScreenFadeOutRequested;  // within so many seconds
  bool HUDReady = false;                                               // the HUD listens
  void ActivateHUD(bool activate) { ActivationHUD.Raise(activate); }
  void ResetInput() { ResetInputHUD.Raise(); }
  void TriggerChestOpened(ChestComponent& chest) { ChestOpened.Raise(chest); }
  void TriggerChestClosed(ChestComponent& chest) { ChestClosed.Raise(chest); }
  void TriggerTradeOpened(TradeComponent& tradeComponent) { TradePostOpened.Raise(tradeComponent); }
  void PlayScreenFadeIn(float duration) override { ScreenFadeInRequested.Raise(duration); }
  void PlayScreenFadeOut(float duration) override { ScreenFadeOutRequested.Raise(duration); }

  // A live event can limit how many of a kind the level holds.
  std::shared_ptr<Game::LiveEvent> LiveEvent;
  std::map<std::string, int> SpawnedEnemiesByCategoryID;
  bool IsSpawnLimitReached(const std::string& spawnerSubcategoryType) const;
  void RegisterSpawnInGameManager(const std::string& entitySubCategoryTypeId, int count);

  // In a room
  std::string EncounterLightingAsset;  // the host's choice; empty until it is heard
  std::optional<bool> EncounterLightingIsInside;
  Engine::Event<> NetworkCheck;                      // the player has joined a room
  bool IsNetworkSpawn() const;                       // the level is shared, and the master places what is in it
  bool IsPopulated() const { return isPopulated_; }  // and all of that has arrived here
  void SyncLightingData(PlayerOuting& outing);
  void SetEncounterLightingAsset(std::string lightingDataAsset, bool isInside);
  void ResetEncounterLightingAsset();
  void OnNetworkCheck();

  // For developers
  static std::string Debug_GetShellInfo(bool showInGame);
  void ShowModulesInGame(bool active) { showsModules_ = active; }
  bool ShowsModules() const { return showsModules_; }

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Engine::Task<> LoadSharedShell(Encounter encounter);
  Engine::Task<> LoadLocalShell(Encounter encounter);
  Engine::Task<> BringInPlayer();
  void ApplyStartingHealth();
  void PlayerPartySpawner_OnMCInstantiated(CharacterComponent* player);
  void BuildNavigationMesh();
  void ShareLighting() const;
  void SetPopulated() { isPopulated_ = true; }
  void TellRoomOfPopulation();
  void OnJoinedRoom() override;
  void OnPlayerEnteredRoom(const Engine::RoomPlayer& newPlayer) override;

  mutable Engine::Ref<PlayerPartySpawnerComponent> cachedPlayerPartySpawner_;
  SharedTask<> playerEntry_{/*runOnlyOnce=*/true};  // shell and party
  std::optional<size_t> solidsInMesh_;
  std::string shellName_;
  bool isPopulated_ = false;
  bool isReady_ = false;
  bool showsModules_ = false;
};

GameManager* FindActionLevel();  // none outside of action levels
GameManager& ActionLevel();

}  // namespace Game
