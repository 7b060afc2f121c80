#include "game/network/net_manager.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/loading/known_tasks.h"
#include "game/loading/scene_changer.h"
#include "game/loading/task_manager_component.h"
#include "game/network/client/app_version.h"
#include "game/network/client/cloud_answers.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<NetManager>> theNetManager;

NetManager* NetManager::Instance() {
  return theNetManager->Get();
}

void NetManager::OnCreated() {
  *theNetManager = this;
  OnConfigReceived.Subscribe<&NetManager::ConfigReceived>(*this);
  if (auto* tasks = FindTasks()) {
    tasks->RegisterTaskListener<LoadingRemoteDataTask, &NetManager::LoadingRemoteDataTask_TaskReady>(*this);
  }
}

void NetManager::OnStarted() {
  ServerAddress = Engine::PublishedFilesAddress();
  JoinRoomService();
  ListenToTheDirectory();
  if (auto* tasks = FindTasks()) {
    tasks->RegisterPriorityTask(std::make_shared<LoadingRemoteDataTask>());
  }
  MoreAsync::FireAndForgetTask(StartPushMessages());
}

void NetManager::LoadingRemoteDataTask_TaskReady(PriorityTask&) {
  SetState(ClientStates::Config);
  SceneChanger().OnAllScenesUnloadedEvent.Subscribe<&NetManager::OnAllScenesUnloaded>(*this);
}

void NetManager::OnAllScenesUnloaded(const std::vector<std::string>&) {
  if (Connected()) RefreshCatalog();
}

void NetManager::OnFrame() {
  switch (State()) {
    case ClientStates::Config:
      return LogInToConfiguration();
    case ClientStates::Configuring:
      return KeepAlive();
    case ClientStates::Connected:
      RegisterPushToken();
      retryCount_ = 0;
      return KeepAlive();
    case ClientStates::Error:
      return WaitToRetry();
    default:
      return;
  }
}

void NetManager::KeepAlive() {
  keepAliveTimeElapsed_ += Engine::Time::Delta();
  if (keepAliveTimeElapsed_ < keepAliveInterval_) return;
  keepAliveTimeElapsed_ = 0;
  FetchConfig();
}

// What has ended the line to the rooms may have ended the backend too: it is asked at once.
void NetManager::OnDisconnected(Engine::DisconnectCause cause) {
  NetRooms::OnDisconnected(cause);
  keepAliveTimeElapsed_ = keepAliveInterval_;
}

void NetManager::WaitToRetry() {
  retryTimeElapsed_ += Engine::Time::Delta();
  if (retryTimeElapsed_ < retryInterval_) return;
  retryTimeElapsed_ = 0;
  ++retryCount_;
  SetState(ClientStates::Config);
}

void NetManager::LogInToConfiguration() {
  SetState(ClientStates::Configuring);
  backend_.SetTitle(ConfigAppID);
  // Whoever knows the device's identifier can log in as this player.
  Engine::Log::Information("Logging into config server {0} using id: ********", ConfigAppID);
  backend_.Send(
      Backend::LoginWithCustomId{.DeviceId = Engine::DeviceFacts::Get().UniqueIdentifier},
      [this](const Backend::Login&) { FetchConfig(); }, std::bind_front(&NetManager::OnConfigConnectionError, this));
}

void NetManager::FetchConfig() {
  CallCloudFunctionNow({"getConfig", {{"version", AppVersion::GetVersion()}}},
                       std::bind_front(&NetManager::OnConfigFetched, this),
                       std::bind_front(&NetManager::OnConfigConnectionError, this));
}

void NetManager::OnConfigFetched(const Backend::FunctionResult& result) {
  const std::optional<Engine::Json> document = CloudAnswers::DocumentUnderData(result.Result);
  if (!document || !ParseConfig(*document)) return;
  if (ConnectedToBackend() && !RoomAuthValues()) GetRoomAuthToken();

  if (!IsVersionAvailable()) {
    Engine::Log::Error("NetManager: The version is not available!");
    return OnUpgradeRequired.Raise();
  }
  if (State() == ClientStates::Configuring) {
    SetState(ClientStates::Connected);
    LoginBackend();
  }
  OnConfigReceived.Raise();
}

void NetManager::OnConfigConnectionError(const Backend::Error& error) {
  Engine::Log::Error("NetManager: Couldn't connect to config service: {0}", error.Report());
  EnterErrorState();
}

void NetManager::LoginBackend() {
  backend_.Send(Backend::LoginWithAndroidDeviceId{.DeviceId = Engine::DeviceFacts::Get().UniqueIdentifier},
                std::bind_front(&NetManager::OnBackendLoginSuccess, this),
                std::bind_front(&NetManager::OnBackendLoginFailure, this));
}

void NetManager::OnBackendLoginSuccess(const Backend::Login& login) {
  if (!Connected()) return;  // something else has failed meanwhile, and another login will follow
  Engine::Log::Information("Logged into {0} as player {1}", backendAppID_, login.PlayerId);
  BeginSession(login);
  OnBackendConnected.Raise(true);

  GetRoomAuthToken();
  LoadProfile();
  LoadInventory();
  FetchNews();
  ConfigurePushNotes();
  FetchGroup(/*force=*/false);
  FetchGachaData();
  FetchEvents();
  CheckDisplayName();
}

void NetManager::OnBackendLoginFailure(const Backend::Error& error) {
  Engine::Log::Error("NetManager: Couldn't log into {0}: {1}", backendAppID_, error.Report());
  EnterErrorState();
  OnBackendConnected.Raise(false);
}

}  // namespace Game
