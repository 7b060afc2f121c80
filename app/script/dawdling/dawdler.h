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

  // To be asked every few seconds whether he wants to do something else. What that will be; nothing if he plays on.
  std::string_view Mood();
  void DoAsHeLikes();  // throws std::runtime_error when something keeps him from it

 private:
  struct Habit;
  static std::span<const Habit> Habits();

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
  void TapOneOf(std::span<const std::string_view> controls, bool (*isWanted)(const Engine::GameObject&) = nullptr);
  Engine::Vector2 PointNearMiddle();
  template <class List>
  const auto& OneOf(const List& list) {
    return *std::next(std::begin(list), random_.Range(0, static_cast<int>(std::size(list))));
  }

  Hand& hand_;
  Engine::Random random_;
  const Habit* mood_ = nullptr;
};

}  // namespace App
