#pragma once

#include <algorithm>
#include <chrono>
#include <vector>

#include <benchmark/benchmark.h>

// What a benchmark has found, and the most that it may be.
inline void Report(benchmark::State& state, double found, double limit) {
  state.counters["ratio"] = found;
  state.counters["limit"] = limit;
}

// The cost of something as a multiple of plainer work. Both take turns in one run, so that a busy machine slows both.
//
//   static void Parsing(benchmark::State& state) {
//     Compare(state, /*limit=*/2, [&] { ReadRecords(text); }, [&] { ParseTokens(text); });
//   }
//   BENCHMARK(Parsing)->Name("5,000 table rows into records, against tokens alone");
//
// One turn of either should take 10 microseconds or more. What only has to be made ready for it goes into `prepare`.
enum class Turn { Plain, Measured };

template <class Measured, class Plain, class Prepare = void (*)(Turn)>
void Compare(benchmark::State& state, double limit, Measured measured, Plain plain, Prepare prepare = [](Turn) {}) {
  const auto time = [&](Turn turn, auto& work) {
    prepare(turn);
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  };
  std::vector<double> ratios;
  for (auto _ : state) {
    const double plainTime = time(Turn::Plain, plain);
    ratios.push_back(time(Turn::Measured, measured) / plainTime);
  }
  const auto median = ratios.begin() + static_cast<std::ptrdiff_t>(ratios.size() / 2);
  std::nth_element(ratios.begin(), median, ratios.end());
  Report(state, *median, limit);
}
