#pragma once

#include <string>
#include <vector>

namespace Game {

// What players have behind them when they meet on a ./serve. Each has played his first hour by the marker, on the
// server in his own process: that is the same frame for frame, and takes no longer than the machine needs. Then their
// accounts and profiles have moved to the ./serve. A player's device is called like him, in small letters.
class FirstHours {
 public:
  struct Player {
    std::string Name;
    std::string ServerAddress;  // by which he will reach it
  };
  explicit FirstHours(const std::vector<Player>& players);
};

}  // namespace Game
