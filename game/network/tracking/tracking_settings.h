#pragma once

#include <string>
#include <string_view>

namespace Game {

// A key or an address of the analytics, attribution and support services, from content/tracking.json. Empty when it
// isn't set.
std::string TrackingSetting(std::string_view name);

}  // namespace Game
