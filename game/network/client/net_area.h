#pragma once

#include "engine/base/event.h"
#include "game/network/client/net_connection.h"

namespace Game {

// One subject of what the game asks of the backend. It knows the connection and those areas that it needs, and tells
// the others by its events. Its coroutines and subscriptions end with it.
class NetArea : public virtual Engine::Referable, public Engine::TaskOwner {
 public:
  using ErrorCallback = NetConnection::ErrorCallback;
  using CloudCallback = NetConnection::CloudCallback;

  void End() {  // before the object itself is freed
    EndTasksForGood();
    EndLife();
  }

 protected:
  explicit NetArea(NetConnection& connection) : connection_(connection) {}

  NetConnection& connection_;
};

}  // namespace Game
