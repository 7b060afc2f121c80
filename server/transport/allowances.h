#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

namespace Server {

using SecondsClock = double (*)();  // counts from any moment

// So much each may cause at once, and so much a second from then on. It goes by his name, not by his line: who connects
// anew finds it as he has left it. Any thread may ask.
class Allowances {
 public:
  Allowances(double atOnce, double perSecond, SecondsClock clock)
      : perSecond_(perSecond), secondsToFill_(atOnce / perSecond), clock_(clock) {}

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

}  // namespace Server
