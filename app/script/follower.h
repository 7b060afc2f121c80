#pragma once

#include "app/script/bearings.h"
#include "app/script/facts.h"
#include "app/script/fighter.h"

namespace Game {
class CharacterComponent;
struct Waypoint;
}  // namespace Game

namespace App {

// A player who knows nothing: he reads what he is told, walks to the marker, touches what it sits on, and defends
// himself. Each of his errands throws std::runtime_error, with where he is, once his patience is over.
class Follower {
 public:
  explicit Follower(
      Hand& hand, std::function<void()> look = [] {})
      : hand_(hand), look_(std::move(look)), walker_(hand), fighter_(hand, walker_) {}

  void FollowUntil(const Condition& goal, Patience patience);
  // Without skipping time. Answers for how long he has had nothing to do, in all that he has followed, and throws as
  // soon as he is lost. In each level, he may let "Auto" play until that is done.
  double FollowFor(double seconds, bool usesAuto);

  // In this level, or once he has found something, he lets himself be felled. What that did to the worth of his
  // belongings, when he has a weapon in hand again, and after how many seconds.
  struct Setback {
    double Before, After, Seconds;
  };
  Setback Fall(Patience patience);

  // To gather and to leave, he goes where the marker would lead, were it a quest's wish.
  void Gather(const std::string& resourceID, int quantity, Patience patience);
  void LeaveLevel(Patience patience);  // until the level is over; he closes no screen

 private:
  void Pursue(const std::function<bool()>& isDone, const std::function<void()>& goOn, Patience patience);
  void DoTheObvious();
  bool GoOnFoot(const Game::Waypoint& waypoint);
  bool LeaveItToAuto();
  bool AwaitView();
  bool Touch(std::optional<Engine::Vector2> point);
  void FillIn(const std::string& field, const std::string& text);
  void Idle();

  Hand& hand_;
  std::function<void()> look_;  // comes before each thing that he does
  Walker walker_;
  Fighter fighter_;
  Bearings bearings_;
  std::optional<Engine::Vector2> seenPoint_;  // of the world, at the last look
  int stillLooks_ = 0;                        // at which it has stood there
  int idleLooks_ = 0;                         // one after the other
  double idleSeconds_ = 0;
  bool skipsWaits_ = true, usesAuto_ = false;
  Engine::Ref<const Game::CharacterComponent> playedByAuto_;  // he himself, in the level where he has switched it on
};

}  // namespace App
