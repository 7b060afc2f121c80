#pragma once

#include "server/transport/allowances.h"

namespace Server {

// What players may cause at the backend in a while. Anybody can make accounts, so an address has only so many new ones.
struct Limits {
  explicit Limits(SecondsClock clock)
      : Work({2e6, 20e3}, {16e6, 500e3}, clock),
        StrangersWork({1e6, 100e3}, clock),
        AccountsOfAddress({40, 1.0 / 60}, clock),
        PointsOfPlayer({100, 1.0 / 3}, clock) {}

  PlayerAllowances Work;         // in bytes of requests; the busiest minute of a game takes 800 KB
  Allowances StrangersWork;      // likewise, by address: of those who can't say who they are
  Allowances AccountsOfAddress;  // a new player has two: one is the configuration's
  Allowances PointsOfPlayer;     // that he reports to leaderboards
};

}  // namespace Server
