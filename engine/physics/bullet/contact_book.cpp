/*
 * Gathers the pairs that touch during a step and turns the difference from the step before into
 * began, stayed and ended calls. Note fills now_ in any order; Tell sorts it, compares it with
 * before_, and keeps it as the next before_. So all of a step's notes must come before its single
 * Tell.
 */
#include "engine/physics/bullet/contact_book.h"

#include "engine/physics/bullet/physics_world.h"

namespace Engine {

ContactBook::Points ContactBook::Points::SeenFromTheOtherSide() const {
  Points turned = *this;
  for (size_t place = 0; place < count; ++place) turned.all[place].Normal = -all[place].Normal;
  return turned;
}

void ContactBook::Note(Collider& one, Collider& other, const Points& points) {
  const std::pair serials(PhysicsWorld::SerialOf(one), PhysicsWorld::SerialOf(other));
  // Gives a pair one key whichever side is noted first: serials 7 and 3 are stored as 3 and 7,
  // with the normals turned.
  if (serials.first > serials.second) return Note(other, one, points.SeenFromTheOtherSide());
  now_.push_back({serials, one, other, points});
}

void ContactBook::Tell() {
  // Sorting brings pairs that were noted twice together, and Holds needs the order for its binary
  // search. before_ has it from the last step.
  std::ranges::sort(now_, {}, &Pair::serials);
  const auto doubled = std::ranges::unique(now_, {}, &Pair::serials);
  now_.erase(doubled.begin(), doubled.end());
  for (const Pair& pair : before_) {
    if (!Holds(now_, pair)) Tell(pair, &Component::OnContactEnded, {});
  }
  for (const Pair& pair : now_) {
    Tell(pair, Holds(before_, pair) ? &Component::OnContactStayed : &Component::OnContactBegan, pair.points);
  }
  before_.swap(now_);
  now_.clear();
}

bool ContactBook::Holds(const std::vector<Pair>& pairs, const Pair& pair) {
  return std::ranges::binary_search(pairs, pair.serials, {}, &Pair::serials);
}

// A collider that was off in between has another serial, and its old contacts are over without a word.
void ContactBook::Tell(const Pair& pair, void (Component::*hook)(const Contact&), const Points& points) {
  const auto isStillOn = [](const Ref<Collider>& collider, uint64_t serial) {
    return collider && PhysicsWorld::SerialOf(*collider) == serial;
  };
  if (!isStillOn(pair.first, pair.serials.first) || !isStillOn(pair.second, pair.serials.second)) return;
  GameObject& first = pair.first->Object();
  GameObject& second = pair.second->Object();
  const bool isTrigger = pair.first->IsTrigger() || pair.second->IsTrigger();
  first.TellContact(hook, {second, isTrigger, std::span(points.all).first(points.count)});
  // The first object's hook may have destroyed the second collider or switched it off.
  if (!isStillOn(pair.second, pair.serials.second)) return;
  const Points turned = points.SeenFromTheOtherSide();
  second.TellContact(hook, {first, isTrigger, std::span(turned.all).first(turned.count)});
}

}  // namespace Engine
