#pragma once

#include "engine/physics/colliders.h"

namespace Engine {

// Compares who touches whom in this step with the step before, and tells both sides: first what has ended, then the
// rest, each in the order in which the colliders were switched on.
class ContactBook {
 public:
  struct Points {
    std::array<ContactPoint, 4> all{};
    size_t count = 0;

    Points SeenFromTheOtherSide() const;
  };

  void Note(Collider& one, Collider& other, const Points& points);  // the normals point towards the first
  void Tell();

 private:
  struct Pair {
    std::pair<uint64_t, uint64_t> serials;  // the lower one first
    Ref<Collider> first, second;
    Points points;
  };
  static bool Holds(const std::vector<Pair>& pairs, const Pair& pair);
  static void Tell(const Pair& pair, void (Component::*hook)(const Contact&), const Points& points);

  std::vector<Pair> now_, before_;
};

}  // namespace Engine
