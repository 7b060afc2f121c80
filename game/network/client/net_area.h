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

  // For what may be carried out though its answer is lost: asks again once the client has connected anew. The backend
  // must know the request when it hears it twice.
  template <class Ask>
  std::invoke_result_t<Ask> UntilAnswered(Ask ask) {
    while (true) {
      try {
        co_return co_await ask();
      } catch (const BackendFailure& failure) {
        if (!failure.IsLineLost()) throw;
      }
      connection_.EnterErrorState();
    }
  }

  NetConnection& connection_;
};

}  // namespace Game
