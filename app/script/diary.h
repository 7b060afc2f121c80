#pragma once

#include <iosfwd>
#include <string>

#include "app/script/facts.h"

namespace App {

// Tells of a play as it goes on: each level that the player was in and each stay at home, with what the marker has
// advised him there, and what that has brought and cost.
class Diary {
 public:
  explicit Diary(std::ostream& output) : output_(output) {}
  Diary(const Diary&) = delete;
  ~Diary() { TellOfPlace(); }

  void Look();  // often enough to see each place

 private:
  void Begin(const std::string& place);
  void TellOfPlace();

  std::ostream& output_;
  std::string place_;
  Facts before_;
  std::string advice_;  // all of it, in its order
  std::string lastAdvice_;
  double begun_ = 0;
  bool hasFallen_ = false;
};

}  // namespace App
