/*
 * Derives the game's random values from one engine generator, so each call moves on the sequence
 * that later calls draw from.
 */
#include "game/core/random/game_random.h"

#include <limits>

#include "engine/base/game_static.h"

namespace Game {

static Engine::GameStatic<GameRandom> nonDeterministic;

GameRandom& GameRandom::NonDeterministic() {
  return *nonDeterministic;
}

int GameRandom::Next() {
  return Next(0, std::numeric_limits<int>::max());
}
int GameRandom::Next(int min, int max) {
  return random_.Range(min, max);
}

double GameRandom::NextDouble() {
  return random_.Fraction();
}
float GameRandom::NextFloat() {
  return static_cast<float>(NextDouble());
}
float GameRandom::NextFloatInRange(float min, float max) {
  // NextFloat can round up to 1, so max itself can come out.
  return (max - min) * NextFloat() + min;
}

float GameRandom::NextGaussianFloat() {
  // The sum runs from 0 to 3, and its middle, 1.5, becomes 0.
  return static_cast<float>(SumOfThree() * 2 / 3 - 1);
}
float GameRandom::NextGaussian01() {
  return static_cast<float>(SumOfThree() / 3);
}

double GameRandom::SumOfThree() {
  // Separate statements fix the order of the draws. Within one expression the compiler could
  // choose it, and the rounding could differ between builds.
  double sum = NextDouble();
  sum += NextDouble();
  return sum + NextDouble();
}

}  // namespace Game
