/*
 * Works out a scope's means; the samples stay, so it can be repeated as more arrive.
 */
#include "game/debug/performance/scope_data.h"

#include <numeric>

namespace Game {

template <class Number>
static void TakeMean(const std::vector<Number>& samples, Number& mean) {
  if (samples.empty()) return;
  // The start value 0.0 makes the sum a double, also for byte counts.
  mean =
      static_cast<Number>(std::accumulate(samples.begin(), samples.end(), 0.0) / static_cast<double>(samples.size()));
}

void ScopeData::CalculateAverages() {
  TakeMean(fpsRecords_, AverageFPS);
  TakeMean(memoryRecords_, AverageMemory);
  TakeMean(sceneRecords_, AverageScenes);
}

}  // namespace Game
