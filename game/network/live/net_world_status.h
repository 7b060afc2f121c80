#pragma once

#include "engine/base/vectors.h"
#include "game/network/client/net_area.h"

namespace Game {

// The state of the world that all players share. The callers read the answers themselves.
class NetWorldStatus : public NetArea {
 public:
  explicit NetWorldStatus(NetConnection& connection) : NetArea(connection) {}

  void FetchFactionInfluence(CloudCallback successCallback, ErrorCallback errorCallback);
  void FetchBossStatus(CloudCallback successCallback, ErrorCallback errorCallback);
  void UpdateBossStatus(int damageDone, CloudCallback successCallback, ErrorCallback errorCallback);
  void RegisterBaseLocation(Engine::Vector3 location, CloudCallback successCallback, ErrorCallback errorCallback);

  // The backend has no such list: nothing is asked, and nothing raised.
  Engine::Event<const std::string&> OnBaseListFetched;
  void RequestBaseLocationList() {}
};

}  // namespace Game
