#pragma once

#include <cstdint>
#include <span>
#include <utility>

namespace Engine {

// A source of random numbers that gives the same sequence for a seed on every build and device.
class Random {
 public:
  Random();  // seeded from the device, or from what SeedNext said
  explicit Random(uint64_t seed);

  uint32_t Next();                          // any 32 bits
  int32_t Range(int32_t min, int32_t max);  // min included, max not; min when they are equal. Refuses min above max.
  double Fraction();                        // from 0, below 1
  float Fraction(float min, float max);     // both ends can come

  template <class T>
  void Shuffle(std::span<T> items) {
    for (size_t left = items.size(); left > 1; --left) {
      std::swap(items[left - 1], items[static_cast<size_t>(Range(0, static_cast<int32_t>(left)))]);
    }
  }

  // The one that code without a source of its own shares.
  static Random& Shared();
  // Makes every source that is seeded from the device from now on repeatable; for tests.
  static void SeedNext(uint64_t seed);

 private:
  uint64_t state_;
};

}  // namespace Engine
