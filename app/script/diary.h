#pragma once

#include <iosfwd>
#include <string>

#include "app/script/facts.h"

namespace App {

// Tells of a sitting as it goes on: each level that the player was in and each stay at home, with what it has brought
// him and cost him.
class Diary {
 public:
  explicit Diary(std::ostream& output) : output_(output) {}

  void Look();   // often enough to see each place
  void Close();  // tells of the last one

 private:
  void Begin(const std::string& place);

  std::ostream& output_;
  std::string place_;
  Facts before_;
  double begun_ = 0;
  bool hasFallen_ = false;
};

}  // namespace App
