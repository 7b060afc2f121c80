#pragma once

#include "server/backend/call.h"

// Any member may bring in another who has consented, and may leave. Only the leader sends others away or ends the
// group.
namespace Server {

std::string AddToGroup(Call& call, const std::string& groupId, const std::string& playerId);  // answers his id
void RemoveFromGroup(Call& call, const std::string& groupId, const std::string& playerId);
void RemoveAllButLeader(Call& call, const std::string& groupId);

}  // namespace Server
