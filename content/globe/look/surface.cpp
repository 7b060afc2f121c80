/*
 * Builds the land with its two rivers and the sea as separate models, and tells how far a place
 * lies ashore. Nearly everything follows from that one signed number, positive on land and
 * negative at sea: it sets heights and colours near the coast, cuts the facets and ends the
 * rivers. DrawContinent turns a jittered grid into LandKnots, and DrawLandFacet splits each
 * triangle between them into a land part and a water part. The sea is a plain ball that takes over
 * where the shelf stops.
 */
#include "content/globe/look/surface.h"

#include <algorithm>
#include <array>
#include <numbers>
#include <utility>
#include <vector>

#include "content/kit/model.h"
#include "content/kit/noise.h"
#include "content/kit/scenery/climate.h"

namespace Game::Globe {

using Kit::Paint;
using Kit::Ramp;
using Kit::Shape;

// The shelf reaches out to 1 - 5.5 = -4.5 ashore. WaterAt has arrived at deepSea there and
// DrawLandFacet draws nothing beyond, so the rim of the shelf has the colour of the open sea.
static constexpr float landFacet = 0.95f, shelfWidth = 5.5f;
static constexpr Paint deepSea = 0x1C5C98, shallowSea = 0x44B4C4, surf = 0xC8F0EC;

// Islands are discs with size as their radius, and the largest distance wins, so land that
// overlaps simply merges. The noise then moves the coast: at -1 it stays, at 1 it goes a whole
// unit outwards.
float DistanceAshore(Place place) {
  static constexpr std::pair<Place, float> islands[] = {{{-43, -30}, 2.4f}, {{-1, -41}, 2.8f}, {{5, -45}, 1.5f},
                                                        {{44, -2}, 2.2f},   {{-44, 3}, 2.6f},  {{2, 43}, 2.5f},
                                                        {{38, -39}, 2}};
  float ashore = DistanceInland(place);
  for (const auto& [middle, size] : islands) ashore = std::max(ashore, size - glm::distance(place, middle));
  return ashore + 0.5f + 0.5f * Kit::Noise(place, 0.45f);
}

bool IsByRiver(Place place) {
  return place.x > place.y;
}

// Returns the shared climate itself and not a copy, because TurfAt recognises the swamp by its
// address.
static const Kit::Climate& ClimateAt(Place place) {
  switch (RegionAt(place).Biome) {
    case BiomeType::Tundra:
      return Kit::tundra;
    case BiomeType::Swamp:
      return Kit::swamp;
    case BiomeType::Desert:
      return Kit::desert;
    default:
      return Kit::forest;
  }
}

static Paint TurfAt(Place place) {
  const Kit::Climate& climate = ClimateAt(place);
  // The offsets 9 and 30 read the noise elsewhere, so dry patches and outskirts do not fall on the
  // same spots. The water tint grows as its noise sinks, and only in the swamp.
  return climate.Turf.At(0.55f + 0.45f * Kit::Noise(place, 0.16f) + 0.2f * Kit::Noise(place, 0.55f))
      .Towards(climate.DryTurf, 0.6f * Ramp(0.3f, 0.9f, Kit::Noise(place + 9.f, 0.22f)))
      .Towards(climate.Water.Light, &climate == &Kit::swamp ? Ramp(0.3f, -0.6f, Kit::Noise(place, 0.25f)) : 0)
      .Towards(climate.Outskirts, 0.55f * Ramp(0.1f, 0.8f, Kit::Noise(place + 30.f, 0.17f)));
}

static Paint WaterAt(float ashore) {
  return deepSea.Towards(shallowSea, Ramp(1 - shelfWidth, 0, ashore));
}

namespace {

// A knot can be a corner of land or of water. At Ashore 0 both lie at seaLevel, which is what
// closes the seam between them.
struct LandKnot {
  Place At;
  float Ashore;
  Paint Turf;

