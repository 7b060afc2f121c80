/*
 * Builds curves from keys with slopes and evaluates the cubic between the two keys around a time.
 * The constructor sorts the keys, and the binary search in Evaluate relies on that order.
 */
#include "engine/base/curve.h"

#include <algorithm>

namespace Engine {

static float SlopeBetween(Vector2 from, Vector2 to) {
  return to.x == from.x ? 0 : (to.y - from.y) / (to.x - from.x);
}

// The harmonic mean: 1 and 3 give 2 * 3 / 4 = 1.5. A flat side or a change of direction gives 0,
// which also avoids dividing by 0.
float CalmSlope(float before, float after) {
  return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
  std::ranges::stable_sort(keys_, {}, &Key::Time);
}

Curve Curve::EaseInOut(Vector2 from, Vector2 to) {
  return Through({from, to});
}

Curve Curve::Linear(Vector2 from, Vector2 to) {
  const float slope = SlopeBetween(from, to);
  return Curve({{from.x, from.y, slope, slope}, {to.x, to.y, slope, slope}});
}

Curve Curve::Through(std::initializer_list<Vector2> points) {
  std::vector<Key> keys;
  for (const Vector2* point = points.begin(); point != points.end(); ++point) {
    // The ends lie flat, which also keeps point[-1] and point[1] inside the list.
    const bool isAnEnd = point == points.begin() || point + 1 == points.end();
    const float slope = isAnEnd ? 0 : CalmSlope(SlopeBetween(point[-1], *point), SlopeBetween(*point, point[1]));
    keys.push_back({point->x, point->y, slope, slope});
  }
  return Curve(std::move(keys));
}

float Curve::Evaluate(float time) const {
  if (keys_.empty()) return 0;
  // The first key later than time, so span is above 0 even where keys share a time.
  const auto next = std::ranges::upper_bound(keys_, time, {}, &Key::Time);
  if (next == keys_.begin()) return next->Value;
  const Key& last = next[-1];
  if (next == keys_.end()) return last.Value;
  const float span = next->Time - last.Time;
  return Hermite(last.Value, last.OutSlope * span, next->Value, next->InSlope * span, (time - last.Time) / span);
}

}  // namespace Engine
