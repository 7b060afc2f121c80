#pragma once

#include "server/backend/call.h"

namespace Server {

// Of a player of the game, whatever the case of the id. Refuses an unknown one.
Backend::PlayerProfile AccountOf(Call& call, const std::string& playerId);

}  // namespace Server
