/*
 * Draws numbers from a 64-bit state that grows by a constant with each draw and is then mixed into
 * 32 bits. A source without a given seed takes the one set for tests, or else asks the device.
 */
#include "engine/base/random.h"

#include <cmath>
#include <optional>
#include <random>
#include <stdexcept>

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<std::optional<uint64_t>> nextSeed;
static GameStatic<Random> shared;

static uint64_t DeviceSeed() {
  // Counts up, so that sources made one after another differ, yet repeat in the next run.
  if (*nextSeed) return (**nextSeed)++;
  static thread_local std::random_device device;  // opening one takes longer than a frame of a fight
  return static_cast<uint64_t>(device()) << 32 | device();
}

Random::Random() : Random(DeviceSeed()) {}
Random::Random(uint64_t seed) : state_(seed) {}

// SplitMix64, whose high half is well mixed for every seed.
uint32_t Random::Next() {
  uint64_t bits = state_ += 0x9E3779B97F4A7C15u;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9u;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EBu;
  return static_cast<uint32_t>((bits ^ bits >> 31) >> 32);
}

int32_t Random::Range(int32_t min, int32_t max) {
  if (min > max) throw std::invalid_argument("The smallest random number is above the largest.");
  const uint64_t span = static_cast<uint64_t>(static_cast<int64_t>(max) - min);
  // Scales a draw by its high half: span 6 and draw 0x80000000 give min + 3.
  return static_cast<int32_t>(min + static_cast<int64_t>(span * Next() >> 32));
}

double Random::Fraction() {
  const uint64_t bits = static_cast<uint64_t>(Next()) << 32 | Next();
  // Keeps 53 bits, which a double holds exactly, so nothing rounds up to 1.
  return static_cast<double>(bits >> 11) * 0x1p-53;
}

float Random::Fraction(float min, float max) {
  return std::lerp(min, max, static_cast<float>(Next() >> 8) / static_cast<float>(0xFFFFFF));
}

Random& Random::Shared() {
  return *shared;
}
void Random::SeedNext(uint64_t seed) {
  *nextSeed = seed;
}

}  // namespace Engine
