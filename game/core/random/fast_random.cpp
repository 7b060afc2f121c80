/*
 * Advances four words of xorshift state by one step for each number, so equal seeds give equal
 * sequences.
 */
#include "game/core/random/fast_random.h"

#include <stdexcept>

#include "engine/base/text.h"

namespace Game {

int FastRandom::Next(int upperBound) {
  if (upperBound < 0) throw std::out_of_range(Engine::Format("upperBound must be >=0, not {0}", upperBound));
  const uint32_t t = _x ^ _x << 11;
  _x = _y;
  _y = _z;
  _z = _w;
  _w = (_w ^ _w >> 19) ^ (t ^ t >> 8);
  // The scaled word stays below 1, hence the result below the bound: 0x80000000 with a bound of 10
  // gives 5.
  return static_cast<int>(_w * 0x1p-32 * upperBound);
}

}  // namespace Game
