#pragma once

#include <any>
#include <functional>
#include <string>

#include "game/network/client/request_chain.h"

namespace Game {

struct PublicPlayerData;

// Asks the directory for one player.
class PlayerDetailsRequest : public RequestChain {
 public:
  explicit PlayerDetailsRequest(std::string playerId) : PlayerID(std::move(playerId)) {}

  std::string PlayerID;
  std::shared_ptr<PublicPlayerData> PlayerData;          // none when the fetch has failed
  std::function<void(PlayerDetailsRequest&)> OnSuccess;  // is called then too
  std::any Object;                                       // whatever the caller wants to have back

  void ExecuteRequest() override;

 private:
  void Finish();
};

}  // namespace Game
