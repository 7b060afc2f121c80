#pragma once

#include "server/backend/call.h"

namespace Server {

// A secret by which a player is known for a while, to the backend or to rooms and chat. Only its hash is kept.
struct Ticket {
  enum class Purpose { Backend, Realtime };

  static std::string Issue(Call& call, Purpose purpose);  // to the call's player; answers the secret
  static std::optional<Ticket> Find(Database& database, const std::string& secret, Purpose purpose);

  std::string Player;
  std::string Title;
  Engine::DateTime End;
};

}  // namespace Server
