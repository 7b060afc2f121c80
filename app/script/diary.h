#pragma once

#include <iosfwd>
#include <string>

#include "app/script/facts.h"

namespace App {

// Tells of a play as it goes on: each level that the player was in and each stay at home, with what the marker has
// advised him there, and what that has brought and cost. At the end it tells the same of the whole.
class Diary {
 public:
  explicit Diary(std::ostream& output) : output_(output) {}
  Diary(const Diary&) = delete;
  ~Diary();

  void Look();  // often enough to see each place

 private:
  void Begin(const std::string& place);
  void TellOfPlace();

  std::ostream& output_;
  std::string place_;
  Facts first_, before_;
  double firstWorth_ = 0;
  std::string advice_;  // all of it, in its order
  std::string lastAdvice_;
  double begun_ = 0;
  bool hasFallen_ = false;
  int places_ = 0, falls_ = 0;
};

}  // namespace App
