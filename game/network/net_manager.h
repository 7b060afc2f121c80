#pragma once

#include "game/network/client/net_configuration.h"
#include "game/network/live/net_live_content.h"
#include "game/network/live/net_world_status.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/net_records.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/social/net_private_messages.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_draws.h"
#include "game/network/store/net_inbox.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_rewards.h"
#include "game/network/store/net_trades.h"

namespace Game {

class PriorityTask;

// The game's one client of the backend. Each base is an area of what it does; this class keeps the connection: it logs
// in to the configuration's title, reads the configuration, logs in to the game's title, and begins again after a
// failure. See docs/network.md.
class NetManager final : public NetConfiguration,
                         public NetAccounts,
                         public NetRecords,
                         public NetCatalog,
                         public NetRewards,
                         public NetInventory,
                         public NetInbox,
                         public NetTrades,
                         public NetDraws,
                         public NetAds,
                         public NetLeaderboards,
                         public NetSeasons,
                         public NetLiveContent,
                         public NetWorldStatus,
                         public NetRooms,
                         public NetPrivateMessages {
 public:
  static NetManager* Instance();  // none where the game runs without a backend, as in tests of other things

  std::string ConfigAppID = "Configuration";  // the title that is asked first

  Engine::Event<bool> OnBackendConnected;  // after each login to the game's title: whether it succeeded
  bool IsDisconnected() const { return State() == ClientStates::Error && retryCount_ >= 2; }

  void OnFrame() override;

 private:
  void OnCreated() override;
  void OnStarted() override;
  void LoadingRemoteDataTask_TaskReady(PriorityTask& task);
  void OnAllScenesUnloaded(const std::vector<std::string>& scenes);

  void KeepAlive();
  void OnDisconnected(Engine::DisconnectCause cause) override;
  void WaitToRetry();

  void LogInToConfiguration();
  void FetchConfig();
  void OnConfigFetched(const Backend::FunctionResult& result);
  void OnConfigConnectionError(const Backend::Error& error);

  void LoginBackend();
  void OnBackendLoginSuccess(const Backend::Login& login);
  void OnBackendLoginFailure(const Backend::Error& error);

  float retryTimeElapsed_ = 0;
  int retryCount_ = 0;  // since the client was last connected
  float keepAliveTimeElapsed_ = 0;
};

}  // namespace Game
