/*
 * Logs in to the backend in steps that OnFrame drives by the connection's state. Config sends the
 * login to the configuration's title, Configuring waits for a configuration that admits this
 * version, and on reaching Connected the game's title is logged in to and the areas load their
 * data. A failure other than an older server leads to Error, from where a timer goes back to
 * Config. While configuring or connected, the configuration is fetched again at intervals, which
 * also shows whether the backend still answers. The areas are built in the constructor, owned by
 * areas_ and ended together.
 */
#include "game/network/net_manager.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/device_facts.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/core/services.h"
#include "game/loading/known_tasks.h"
#include "game/loading/scene_changer.h"
#include "game/loading/task_manager_component.h"
#include "game/network/client/app_version.h"
#include "game/network/client/cloud_answers.h"
#include "game/network/client/net_configuration.h"
#include "game/network/live/net_live_content.h"
#include "game/network/live/net_world_status.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/net_records.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/social/group_messages.h"
#include "game/network/social/net_groups.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_draws.h"
#include "game/network/store/net_inbox.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_rewards.h"
#include "game/network/store/net_store.h"
#include "game/network/store/net_trades.h"
#include "game/profile/player_profile_component.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<NetManager>> theNetManager;

NetManager* FindNet() {
  return theNetManager->Get();
}

NetManager& Net() {
  return Existing(FindNet());
}

template <class Area, class... Siblings>
Area& NetManager::Add(Siblings&... siblings) {
  auto area = std::make_unique<Area>(*connection_, siblings...);
  // Taken before the move; the area itself stays where it is on the heap, so the reference holds
  // while areas_ grows.
  Area& added = *area;
  areas_.push_back(std::move(area));
  return added;
}

// Members are initialised in the order of the header, not of this list, so an area has to be
// declared after those it is given: Rewards after Catalog, Inventory and Store. Otherwise it would
// be handed a reference that isn't bound yet.
NetManager::NetManager()
    : connection_(std::make_unique<NetConnection>()),
      Connection(*connection_),
      Configuration(Add<NetConfiguration>()),
      Records(Add<NetRecords>()),
      Accounts(Add<NetAccounts>(Records)),
      Catalog(Add<NetCatalog>()),
      Inventory(Add<NetInventory>(Catalog)),
      Store(Add<NetStore>(Catalog, Inventory)),
      Rewards(Add<NetRewards>(Catalog, Inventory, Store)),
      Inbox(Add<NetInbox>(Catalog, Inventory)),
      Trades(Add<NetTrades>(Catalog)),
      Draws(Add<NetDraws>()),
      Ads(Add<NetAds>(Configuration, Store)),
      Leaderboards(Add<NetLeaderboards>(Rewards)),
      Seasons(Add<NetSeasons>(Inventory, Rewards, Leaderboards)),
      LiveContent(Add<NetLiveContent>(Configuration)),
      WorldStatus(Add<NetWorldStatus>()),
      Rooms(Add<NetRooms>(Configuration, Accounts)),
      Groups(Add<NetGroups>()),
      Encounters(Add<NetEncounters>(Rooms, LiveContent, Groups)) {
  Catalog.OnCatalogUpdated.Subscribe<&NetRewards::GetRewardsStore>(Rewards);
  Catalog.OnCatalogUpdated.Subscribe<&NetInventory::HandleInventory>(Inventory);
  Rewards.OnRewardsStoreLoaded.Subscribe(Seasons, [this] { Seasons.FetchSeasonData(/*force=*/false); });
}

// Defined here because the header only declares the connection and the areas, and destroying them
// needs their full types.
NetManager::~NetManager() = default;

void NetManager::OnCreated() {
  *theNetManager = this;
  Encounters.EncounterParent = Object();
  // Listening begins here, while the task is only registered in OnStarted, so its report can't be
  // missed.
  if (auto* tasks = FindTasks()) {
    tasks->RegisterTaskListener<LoadingRemoteDataTask, &NetManager::LoadingRemoteDataTask_TaskReady>(*this);
  }
}

