#pragma once

#include <vector>

namespace Game {

// Which cells of its footprint a building covers. Without rows it covers the one that it stands on.
struct GridOccupancy {
  std::vector<std::vector<bool>> Grid;
};

}  // namespace Game
