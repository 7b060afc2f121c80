#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/base/vectors.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"

// Where things lie on the globe: both its colliders and its look are made from this. A place is told as on a chart,
// in units east and north of the continent's middle. That faces along +z, so east is -x.
namespace Game::Globe {

using Place = Engine::Vector2;

inline constexpr float radius = 50;       // of the ground that the avatar and the markers stand on
inline constexpr float chartExtent = 44;  // all land lies within it, in each of the four directions

struct Site {
  std::string_view Name;
  Place At;
};

struct Region {
  std::string_view ID;
  BiomeType Biome;
  Place Centre;             // also the epicentre of its biome
  std::vector<Site> Sites;  // that the tables name
};

// Where an encounter may turn up, and what kind of country it stands in.
struct Spot {
  Place At;
  ShellTag Country;
};

std::span<const Region> Regions();
const Region& RegionAt(Place place);  // at sea, that of the nearest coast
float DistanceToBorder(Place place);  // with the next region, roughly
float DistanceInland(Place place);    // from the coast; below 0 at sea
std::vector<Spot> SpotsOf(const Region& region);

inline constexpr Place forestHome{-15, -17}, tundraHome{-17, -5};  // as the table of factions has them

Engine::Vector3 PointAt(Place place, float height = 0);  // from the globe's centre
Place PlaceOf(Engine::Vector3 direction);
Engine::Quaternion UprightAt(Place place);  // a model's front then looks south, at the camera

}  // namespace Game::Globe