void NetManager::OnStarted() {
  Configuration.ServerAddress = Engine::PublishedFilesAddress();
  if (auto* profile = FindProfile()) {
    profile->ProfileLoaded.Subscribe<&NetInventory::RepeatReportsOfLastRun>(Inventory);
  }
  Rooms.JoinRoomService();
  Engine::RoomClient::Main().AddListener(*this);
  Groups.ListenToTheDirectory();
  // No login starts here: the task's report sets the state to Config, and the next OnFrame acts on
  // it.
  if (auto* tasks = FindTasks()) {
    tasks->RegisterPriorityTask(std::make_shared<LoadingRemoteDataTask>());
  }
  MoreAsync::FireAndForgetTask(Accounts.StartPushMessages());
}

void NetManager::OnDestroyed() {
  // Each area is ended while its siblings still exist; they are freed only with the manager.
  for (const std::unique_ptr<NetArea>& area : areas_) area->End();
}

void NetManager::LoadingRemoteDataTask_TaskReady(PriorityTask&) {
  Connection.SetState(ClientStates::Config);
  SceneChanger().OnAllScenesUnloadedEvent.Subscribe<&NetManager::OnAllScenesUnloaded>(*this);
}

void NetManager::OnAllScenesUnloaded(const std::vector<std::string>&) {
  if (Connection.Connected()) Catalog.RefreshCatalog();
}

bool NetManager::IsDisconnected() const {
  // True from the third failure in a row: two retries have been counted by then. During a retry
  // the state isn't Error, so the answer is false for that time.
  return Connection.State() == ClientStates::Error && retryCount_ >= 2;
}

void NetManager::ChatManager_OnPrivateMessageReceived(const std::string& sender, const std::string& message,
                                                      const std::string& /*channelName*/) {
  // An invitation is recognised anywhere in the text and is looked for first, a win only by its
  // opening. What fits none is dropped.
  if (message.find("Invite_") != std::string::npos) return Encounters.HandleInvite({sender, message});
  if (message.starts_with(NetEncounters::openingOfWin)) return NetEncounters::HandleWin(sender, message);
  if (const auto aboutGroup = GroupMessages::Read(sender, message)) Groups.HandleGroupMessage(sender, *aboutGroup);
}

Engine::Task<IBackendDraws::Results> NetManager::DrawFromGacha(std::string gachaId, int playerLevel,
                                                               int encounterLevel) {
  return Draws.DrawFromGacha(std::move(gachaId), playerLevel, encounterLevel);
}
Engine::Task<IBackendDraws::Results> NetManager::DrawFromLootTableGroup(std::string tableId) {
  return Draws.DrawFromLootTableGroup(std::move(tableId));
}

