#pragma once

#include <optional>
#include <string>

#include "engine/base/random.h"

namespace App {

// Makes up the steps of somebody who has no idea what he is doing.
class Fumbler {
 public:
  explicit Fumbler(uint64_t seed) : random_(seed) {}

  // One line of a script. Throws std::runtime_error once nothing could be tapped for a minute.
  std::string NextLine();

 private:
  std::string AnyPoint();
  std::string AnyControl();  // a point too; empty when none can be reached
  template <class List>
  auto OneOf(const List& list) {
    return *std::next(std::begin(list), random_.Range(0, static_cast<int>(std::size(list))));
  }

  Engine::Random random_;
  std::optional<double> lastWayOn_;
};

}  // namespace App
