#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

namespace Server {

using SecondsClock = double (*)();  // counts from any moment

struct Allowance {
  double AtOnce, PerSecond;
};

// So much each may cause at once, and so much a second from then on. It goes by his name, not by his line: who connects
// anew finds it as he has left it. Any thread may ask.
class Allowances {
 public:
  Allowances(Allowance each, SecondsClock clock)
      : perSecond_(each.PerSecond), secondsToFill_(each.AtOnce / each.PerSecond), clock_(clock) {}

  // False when less is left to him; then nothing is taken. Who has no name takes what he likes.
  [[nodiscard]] bool Take(const std::string& name, double amount);

 private:
  void ForgetTheFull(double now);

  double perSecond_;
  double secondsToFill_;
  SecondsClock clock_;
  std::mutex mutex_;
  std::unordered_map<std::string, double> fullAt_;  // by name; who isn't here has all of it
  size_t mostNames_ = 1024;                         // before the next look for those who can be forgotten
};

// The same for players, of whom several may share an address. What a game needs each has to himself, whatever the
// others do. Only what goes beyond that also comes out of what they have together.
class PlayerAllowances {
 public:
  PlayerAllowances(Allowance needed, Allowance beyond, SecondsClock clock)
      : needed_(needed, clock),
        ofPlayers_(beyond, clock),
        ofAddresses_({greedyPlayers * beyond.AtOnce, greedyPlayers * beyond.PerSecond}, clock) {}

  [[nodiscard]] bool Take(const std::string& player, const std::string& address, double amount) {
    return needed_.Take(player, amount) || (ofPlayers_.Take(player, amount) && ofAddresses_.Take(address, amount));
  }

 private:
  static constexpr double greedyPlayers = 4;  // behind one address

  Allowances needed_, ofPlayers_, ofAddresses_;
};

}  // namespace Server
