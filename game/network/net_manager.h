#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/online/rooms/room_listener.h"
#include "engine/scene/component.h"
#include "game/items/gacha/backend_draws.h"

namespace Engine::Backend {
struct Error;
struct FunctionResult;
struct Login;
}  // namespace Engine::Backend

namespace Game {

class NetAccounts;
class NetAds;
class NetArea;
class NetCatalog;
class NetConfiguration;
class NetConnection;
class NetDraws;
class NetEncounters;
class NetGroups;
class NetInbox;
class NetInventory;
class NetLeaderboards;
class NetLiveContent;
class NetRecords;
class NetRewards;
class NetRooms;
class NetSeasons;
class NetStore;
class NetTrades;
class NetWorldStatus;
class PriorityTask;

// The game's one client of the backend. It has an area for each subject, whose header its callers include, and logs in:
// to the configuration's title, reads the configuration, logs in to the game's title, and begins again after a failure.
class NetManager final : public Engine::Component, public Engine::IRoomListener, public IBackendDraws {
  // These lie first, because the references below lead into them.
  std::unique_ptr<NetConnection> connection_;
  std::vector<std::unique_ptr<NetArea>> areas_;

 public:
  NetManager();
  ~NetManager() override;

  NetConnection& Connection;
  NetConfiguration& Configuration;
  NetRecords& Records;
  NetAccounts& Accounts;

  NetCatalog& Catalog;
  NetInventory& Inventory;
  NetStore& Store;
  NetRewards& Rewards;
  NetInbox& Inbox;
  NetTrades& Trades;
  NetDraws& Draws;
  NetAds& Ads;

  NetLeaderboards& Leaderboards;
  NetSeasons& Seasons;
  NetLiveContent& LiveContent;
  NetWorldStatus& WorldStatus;

  NetRooms& Rooms;
  NetGroups& Groups;
  NetEncounters& Encounters;

  std::string ConfigAppID = "Configuration";  // the title that is asked first

  Engine::Event<bool> OnBackendConnected;  // after each login to the game's title: whether it succeeded
  bool IsDisconnected() const;

  // Invitations and the affairs of groups travel as private chat messages.
  void ChatManager_OnPrivateMessageReceived(const std::string& sender, const std::string& message,
                                            const std::string& channelName);

  // Hooks that write nothing
  static void SynchLog(std::string_view) {}
  static void SynchWarning(std::string_view) {}

  void OnFrame() override;

 private:
  template <class Area, class... Siblings>
  Area& Add(Siblings&... siblings);

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;
  void LoadingRemoteDataTask_TaskReady(PriorityTask& task);
  void OnAllScenesUnloaded(const std::vector<std::string>& scenes);

  Engine::Task<Results> DrawFromGacha(std::string gachaId, int playerLevel, int encounterLevel) override;
  Engine::Task<Results> DrawFromLootTableGroup(std::string tableId) override;

  void KeepAlive();
  void OnDisconnected(Engine::DisconnectCause cause) override;
  void WaitToRetry();

  void LogInToConfiguration();
  void FetchConfig();
  void OnConfigFetched(const Engine::Backend::FunctionResult& result);
  void OnConfigConnectionError(const Engine::Backend::Error& error);

  void LoginBackend();
  void OnBackendLoginSuccess(const Engine::Backend::Login& login);
  void OnBackendLoginFailure(const Engine::Backend::Error& error);

  float retryTimeElapsed_ = 0;
  int retryCount_ = 0;  // since the client was last connected
  float keepAliveTimeElapsed_ = 0;
};

// The game's client; none where it runs without a backend, as in tests of other things.
NetManager* FindNet();
NetManager& Net();  // for code that only runs once there is one

}  // namespace Game
