#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "engine/scene/game_object.h"

namespace Engine {

// Where many objects are. Their places lie side by side, so who looks for the nearest of a crowd needn't walk through
// the crowd itself.
class Whereabouts {
 public:
  Whereabouts() = default;
  Whereabouts(const Whereabouts&) = delete;
  Whereabouts& operator=(const Whereabouts&) = delete;

  void Add(GameObject& object);  // they are numbered from 0; who is destroyed stays where he was
  Vector3 operator[](size_t number) {
    Update();
    return places_[number];
  }

  struct Neighbour {
    size_t Number;
    float SquaredDistance;
  };
  // The first from that number on who is nearer than that, or the count of all.
  size_t NextWithin(float squaredDistance, Vector3 of, size_t from) {
    Update();
    while (from < places_.size() && !(SquaredDistance(places_[from], of) < squaredDistance)) ++from;
    return from;
  }
  // The nearest that is farther away than the last one. Of equally near ones, the first comes first.
  std::optional<Neighbour> Nearest(Vector3 to, Neighbour last = {0, -1});

 private:
  void Update() {
    if (!moved_.empty()) LookAgain();
  }
  void LookAgain();
  static float SquaredDistance(Vector3 a, Vector3 b) {
    const Vector3 way = a - b;
    return glm::dot(way, way);
  }

  struct Entry final : TransformWatcher {
    Entry(Whereabouts& list, GameObject& whose, size_t place) : all(list), object(whose), number(place) {}
    void OnMoved() override {
      if (!std::exchange(hasMoved, true)) all.moved_.push_back(this);
    }

    Whereabouts& all;
    Ref<GameObject> object;
    size_t number;
    bool hasMoved = false;
  };

  std::deque<Entry> entries_;
  std::vector<Entry*> moved_;
  std::vector<Vector3> places_;
};

}  // namespace Engine
