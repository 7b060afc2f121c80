/*
 * Runs the registered benchmarks and prints the ratio and limit that each has left in its
 * counters. The reporter also ends the game after each report, so that nothing of one benchmark
 * reaches the next.
 */
#include <cstdio>

#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "engine/device/allocator.h"
#include "engine/scene/frame_loop.h"

// One line for each comparison: its ratio, and the most that it may be.
class Ratios : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override { return true; }
  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      // A benchmark that gives up before it sets its counters ends here.
      if (!run.counters.contains("ratio")) {
        std::printf("%s has no ratio: see Compare in comparison.h\n", run.run_name.function_name.c_str());
        continue;
      }
      const double ratio = run.counters.at("ratio"), limit = run.counters.at("limit");
      // A ratio equal to its limit passes, which is what lets a limit of 0 work.
      std::printf("%6.2f  (at most %g%s)  %s\n", ratio, limit, ratio > limit ? ": TOO SLOW" : "",
                  run.run_name.function_name.c_str());
      std::fflush(stdout);
    }
    Engine::EndGame();  // the next one finds a fresh game
    Engine::Log::SetQuiet(true);
  }
};

int main(int argc, char** argv) {
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  Engine::Log::SetQuiet(true);
  Engine::PrepareHeap();
  Ratios ratios;
  benchmark::RunSpecifiedBenchmarks(&ratios);
}
