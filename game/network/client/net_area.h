#pragma once

#include "engine/base/event.h"
#include "game/core/component_part.h"
#include "game/network/client/net_connection.h"

namespace Game {

// One subject of what the game asks of the backend. It knows the connection and those areas that it needs, and tells
// the others by its events.
class NetArea : public ComponentPart {
 public:
  using ErrorCallback = NetConnection::ErrorCallback;
  using CloudCallback = NetConnection::CloudCallback;

 protected:
  explicit NetArea(NetConnection& connection) : connection_(connection) {}

  NetConnection& connection_;
};

}  // namespace Game
