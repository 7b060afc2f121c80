/*
 * Answers what the ground is like at a point: its height, its colours, and how far it is to a
 * path, water or crust. Whatever is put on the ground becomes a mark, a line with a radius, and is
 * copied into each grid cell it can affect, so that a question looks at one cell instead of at
 * every mark. Distances come first, roughened by noise; heights, cover and paints are then blended
 * from them. Adding a mark changes the answers, so marks belong before anything that is built from
 * those.
 */
#include "content/kit/scenery/ground.h"

#include <cmath>

#include "content/kit/noise.h"

namespace Game::Kit {

// Also the answer when no mark is near, so thresholds on these distances have to stay below it to
// mean anything.
static constexpr float markReach = 2;  // beyond its rim a mark changes nothing
static constexpr float markCell = 3;

static int MarkCellOf(float metres) {
  // Rounds down also below 0: -0.5 is in cell -1. A bare cast would put it in cell 0 and make that
  // twice as wide.
  return static_cast<int>(std::floor(metres / markCell));
}
static int64_t KeyOfMarkCell(int column, int row) {
  // The row goes through uint32_t, or the sign of a negative one would overwrite the column's
  // bits.
  return static_cast<int64_t>(column) << 32 | static_cast<uint32_t>(row);
}

// The remainders keep the offset below 1500, where floats are still fine enough for noise. Seed
// 100 gives (3 * 13, 11 * 17) = (39, 187).
Ground::Ground(const Kit::Climate& climate, Plot whole, Plot played, uint32_t seed)
    : climate_(climate), whole_(whole), played_(played), noiseOffset_(seed % 97 * 13, seed % 89 * 17) {}

void Ground::AddPath(const std::vector<Vector2>& points, float width) {
  // One mark for each stretch. Their round ends overlap, so a bend has no gap; fewer than two
  // points add nothing.
  for (size_t i = 1; i < points.size(); ++i) Add({Kind::Path, points[i - 1], points[i], width / 2});
}
void Ground::AddYard(Vector2 middle, float radius) {
  // A line without length is a disc.
  Add({Kind::Path, middle, middle, radius});
}
void Ground::AddPond(Vector2 from, Vector2 to, float radius) {
  Add({Kind::Pond, from, to, radius});
}
void Ground::Darken(Vector2 middle, float radius, float strength) {
  Add({Kind::Shade, middle, middle, radius, strength});
}
void Ground::Cover(Vector2 from, Vector2 to, float radius, Paint paint) {
  Add({Kind::Cover, from, to, radius, 1, paint});
}
void Ground::Crust(Vector2 from, Vector2 to, float radius, Paint paint) {
  Add({Kind::Crust, from, to, radius, 1, paint});
}

void Ground::AddMarksOf(const Ground& other, Vector2 offset) {
  // The other must not be this ground itself, as Add grows marks_ during the loop. Plots, seed and
  // undergrowth are not taken over.
  for (Mark mark : other.marks_) {
    mark.from += offset;
    mark.to += offset;
    Add(mark);
  }
}

void Ground::Add(const Mark& mark) {
  // The remembered answers may be wrong now. An empty one has NAN for its point, which equals
  // nothing, so it is reckoned anew.
  toPath_ = toWater_ = toCrust_ = shade_ = {};
  marks_.push_back(mark);
  // Shade ends at its rim, while the others are still felt beyond theirs.
  const float reach = mark.radius + (mark.kind == Kind::Shade ? 0 : markReach);
  // A yard at (4, 4) with radius 1 reaches from 1 to 7 both ways, so it is filed in cells 0 to 2
  // of each direction, nine in all.
  const Vector2 least = glm::min(mark.from, mark.to) - reach, most = glm::max(mark.from, mark.to) + reach;
  for (int column = MarkCellOf(least.x); column <= MarkCellOf(most.x); ++column) {
    for (int row = MarkCellOf(least.y); row <= MarkCellOf(most.y); ++row) {
      marksByCell_[KeyOfMarkCell(column, row)][static_cast<size_t>(mark.kind)].push_back(mark);
    }
  }
}

const std::vector<Ground::Mark>& Ground::MarksNear(Kind kind, Vector2 point) const {
  static const std::vector<Mark> none;
  const auto found = marksByCell_.find(KeyOfMarkCell(MarkCellOf(point.x), MarkCellOf(point.y)));
  // The reference holds until the next mark is added, which may move the vector.
  return found == marksByCell_.end() ? none : found->second[static_cast<size_t>(kind)];
}

float Ground::Mark::DistanceTo(Vector2 point) const {
  const Vector2 line = to - from;
  // The nearest place on the line, from 0 at one end to 1 at the other. Without length it would be
  // 0 / 0.
  const float way = from == to ? 0 : std::clamp(glm::dot(point - from, line) / glm::dot(line, line), 0.f, 1.f);
  return glm::distance(point, from + line * way) - radius;
}

float Ground::DistanceTo(Kind kind, Vector2 point) const {
  float nearest = markReach;
  // The nearest mark counts, so overlapping ones merge into one shape.
  for (const Mark& mark : MarksNear(kind, point)) nearest = std::min(nearest, mark.DistanceTo(point));
  return nearest;
}

float Ground::DistanceToPath(Vector2 point) const {
  return Once(toPath_, point, [&] {
    const float metres = DistanceTo(Kind::Path, point);
    // Noise frays the edge. An untouched markReach means that no mark is near, so it stays exact
    // and costs no noise.
    return metres == markReach ? metres : metres + Variation(point, 0.8f) * 0.22f + Variation(point, 2.1f) * 0.08f;
  });
}

float Ground::DistanceToWater(Vector2 point) const {
  return Once(toWater_, point, [&] {
    const float metres = DistanceTo(Kind::Pond, point);
    return metres == markReach ? metres : metres + Variation(point, 0.55f) * 0.25f;
  });
}

float Ground::DistanceToCrust(Vector2 point) const {
  return Once(toCrust_, point, [&] {
    const float metres = DistanceTo(Kind::Crust, point);
    return metres == markReach ? metres : metres + Variation(point, 0.6f) * 0.5f + Variation(point, 1.5f) * 0.16f;
  });
}

float Ground::DistanceToPlay(Vector2 point) const {
  // 0 anywhere within, never below, and without the limit that the other distances have.
  return glm::distance(point, glm::clamp(point, played_.Least, played_.Most));
}

float Ground::ShareOfCover(const Mark& cover, Vector2 point) const {
  // The wobble is at most a fifth of the radius, so that it can't eat up a small patch: 0.2 for
  // radius 1, 0.6 from radius 3 on.
  return Ramp(0.3f, -0.35f, cover.DistanceTo(point) + Variation(point, 0.6f) * std::min(cover.radius * 0.2f, 0.6f));
}

float Ground::CoverAt(Vector2 point) const {
  float share = DistanceToCrust(point) < 0 ? 1 : 0;
  for (const Mark& mark : MarksNear(Kind::Cover, point)) share = std::max(share, ShareOfCover(mark, point));
  return share;
}

float Ground::ShadeAt(Vector2 point) const {
  return Once(shade_, point, [&] {
    float light = 1;
    for (const Mark& mark : MarksNear(Kind::Shade, point)) {
      // Shades multiply the light that is left, so two of 0.6 make 1 - 0.4 * 0.4 = 0.84 and no
      // number of them passes 1. Each is at its full strength from 0.3 of its radius inwards.
      light *= 1 - mark.strength * Ramp(0, -0.7f * mark.radius, mark.DistanceTo(point));
    }
    return 1 - light;
  });
}

float Ground::Variation(Vector2 point, float frequency) const {
  return Noise(point + noiseOffset_, frequency);
}

// Even at the ends in the south and the north, where another ground may go on.
Vector3 Ground::PointAt(Vector2 point) const {
  // 1 at either end and 0 from 1.6 metres inwards. It takes out the path's dip and the hill's
  // noise, which differ from ground to ground.
  const float evenness = Ramp(1.6f, 0, std::min(point.y - whole_.Least.y, whole_.Most.y - point.y));
  const float hollow = 0.5f * Ramp(0.4f, -0.55f, DistanceToWater(point)) +
                       0.04f * Ramp(0.2f, -0.3f, DistanceToPath(point)) * (1 - evenness);
  // Not at a pond, whose bed would be lifted out of the water.
  const float rise = Ramp(2, 7, DistanceToPlay(point)) * Ramp(0.4f, 3, DistanceToWater(point));
  const float hill = rise > 0 ? (Variation(point, 0.25f) * 0.25f * (1 - evenness) + 0.25f) * rise : 0;
  return {point.x, hill - hollow, point.y};
}

Paint Ground::TurfAt(Vector2 point) const {
  // Later blends lie over earlier ones, so the edges of paths and crusts still show in the darker
  // outskirts.
  const Paint turf = climate_.Turf.At(0.58f + Variation(point, 0.17f) * 0.42f + Variation(point, 0.6f) * 0.14f)
                         .Towards(climate_.DryTurf, Ramp(0.3f, 0.9f, Variation(point + 9.f, 0.3f)) * 0.55f)
                         .Towards(climate_.Outskirts, Ramp(0, 6.5f, DistanceToPlay(point)) * 0.85f)
                         .Towards(climate_.DryTurf, Ramp(0.7f, 0, DistanceToPath(point)) * 0.28f)
                         .Towards(climate_.Outskirts, Ramp(0.7f, 0, DistanceToCrust(point)) * 0.3f);
  return Weathered(turf, point);
}

Paint Ground::PathAt(Vector2 point) const {
  return Weathered(climate_.Path.At(Ramp(0, -0.6f, DistanceToPath(point)) + Variation(point, 1.1f) * 0.3f), point);
}

// Thin and grey at its edge.
Paint Ground::CrustAt(Vector2 point) const {
  Paint paint = climate_.Shore;
  float nearest = INFINITY;
  for (const Mark& mark : MarksNear(Kind::Crust, point)) {
    // The nearest crust gives its paint unmixed; on a tie the earlier one stays.
    if (mark.DistanceTo(point) >= nearest) continue;
    nearest = mark.DistanceTo(point);
    paint = mark.paint;
  }
  const float thinness = Ramp(-0.7f, 0.1f, DistanceToCrust(point)) + 0.4f * Ramp(0, 1, Variation(point, 0.9f));
  return Shaded(paint.Towards(0x8CA4C4, 0.24f * thinness), point);
}

Paint Ground::Weathered(Paint paint, Vector2 point) const {
  paint = paint.Towards(climate_.Shore, Ramp(0.5f, 0.25f, DistanceToWater(point)));
  // In the order they were added, so a later cover lies on an earlier one, and both on the shore.
  // Shade comes last and darkens them all.
  for (const Mark& mark : MarksNear(Kind::Cover, point)) {
    paint = paint.Towards(mark.paint, ShareOfCover(mark, point));
  }
  return Shaded(paint, point);
}

Paint Ground::Shaded(Paint paint, Vector2 point) const {
  const Engine::Color color = paint.Color;
  return Engine::Mix(color, {color.r * 0.4f, color.g * 0.5f, color.b * 0.58f}, ShadeAt(point));  // shade is blue
}

}  // namespace Game::Kit
