#include "game/profile/player_profile_component.h"

#include <algorithm>

#include "game/core/async/more_async.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/loading/known_tasks.h"
#include "game/loading/scene_changer.h"
#include "game/loading/task_manager_component.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/save/save_load_manager.h"

namespace Game {

static constexpr std::chrono::seconds longestPause{600};

PlayerProfileComponent* FindProfile() {
  static Engine::GameStatic<Engine::Ref<PlayerProfileComponent>> known;
  if (!*known) *known = GlobalComponentsAccessor::GetGlobalComponent<PlayerProfileComponent>();
  return known->Get();
}

PlayerProfileComponent& Profile() {
  PlayerProfileComponent* profile = FindProfile();
  if (!profile) throw Engine::MissingReference();
  return *profile;
}

PlayerProfileComponent::PlayerProfileComponent() : saveLoadManager_(std::make_unique<SaveLoadManager>()) {}

PlayerProfileComponent::~PlayerProfileComponent() = default;

void PlayerProfileComponent::OnCreated() {
  if (auto* tasks = Object().Get<TaskManagerComponent>()) {
    tasks->RegisterTaskListener<LoadingProfileTask, &PlayerProfileComponent::LoadingProfileTask_TaskReady>(*this);
  }
}

void PlayerProfileComponent::OnStarted() {
  if (auto* tasks = Object().Get<TaskManagerComponent>()) {
    tasks->RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
    tasks->RegisterPriorityTask(std::make_shared<PrepareWorldTask>());
  }
}

static void ReturnToSplashScreen() {
  MoreAsync::FireAndForgetTask(SceneChanger().LoadSplash(/*force=*/true));
}

void PlayerProfileComponent::OnFrame() {
  if (const NetManager* net = NetManager::Instance()) {
    if (!net->IsVersionAvailable() && !SceneChanger().IsInSplashScreen()) return ReturnToSplashScreen();
    if (net->IsDisconnected() && !SceneChanger().IsLoading() && !SceneChanger().IsInSplashScreen()) {
      Engine::Log::Error("Disconnected for too long, redirecting to splash screen.");
      ReturnToSplashScreen();
    }
    RunServerClock(net->ConnectedToBackend());
  }
  ReportFrameRate();
}

void PlayerProfileComponent::OnPaused(bool paused) {
  if (paused) {
    pauseTime_ = Engine::DeviceClock::Utc();
    SaveToStorage();  // a game that is left may never come back
    return;
  }
  UpdateServerTime();
  if (Engine::DeviceClock::Utc() - pauseTime_ > longestPause) ReturnToSplashScreen();
}

void PlayerProfileComponent::LoadingProfileTask_TaskReady(PriorityTask&) {
  saveLoadManager_->Initialize();
  Event::BuildingEventDispatcher::Register(*this);
  Event::HomeWorldEventDispatcher::Register(*this);
  Event::EncounterEventDispatcher::Register(*this);
  ServerClock::SkipServerTime(Engine::DeviceClock::Utc());
  CreatePunchWeapon();

  if (!LoadFromStorage() && !Initialized) InitProfile();
  random_ = GameRandom(seed_);
  ServerClock::SkipServerTime(lastServerTime_);
  UpdateServerTime();
}

void PlayerProfileComponent::InitProfile() {
  IsNew = true;
  InitializeInventories();
  InitializeBlueprints();
  FindPlaceInTheWorld();
  RedeemStarterPack();
  Player.ApplyUpgrade(MetaData().GetPlayerLevelData(1), std::nullopt);
  InitializeXP();
  const auto sinceYearOne = Engine::DeviceClock::Local().time_since_epoch();
  seed_ = static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(sinceYearOne).count() % 1000);
  IsLoaded = true;
  Initialized = true;
  ProfileLoaded.Raise();
}

// For a profile that has none yet.
void PlayerProfileComponent::FindPlaceInTheWorld() {
  if (!CurrentWorldmap) CurrentWorldmap = MetaData().GetWorldmap("Progression");
  if (glm::length(BasePosition) < 0.00001f && Faction()) BasePosition = Faction()->HomebasePosition();
}

void PlayerProfileComponent::ResetProfile() {
  Player.Reset();
  SetCurrentEncounter(nullptr);
  ResetAllInventory();
  ResetAllCurrencies();
  ResetStatistics();
  Buildings.clear();
  Regions.clear();
  Encounters.clear();
  HQ = nullptr;
  UpdateStorageLimits();
  IsStarterPackRedeem = false;
  BasePosition = {0, 0, 0};
  InitProfile();
  if (auto* net = NetManager::Instance()) net->SaveProfile(*this, /*force=*/true);
}

void PlayerProfileComponent::ResetAllCurrencies() {
  NetManager* net = NetManager::Instance();
  if (!net) return;
  net->ResetCurrency("DC", 0);
  net->ResetCurrency("FC", 0);
  net->ResetCurrency("HC", 100);
  net->ResetCurrency("SC", 0);
}

void PlayerProfileComponent::ResetStatistics() {
  if (NetManager* net = NetManager::Instance()) net->ResetStatistic("grimoireLevel", 0);
}

void PlayerProfileComponent::SetCurrentSpecificEncounter(const std::string& id) {
  currentSpecificEncounter_ = id;
  MarkProfileAsChanged();
}

void PlayerProfileComponent::BuildingEventHandler_OnUpgradeBuilding(std::shared_ptr<HomebaseItemInstance> building) {
  LevelUpPlayerOnBuildingUpgrade(building.get());
  CheckForRegionStateChangeOnBuildingUpgrade(building.get());
}

void PlayerProfileComponent::BuildingEventHandler_OnRevealBuilding(std::shared_ptr<HomebaseItemInstance> building) {
  BuildingEventHandler_OnUpgradeBuilding(building);
  if (auto* net = NetManager::Instance()) net->ConfigurePushNotes();
}

void PlayerProfileComponent::HomeWorldEventHandler_OnEnterHomebase() {
  IsInHomebase = true;
  IsInWorldMap = IsIntoAnEncounter = false;
}

void PlayerProfileComponent::HomeWorldEventHandler_OnEnterWorldMap() {
  IsInWorldMap = true;
  IsInHomebase = IsIntoAnEncounter = false;
}

void PlayerProfileComponent::EncounterEventHandler_OnEncounterStarted(std::string id,
                                                                      std::shared_ptr<EncounterInstance>) {
  if (id.empty()) return;
  IsIntoAnEncounter = true;
  IsInHomebase = IsInWorldMap = false;
}

}  // namespace Game