void NetManager::OnFrame() {
  switch (Connection.State()) {
    case ClientStates::Config:
      return LogInToConfiguration();
    case ClientStates::Configuring:
      return KeepAlive();
    case ClientStates::Connected:
      Accounts.RegisterPushToken();
      // A frame in this state is enough, even if the login to the game's title is still
      // unanswered.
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
  if (keepAliveTimeElapsed_ < Configuration.KeepAliveInterval()) return;
  keepAliveTimeElapsed_ = 0;
  FetchConfig();
}

// What has ended the line to the rooms may have ended the backend too: it is asked at once.
void NetManager::OnDisconnected(Engine::DisconnectCause) {
  // A full interval makes the test in KeepAlive pass on its next call.
  keepAliveTimeElapsed_ = Configuration.KeepAliveInterval();
}

void NetManager::WaitToRetry() {
  retryTimeElapsed_ += Engine::Time::Delta();
  if (retryTimeElapsed_ < Configuration.RetryInterval()) return;
  retryTimeElapsed_ = 0;
  ++retryCount_;
  Connection.SetState(ClientStates::Config);
}

void NetManager::LogInToConfiguration() {
  // Set before the request goes out, or the next frame would find Config again and send a second
  // login.
  Connection.SetState(ClientStates::Configuring);
  Connection.SetTitle(ConfigAppID);
  // Whoever knows the device's identifier can log in as this player.
  Engine::Log::Information("Logging into config server {0} using id: ********", ConfigAppID);
  Connection.SendNow(
      Backend::LoginWithCustomId{.DeviceId = Engine::DeviceFacts::Get().UniqueIdentifier},
      [this](const Backend::Login&) { FetchConfig(); }, std::bind_front(&NetManager::OnConfigConnectionError, this));
}

void NetManager::FetchConfig() {
  Connection.CallCloudFunctionNow({"getConfig", {{"version", AppVersion::GetVersion()}}},
                                  std::bind_front(&NetManager::OnConfigFetched, this),
                                  std::bind_front(&NetManager::OnConfigConnectionError, this));
}

void NetManager::OnConfigFetched(const Backend::FunctionResult& result) {
  const std::optional<Engine::Json> document = CloudAnswers::DocumentUnderData(result.Result);
  // The state stays as it is, and KeepAlive asks again after its interval.
  if (!document || !Configuration.ParseConfig(*document)) return;
  if (Connection.ConnectedToBackend() && !Rooms.RoomAuthValues()) Rooms.GetRoomAuthToken();

  // A refused version doesn't get from Configuring to Connected, and the event is raised anew with
  // each such answer.
  if (!Configuration.IsVersionAvailable()) {
    Engine::Log::Error("NetManager: The version is not available!");
    return Configuration.OnUpgradeRequired.Raise();
  }
  // Only the first configuration after a login moves on; later ones just raise the event below.
  // Connected is set before LoginBackend, because OnBackendLoginSuccess drops an answer that finds
  // the connection in another state.
  if (Connection.State() == ClientStates::Configuring) {
    Connection.SetState(ClientStates::Connected);
    LoginBackend();
  }
  Configuration.OnConfigReceived.Raise();
}

void NetManager::OnConfigConnectionError(const Backend::Error& error) {
  Engine::Log::Error("NetManager: Couldn't connect to config service: {0}", error.Report());
  // An older server did answer, so it counts as no failure: retryCount_ stays, and polling goes on
  // in Configuring.
  if (error.Code != Backend::ErrorCode::ServerIsOlder) return Connection.EnterErrorState();
  Connection.SetState(ClientStates::Configuring);  // it is asked again now and then
  Configuration.RefuseOlderServer();
}

void NetManager::LoginBackend() {
  Connection.SendNow(Backend::LoginWithAndroidDeviceId{.DeviceId = Engine::DeviceFacts::Get().UniqueIdentifier},
                     std::bind_front(&NetManager::OnBackendLoginSuccess, this),
                     std::bind_front(&NetManager::OnBackendLoginFailure, this));
}

void NetManager::OnBackendLoginSuccess(const Backend::Login& login) {
  if (!Connection.Connected()) return;  // something else has failed meanwhile, and another login will follow
  Engine::Log::Information("Logged into {0} as player {1}", Configuration.BackendAppID(), login.PlayerId);
  // Asked before BeginSession, which would change the answer.
  const bool isFirst = !Connection.ConnectedToBackend();
  Connection.BeginSession(login);
  OnBackendConnected.Raise(true);

  // These run after every login to the game's title, so again after a reconnection; the call at
  // the end is for the first alone.
  Rooms.GetRoomAuthToken();
  Records.LoadProfile();
  Inventory.LoadInventory();
  LiveContent.FetchNews();
  Accounts.ConfigurePushNotes();
  Groups.FetchGroup(/*force=*/false);
  Draws.FetchGachaData();
  LiveContent.FetchEvents();
  Leaderboards.FetchLeaderboardData();
  Accounts.CheckDisplayName();
  if (isFirst) Encounters.AwaitCallBackAfterRestart();
}

void NetManager::OnBackendLoginFailure(const Backend::Error& error) {
  Engine::Log::Error("NetManager: Couldn't log into {0}: {1}", Configuration.BackendAppID(), error.Report());
  // The state comes first, so listeners already find Error. The retry starts over with the
  // configuration's title.
  Connection.EnterErrorState();
  OnBackendConnected.Raise(false);
}

}  // namespace Game
