#pragma once

#include "server/transport/allowances.h"

namespace Server {

// What players may cause at the backend in a while. Anybody can make accounts, so those who come from one address are
// counted together, too.
struct Limits {
  explicit Limits(SecondsClock clock)
      : WorkOfPlayer(16e6, 500e3, clock),
        WorkOfAddress(64e6, 2e6, clock),
        AccountsOfAddress(40, 1.0 / 60, clock),
        PointsOfPlayer(100, 1.0 / 3, clock) {}

  Allowances WorkOfPlayer, WorkOfAddress;  // in bytes of requests
  Allowances AccountsOfAddress;            // a new player has two: one is the configuration's
  Allowances PointsOfPlayer;               // that he reports to leaderboards
};

}  // namespace Server
