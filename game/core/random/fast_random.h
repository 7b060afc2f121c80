#pragma once

#include <cstdint>

namespace Game {

// A small and quick source of random numbers, for picks that nothing depends on.
class FastRandom {
 public:
  explicit FastRandom(uint32_t seed) : _x(seed) {}

  int Next(int upperBound);  // from 0, below the bound; 0 when that is 0. Refuses a bound below 0.

 private:
  uint32_t _x, _y = 362436069, _z = 521288629, _w = 88675123;
};

}  // namespace Game
