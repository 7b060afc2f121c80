#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "game/network/players/public_player_data.h"

namespace Game {

// The directory of other players. Their records lie in the profile; those that are missing or old are fetched, one
// after the other.
class PlayerManager : public Engine::Component {
 public:
  using PlayerData = PublicPlayerData;

  double PlayerRefreshDelay = 3600;  // seconds for which a record is served without asking the backend

  Engine::Event<std::shared_ptr<PlayerData>> OnPlayerFetched;
  Engine::Event<const std::string&> OnPlayerFetchFailed;

  // One of the events follows, perhaps inside the call. None does for an unknown player before the login.
  void FetchPublicUserdata(const std::string& backendID);
  std::shared_ptr<PlayerData> GetPlayerData(const std::string& backendID) const;  // fetches nothing

  void OnFrame() override;

 private:
  struct PlayerDataRequest {
    std::string BackendID;
    bool operator==(const PlayerDataRequest&) const = default;
  };
  static constexpr float requestInterval = 0.2f;
  static constexpr size_t mostRequests = 300;

  void OnCreated() override;
  Engine::Task<> Fetch(std::string backendID);
  void UpdateOrAddPlayer(const std::string& backendID, const Engine::OrderedMap<std::string, std::string>& records);
  void Forget(const std::string& backendID);

  std::deque<PlayerDataRequest> requests_;
  float elapsedRequestInterval_ = 0;
};

PlayerManager* FindPlayerDirectory();
PlayerManager& PlayerDirectory();

}  // namespace Game
