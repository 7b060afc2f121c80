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
  // The nearest that is farther away than the last one. Of equally near ones, the first comes first.
  std::optional<Neighbour> Nearest(Vector3 to, Neighbour last = {0, -1});

 private:
  void Update() {
    if (!moved_.empty()) LookAgain();
  }
  void LookAgain();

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
