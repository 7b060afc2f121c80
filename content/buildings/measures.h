#pragma once

// What the buildings, their clearing and the grid agree on. The grid's middle is the origin.
namespace Game::Buildings {

inline constexpr float cellSize = 2;
inline constexpr int cellsAcross = 16;
inline constexpr float plotReach = cellSize * cellsAcross / 2;  // from the middle to an edge

}  // namespace Game::Buildings
