/*
 * Scatters trees, brush and small plants over a site and the land around it. ForEachSeed turns a
 * plot into loosely placed points; Grow and GrowRim then decide at a point what stands there, from
 * density, free room and the distance to ways and water. GrowThickets and GrowFrame differ just in
 * the density they hand to Grow, while GrowVerges follows the ways in taken_. The models come from
 * region_ and are picked with random_, so another order of calls gives another landscape.
 */
#include <algorithm>

#include "content/kit/noise.h"
#include "content/places/site/site.h"
#include "engine/render/renderers/mesh_renderer.h"

namespace Game::Places {

// The list must not be empty, as its size is the divisor. The result views the text of the list
// and lives no longer than that.
std::string_view Site::AnyOf(std::span<const std::string_view> models) {
  return models[random_.Next() % models.size()];
}

std::string_view Site::AnyTree() {
  return Random() < 0.08f ? region_.RareTree : AnyOf(region_.Canopy);
}

void Site::ForEachSeed(Kit::Plot plot, float apart, const std::function<void(Vector2)>& sow) {
  // The spacing is stretched to fit whole cells: 20 by 10 metres at 1.9 apart gives 11 by 5 cells.
  // At least one cell remains, so a narrow strip still gets a seed.
  const Vector2 counts = glm::max(glm::round((plot.Most - plot.Least) / apart), 1.f);
  for (float row = 0.5f; row < counts.y; ++row) {
    for (float column = 0.5f; column < counts.x; ++column) {
      // A shift of 0.32 from the middle keeps a seed inside its cell, and neighbours in a row at
      // least 0.36 of a cell apart.
      const Vector2 place{column + Random(-0.32f, 0.32f), row + Random(-0.32f, 0.32f)};
      sow(glm::mix(plot.Least, plot.Most, place / counts));
    }
  }
}

// A crown covers the ground for some metres behind its tree.
bool Site::WouldHideAWay(Vector2 point) const {
  return ground_.DistanceToPath(point + Vector2(0, 2.6f)) < 0;
}

void Site::GrowThickets(float share) {
  Grow([&](Vector2 point) { return share + ground_.Variation(point, 0.1f) * 0.4f; });
}

// The corners close in, and the back; the side of the camera stays low.
void Site::GrowFrame() {
  Grow([&](Vector2 point) {
    const Vector2 place = point / plot_.Most;
    // Dividing by Most measures from the origin, so the plot has to be centred there. Where Ramp
    // gives 1, the near side gets 0.45: too little for a tree in Grow, which asks for more than
    // 0.5, but enough for dense brush.
    return Kit::Ramp(0.55f, 1.1f, length(place)) * (place.y < -0.3f && std::abs(place.x) < 0.7f ? 0.45f : 0.9f);
  });
}

void Site::Grow(const std::function<float(Vector2)>& densityAt) {
  // Plants of one thicket may touch each other: they keep their distance from what was there before.
  std::vector<std::pair<Vector2, float>> seeds;
  ForEachSeed(plot_, 1.9f, [&](Vector2 point) { seeds.emplace_back(point, RoomAt(point)); });

  for (const auto& [point, room] : seeds) {
    // One draw serves the whole chain. At density 0.6 with ample room, 0.5 gives a tree, 0.7 brush
    // and 0.85 a trifle; at density 0.1, brush needs a draw below 0.08.
    const float density = densityAt(point), chance = Random();
    if (density > 0.5f && room > 1.6f && chance < 0.62f && !WouldHideAWay(point)) {
      Put(AnyTree(), point, {Random(0.65f, room > 2.4f ? 1.1f : 0.8f)});
      ground_.Darken(point, 3.8f, 0.34f);
    } else if (room > 1.2f && chance < (density > 0.3f ? 0.8f : 0.08f)) {
      const std::string_view brush = AnyOf(region_.Brush);
      const Kit::Standing standing{Random(0.6f, 1.05f)};
      // Brush that the region also lists among its trifles is laid like them, without being solid.
      const bool isSoft = std::ranges::count(region_.Trifles, brush) > 0;
      isSoft ? Lay(brush, point, standing) : Put(brush, point, standing);
    } else if (room > 0.4f && chance > 0.72f) {
      Lay(AnyOf(region_.Trifles), point, {Random(0.7f, 1.15f)});
    }
  }
}

// A way through bare lawn looks like one on a map.
void Site::GrowVerges() {
  for (const auto& [from, to, radius, isWay] : taken_) {
    // A way without length has no direction: the division below would be by zero.
    if (!isWay || from == to) continue;
    const float length = distance(from, to);
    const Vector2 along = (to - from) / length, aside{along.y, -along.x};
    for (float way = Random(0, 1.2f); way < length; way += Random(0.7f, 1.7f)) {
      const float side = Random() < 0.5f ? -1.f : 1.f;
      const Vector2 point = from + along * way + aside * (side * (radius + Random(0.3f, 0.9f)));
      if (RoomAt(point) < 0.2f || point != glm::clamp(point, plot_.Least, plot_.Most)) continue;
      Lay(Random() < 0.6f ? region_.Undergrowth : AnyOf(region_.Trifles), point, {Random(0.55f, 0.9f)});
    }
  }
}

// Warm and cool by turns, or a wood looks like one tree.
static Engine::Color TintOfWoods(float warmth) {
  return Kit::Shades(0x8CA8C8, 0xFFFBE6).At(0.75f + 0.5f * warmth).Color;
}

// Nobody walks there, so nothing is solid. On the camera's side the trees stand back behind low brush.
void Site::GrowRim(Kit::Plot whole) {
  ForEachSeed(whole, 2.8f, [&](Vector2 point) {
    const float outside = ground_.DistanceToPlay(point);
    if (outside == 0 || ground_.DistanceToPath(point) < 1.1f || ground_.DistanceToWater(point) < 0.3f) return;
    const bool isInFront = point.y < plot_.Least.y && point.x > plot_.Least.x - 1 && point.x < plot_.Most.x + 1;
    // Brush fills the near side up to 3 metres out, and the trees begin at 3.4.
    if (outside < (isInFront ? 3.4f : 1.2f)) return;
    const bool isDeep = outside > 4;
    Engine::GameObject& tree = Lay(isDeep ? AnyOf(region_.Backwoods) : AnyTree(), point,
                                   {Random(0.85f, 1.1f) + std::min(outside, 8.f) * 0.04f});
    tree.Transform.SetLocalScale(tree.Transform.LocalScale() * Vector3(1, Random(0.85f, 1.2f), 1));
    auto& look = *tree.Get<Engine::MeshRenderer>();
    look.CastsShadows = !isDeep;
    look.Tint = TintOfWoods(ground_.Variation(point, 0.12f) + Random(-0.3f, 0.3f) - outside * 0.05f);
  });
  ForEachSeed({plot_.Least - 3.f, plot_.Most + 1.5f}, 1.65f, [&](Vector2 point) {
    const float outside = ground_.DistanceToPlay(point);
    if (outside < 0.2f || outside > (point.y < plot_.Least.y ? 3 : 1.7f)) return;
    if (ground_.DistanceToPath(point) < 0.9f || ground_.DistanceToWater(point) < 0.3f) return;
    Lay(AnyOf(region_.Brush), point, {Random(0.85f, 1.3f)}).Get<Engine::Renderer>()->CastsShadows = false;
  });
}

}  // namespace Game::Places
