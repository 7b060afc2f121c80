/*
 * Sends the requests about the shared world as cloud functions and keeps no state of its own.
 * Arguments travel as members of a JSON object, empty where there are none. Both callbacks are
 * handed on untouched, so dealing with answers and failures is up to the caller.
 */
#include "game/network/live/net_world_status.h"

#include "game/core/log/slog.h"

namespace Game {

void NetWorldStatus::FetchFactionInfluence(CloudCallback successCallback, ErrorCallback errorCallback) {
  SLog::Log(LogCat::Backend, "FetchFactionInfluence");
  connection_.StartCloudFunctionRequest("fetchFactionInfluence", Engine::Json::object(), successCallback,
                                        errorCallback);
}

void NetWorldStatus::FetchBossStatus(CloudCallback successCallback, ErrorCallback errorCallback) {
  SLog::Log(LogCat::Backend, "FetchBossStatus");
  connection_.StartCloudFunctionRequest("fetchBossStatus", Engine::Json::object(), successCallback, errorCallback);
}

void NetWorldStatus::UpdateBossStatus(int damageDone, CloudCallback successCallback, ErrorCallback errorCallback) {
  SLog::Log(LogCat::Backend, "UpdateBossStatus");
  // The braces make an object of one member: 250 goes out as {"DamageDone": 250}.
  connection_.StartCloudFunctionRequest("updateBossStatus", {{"DamageDone", damageDone}}, successCallback,
                                        errorCallback);
}

void NetWorldStatus::RegisterBaseLocation(Engine::Vector3 location, CloudCallback successCallback,
                                          ErrorCallback errorCallback) {
  // The location goes as text, and the identifier is the one the connection has at the moment of
  // the call.
  connection_.StartCloudFunctionRequest("registerBaseLocation",
                                        {{"Id", connection_.BackendID()}, {"Location", Engine::ToText(location)}},
                                        successCallback, errorCallback);
}

}  // namespace Game
