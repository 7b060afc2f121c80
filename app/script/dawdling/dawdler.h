#pragma once

#include <span>
#include <string>
#include <string_view>

#include "app/script/hand.h"
#include "engine/base/random.h"

namespace App {

// What people do when they don't play on: they read, rest, look round and change their minds.
class Dawdler {
 public:
  Dawdler(Hand& hand, uint64_t seed) : hand_(hand), random_(seed) {}

  double SecondsUntilNextPause();
  // One habit that he can have where he is. Answers what it was, and what has kept him from it; nothing while there is
  // none.
  std::string DoSomethingElse();

 private:
  struct Habit;
  static std::span<const Habit> Habits();
  const Habit* Choose();

  void Read();
  void PutGameAside();
  void CloseScreen();
  void Browse();
  void Stroll();
  void MoveBuilding();
  void EndWorkForGems();
  void TrackAnotherQuest();
  void LookAtMap();
  void DragMap();
  void EnterAnotherPlace();

  void Rest(float fewest, float most);  // in seconds; mostly it takes him the fewer
  void Tap(const std::string& target);  // throws std::runtime_error when he can't
  void TapOneOf(std::span<const std::string_view> controls);
  Engine::Vector2 PointNearMiddle();
  template <class List>
  const auto& OneOf(const List& list) {
    return *std::next(std::begin(list), random_.Range(0, static_cast<int>(std::size(list))));
  }

  Hand& hand_;
  Engine::Random random_;
};

}  // namespace App
