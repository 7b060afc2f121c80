#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/random.h"
#include "engine/base/vectors.h"

namespace App {

// Makes up the steps of somebody who has no idea what he is doing. He is curious: what he has seldom touched draws him,
// so that he gets deep into the screens.
class Fumbler {
 public:
  explicit Fumbler(uint64_t seed) : random_(seed) {}

  struct Step {
    std::string Line;   // of a script
    std::string Aim{};  // what it touches
  };
  Step Next();  // throws std::runtime_error where there is no way on

 private:
  struct Thing {
    std::string Name;
    Engine::Vector2 Point;
  };
  using Things = std::vector<Thing>;

  static Things ControlsInReach();
  static Things ObjectsInReach();
  void WatchForDeadEnd(const Things& controls);
  Step Touch(const Things& controls);
  Step GetOn(const Things& controls);
  Step PressKeys();
  Thing Choose(const Things& things);  // any point when there are none
  Thing AnyPoint();
  template <class List>
  auto OneOf(const List& list) {
    return *std::next(std::begin(list), random_.Range(0, static_cast<int>(std::size(list))));
  }

  Engine::Random random_;
  std::map<std::string, int> touches_;  // by name
  std::set<std::string> lastControls_;
  std::optional<double> lastChange_;  // of the controls
};

}  // namespace App
