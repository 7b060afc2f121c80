#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/base/vectors.h"

namespace Engine {

// A number that changes smoothly with time, through a few keys. Before the first and after the last it stands still.
class Curve {
 public:
  struct Key {
    float Time = 0;
    float Value = 0;
    float InSlope = 0;
    float OutSlope = 0;
  };

  Curve() = default;  // without keys it is 0 everywhere
  explicit Curve(std::vector<Key> keys);
  static Curve EaseInOut(Vector2 from = {0, 0}, Vector2 to = {1, 1});  // points are (time, value)
  static Curve Linear(Vector2 from = {0, 0}, Vector2 to = {1, 1});
  // Through the points, in the order of time, without swinging beyond them: Through({{0, 0}, {0.7, 1.1}, {1, 1}})
  static Curve Through(std::initializer_list<Vector2> points);

  float Evaluate(float time) const;
  std::span<const Key> Keys() const { return keys_; }
  float LastTime() const { return keys_.empty() ? 0 : keys_.back().Time; }

 private:
  std::vector<Key> keys_;
};

// The slope at a key, between straight lines of these slopes, with which a curve doesn't swing beyond its keys.
float CalmSlope(float before, float after);

// The cubic between two values, whose slopes count by the whole way.
template <class T>
T Hermite(T from, T fromSlope, T to, T toSlope, float part) {
  const float rest = 1 - part;
  return from + (to - from) * (part * part * (3 - 2 * part)) + (fromSlope * rest - toSlope * part) * (part * rest);
}

}  // namespace Engine
