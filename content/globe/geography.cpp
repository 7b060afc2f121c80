/*
 * Lays out the world as a flat chart and converts between chart and sphere. Regions, borders and
 * coasts all rest on Remoteness, a distance to a region's centre bent by noise, so they agree with
 * one another at every place. The spots for encounters are then sifted by those same distances.
 */
#include "content/globe/geography.h"

#include <algorithm>

#include "content/kit/noise.h"
#include "engine/base/random.h"

namespace Game::Globe {

std::span<const Region> Regions() {
  static const Region regions[] = {
      {"Alderfold",
       BiomeType::Forest,
       {-16, -14},
       {{"Woodlot", {-11, -24}},
        {"BurntFarm", {-6, -13}},
        {"OldMill", {-25, -11}},
        {"OldKnotsHollow", {-24, -25}},
        {"RunasCamp", {-10.7, -5.2}},
        {"LanternNight", {-15.5, -0.7}}}},
      {"Rimeheath", BiomeType::Tundra, {-16, 19}, {{"TollBridge", {-14, 12}}, {"OsksTrain", {-21.9, 19.3}}}},
      {"Sunkenmere", BiomeType::Swamp, {18, -17}, {{"DrownedChapel", {20, -20}}}},
      {"Saltreach", BiomeType::Desert, {18, 16}, {{"SaltWorks", {21, 19}}, {"LiosRoof", {12.1, 16.3}}}},
  };
  return regions;
}

// The noise lets borders and coasts wind.
static float Remoteness(const Region& region, Place place) {
  // Each centre shifts the noise to a patch of its own. With the same noise for two regions, it
  // would cancel out when they are compared, and the border would run straight.
  return glm::distance(place, region.Centre) + 2.2f * Kit::Noise(place + region.Centre * 7.f, 0.11f);
}

const Region& RegionAt(Place place) {
  // The reference points into the static table, and callers compare addresses to tell regions
  // apart.
  return *std::ranges::min_element(Regions(), {}, [&](const Region& region) { return Remoteness(region, place); });
}

float DistanceToBorder(Place place) {
  const Region& own = RegionAt(place);
  float next = 1000;
  for (const Region& region : Regions()) {
    if (&region != &own) next = std::min(next, Remoteness(region, place));
  }
  // Half the lead of the own region over the runner-up: 10 against 16 gives 3. It cannot fall
  // below 0, as the own region is the least remote.
  return (next - Remoteness(own, place)) / 2;
}

float DistanceInland(Place place) {
  constexpr float regionRadius = 21, heartlandRadius = 16;
  // Land is a wound disc around each centre joined with a plain disc around the chart's middle.
  // That middle lies 21.3 from the nearest centre, so without the second disc it would be at the
  // water's edge.
  return std::max(regionRadius - Remoteness(RegionAt(place), place), heartlandRadius - glm::length(place));
}

static bool HasRoomForASpot(const Region& region, Place place) {
  constexpr float clearance = 4.5f;
  const auto isNear = [&](Place other) { return glm::distance(place, other) < clearance; };
  // The honeycomb of one region reaches over its neighbours, so a place counts only for the region
  // it falls in.
  return &RegionAt(place) == &region && DistanceInland(place) > 2.5f && DistanceToBorder(place) > 3 &&
         !isNear(forestHome) && !isNear(tundraHome) && std::ranges::none_of(region.Sites, isNear, &Site::At);
}

// Each biome has encounters for these.
static std::vector<ShellTag> CountriesOf(BiomeType biome) {
  using enum ShellTag;
  switch (biome) {
    case BiomeType::Tundra:
      return {forest, mountain, train, plains, river, city};
    case BiomeType::Swamp:
      return {river, forest, boat, plains, urban};
    case BiomeType::Desert:
      return {plains, urban, mountain, city, plane};
    default:
      return {forest, river, mountain, plains, urban};
  }
}

// A honeycomb, a little out of true, and so close that no day's walk passes without one ahead.
std::vector<Spot> SpotsOf(const Region& region) {
  constexpr int reach = 5;
  constexpr float spacing = 5.4f;
  const std::vector<ShellTag> countries = CountriesOf(region.Biome);
  // The fixed seed gives the same spots on every call, so separate callers agree on where they
  // are.
  Engine::Random chance(17);
  std::vector<Spot> spots;
  for (int row = -reach; row <= reach; ++row) {
    for (int column = -reach; column <= reach; ++column) {
      const Place stray{chance.Fraction(-0.6f, 0.6f), chance.Fraction(-0.6f, 0.6f)};
      // Odd rows shift by half a step and rows lie 0.87 steps apart, which makes neighbours about
      // equally distant: 5.4 along a row, and (2.7, 4.7), or 5.42, across rows.
      const Place place = region.Centre + Place(column + (row % 2 ? 0.5 : 0), row * 0.87) * spacing + stray;
      // Counts the spots kept so far, so the kinds take turns without gaps: with six kinds, the
      // seventh spot has the first again.
      if (HasRoomForASpot(region, place)) spots.push_back({place, countries[spots.size() % countries.size()]});
    }
  }
  return spots;
}

Engine::Vector3 PointAt(Place place, float height) {
  // A length along the ground divided by the radius is an angle in radians, so {0, 0} becomes (0,
  // 0, radius).
  const float longitude = place.x / radius, latitude = place.y / radius;
  const float parallel = std::cos(latitude);
  return Engine::Vector3(-std::sin(longitude) * parallel, std::sin(latitude), std::cos(longitude) * parallel) *
         (radius + height);
}

Place PlaceOf(Engine::Vector3 direction) {
  // Undoes PointAt. Just the ratios of the components count, so the vector may have any length but
  // zero, and height is lost.
  return Place(std::atan2(-direction.x, direction.z), std::atan2(direction.y, std::hypot(direction.x, direction.z))) *
         radius;
}

Engine::Quaternion UprightAt(Place place) {
  // Looks from a point slightly north to one slightly south, with the way out from the globe's
  // centre as up.
  return Engine::LookAlong(PointAt(place - Place(0, 0.01f)) - PointAt(place + Place(0, 0.01f)),
                           glm::normalize(PointAt(place)));
}

}  // namespace Game::Globe
