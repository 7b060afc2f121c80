#pragma once

#include "server/backend/call.h"

namespace Server {

// The keeper of the trade post has no account: the configuration says who he is and what he shows.
bool IsKeeper(const Call& call, const std::string& playerId);
Backend::Texts KeepersRecords(const Call& call);

}  // namespace Server
