#pragma once

#include "engine/base/random.h"

namespace Game {

// The random numbers of the game's rules. A seed gives the same numbers on every device and build, so what was decided
// with a saved seed can be decided again.
class GameRandom {
 public:
  GameRandom() = default;  // has numbers of its own
  explicit GameRandom(int seed) : random_(static_cast<uint32_t>(seed)) {}

  static GameRandom& NonDeterministic();  // shared by all who need no seed

  int Next();                  // from 0, below the largest int
  int Next(int min, int max);  // max excluded; min when they are equal. Refuses min above max.
  double NextDouble();         // from 0, below 1
  float NextFloat();           // the same, but rounding can reach 1
  float NextFloatInRange(float min, float max);
  float NextGaussianFloat();  // from -1 to 1, mostly near 0
  float NextGaussian01();     // from 0 to 1, mostly near 0.5

 private:
  double SumOfThree();

  Engine::Random random_;
};

}  // namespace Game
