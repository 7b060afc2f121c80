#pragma once

#include "content/globe/geography.h"

// The models "GlobeSea" and "GlobeLand", and what those who put things on them must know.
namespace Game::Globe {

inline constexpr float seaLevel = -0.55f;

float DistanceAshore(Place place);  // like DistanceInland, but with the islands that nobody can reach
bool IsByRiver(Place place);        // on one of the two borders that are rivers; the others are mountains

}  // namespace Game::Globe
