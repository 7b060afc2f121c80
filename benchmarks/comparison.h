#pragma once

#include <algorithm>
#include <chrono>
#include <vector>

#include <benchmark/benchmark.h>

// The cost of something as a multiple of plainer work. Both take turns in one run, so that a busy machine slows both.
//
//   static void Parsing(benchmark::State& state) {
//     Compare(state, /*limit=*/2, [&] { ReadRecords(text); }, [&] { ParseTokens(text); });
//   }
//   BENCHMARK(Parsing)->Name("5,000 table rows into records, against tokens alone");
//
// One turn of either should take 10 microseconds or more.
template <class Measured, class Plain>
void Compare(benchmark::State& state, double limit, Measured measured, Plain plain) {
  using Clock = std::chrono::steady_clock;
  std::vector<double> ratios;
  for (auto _ : state) {
    const auto start = Clock::now();
    plain();
    const auto middle = Clock::now();
    measured();
    const auto end = Clock::now();
    ratios.push_back(static_cast<double>((end - middle).count()) / static_cast<double>((middle - start).count()));
  }
  const auto median = ratios.begin() + static_cast<std::ptrdiff_t>(ratios.size() / 2);
  std::nth_element(ratios.begin(), median, ratios.end());
  state.counters["ratio"] = *median;
  state.counters["limit"] = limit;
}
