#pragma once

#include "server/backend/call.h"

namespace Server {

std::string OwnRecord(Call& call, const std::string& name);  // empty when the player hasn't written it

}  // namespace Server