  Shape::Corner AsLand() const {
    const Paint beach = ClimateAt(At).Shore.Towards(0xE8D8A0, 0.4f);
    return {PointAt(At, seaLevel * Ramp(1, 0, Ashore)), Turf.Towards(beach, Ramp(1.5f, 0.6f, Ashore))};
  }
  Shape::Corner AsWater() const {
    return {PointAt(At, seaLevel), WaterAt(Ashore).Towards(surf, Ramp(-0.8f, 0, Ashore))};
  }
};

}  // namespace

// One near the coast snaps to it: no facet is a splinter.
static LandKnot LandKnotAt(Place regular) {
  Place place = regular + 0.3f * Place(Kit::Noise(regular, 3), Kit::Noise(regular + 50.f, 3));
  float ashore = DistanceAshore(place);
  if (std::abs(ashore) < 0.55f * landFacet) {
    // Only the direction of this slope counts, as the next step divides by its length.
    const Place slope{DistanceAshore(place + Place(0.05f, 0)) - ashore,
                      DistanceAshore(place + Place(0, 0.05f)) - ashore};
    // The exchange hands over the old distance and leaves exactly 0, so that DrawLandFacet uses
    // the knot on both sides and cuts no edge beside it. The lower bound avoids a division by zero
    // on flat ground.
    place -= slope / std::max(glm::length(slope), 1e-4f) * std::exchange(ashore, 0.f);
  }
  return {place, ashore, ashore > -1 ? TurfAt(place) : surf};
}

static LandKnot OnCoast(const LandKnot& one, const LandKnot& other) {
  const LandKnot &land = one.Ashore > 0 ? one : other, &water = one.Ashore > 0 ? other : one;
  // Ashore 1.5 and -0.5 give 1.5 / 2 = 0.75, three quarters of the way to the water. The signs
  // must differ. Sorting the ends by sign gives neighbouring facets the same point, whichever way
  // they walk the edge.
  const float way = land.Ashore / (land.Ashore - water.Ashore);
  return {glm::mix(land.At, water.At, way), 0, land.Turf.Towards(water.Turf, way)};
}

// The coast cuts a facet in two, so it is a clean line without gaps.
static void DrawLandFacet(Shape& shape, const LandKnot& a, const LandKnot& b, const LandKnot& c) {
  const std::array<const LandKnot*, 3> knots{&a, &b, &c};
  if (std::ranges::max(knots, {}, &LandKnot::Ashore)->Ashore < 1 - shelfWidth) return;
  for (const float side : {1.f, -1.f}) {
    std::vector<Shape::Corner> corners;
    const auto add = [&](const LandKnot& knot) { corners.push_back(side > 0 ? knot.AsLand() : knot.AsWater()); };
    for (size_t i = 0; i < knots.size(); ++i) {
      const LandKnot &knot = *knots[i], &next = *knots[(i + 1) % knots.size()];
      if (side * knot.Ashore >= 0) add(knot);
      // With Ashore 2, 1 and -1 the land side collects two knots and two cuts, thus two triangles,
      // and the water side two cuts and one knot, thus one.
      if (knot.Ashore * next.Ashore < 0) add(OnCoast(knot, next));
    }
    for (size_t i = 2; i < corners.size(); ++i) shape.Triangle(corners[0], corners[i - 1], corners[i]);
  }
}

static void DrawContinent(Shape& shape) {
  constexpr float reach = chartExtent + 8;
  constexpr auto across = static_cast<size_t>(2 * reach / landFacet);
  std::vector<LandKnot> knots;
  for (size_t i = 0; i < across * across; ++i) {
    knots.push_back(LandKnotAt(Place(i % across, i / across) * landFacet - reach));
  }
  for (size_t i = 0; i + across < knots.size(); ++i) {
    // The last column has no neighbour to the right; i + 1 would be the start of the next row.
    if (i % across == across - 1) continue;
    const LandKnot &a = knots[i], &b = knots[i + across], &c = knots[i + across + 1], &d = knots[i + 1];
    const bool isCutFromA = shape.Random() < 0.5f;
    DrawLandFacet(shape, a, b, isCutFromA ? c : d);
    DrawLandFacet(shape, isCutFromA ? a : b, c, d);
  }
}

// It keeps to the border that it begins on, widens towards the sea, and sinks into that beyond the surf.
static void DrawRiver(Shape& shape, Place spring, Place downhill) {
  const Place aside{downhill.y, -downhill.x};
  const auto onBorder = [&](Place guess) {
    Place best = guess;
    for (float shift = -1.2f; shift < 1.2f; shift += 0.1f) {
      if (DistanceToBorder(guess + aside * shift) < DistanceToBorder(best)) best = guess + aside * shift;
    }
    return best;
  };
  const auto bank = [&](Place place, float side) {
    // The width is 0 at the spring, so the river starts as a point. Ten units on it is 0.7 to
    // either side.
    const float way = glm::dot(place - spring, downhill), width = std::min(0.3f + 0.04f * way, 0.4f * way);
    const Place at = place + aside * (side * width + 0.5f * std::sin(0.8f * way));
    const float ashore = DistanceAshore(at), intoSea = Ramp(0.4f, -1.6f, ashore);
    // Inland the ribbon lies 0.06 above the ground. From -2.6 ashore it is 0.04 below the shelf
    // and thus hidden, about where the loop below ends.
    return Shape::Corner{
        PointAt(at, Ramp(-2.6f, -1.2f, ashore) * 0.1f - 0.04f + seaLevel * Ramp(0.9f, -0.1f, ashore)),
        (side == 0 ? Paint(0x2C8CB8) : shallowSea.Towards(surf, 0.2f)).Towards(WaterAt(ashore), intoSea)};
  };
  for (Place here = spring; DistanceAshore(here) > -2.5f;) {
    const Place next = onBorder(here + 0.5f * downhill);
    for (const float side : {-1.f, 0.f}) {
      shape.Triangle(bank(here, side), bank(next, side), bank(next, side + 1));
      shape.Triangle(bank(here, side), bank(next, side + 1), bank(here, side + 1));
    }
    here = next;
  }
}

static const Kit::Model globeLandModel("GlobeLand", [](Shape& shape) {
  shape.Grain = 0.018f;
  DrawContinent(shape);
  DrawRiver(shape, {1, -2}, {0, -1});
  DrawRiver(shape, {3, 0}, {1, 0});
});

// A little below the shelf around the land, with ice at both poles.
static const Kit::Model globeSeaModel("GlobeSea", [](Shape& shape) {
  constexpr int parallels = 40;
  std::vector<Kit::Ring> rings;
  for (int parallel = 0; parallel <= parallels; ++parallel) {
    const float angle = std::numbers::pi_v<float> * static_cast<float>(parallel) / parallels;
    // Slightly lower than the water corners of the land model, so the shelf covers the ball.
    const float size = radius + seaLevel - 0.03f;
    rings.push_back({size * std::sin(angle), -size * std::cos(angle),
                     deepSea.Towards(Kit::Palette::snow, Ramp(0.94f, 0.97f, std::abs(std::cos(angle))))});
  }
  shape.Grain = 0.018f;
  shape.Lathe({0, 0, 0}, rings, {.Sides = 2 * parallels});
});

}  // namespace Game::Globe
