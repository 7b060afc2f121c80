#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Game {

// What was measured while the player was in one part of the game. Memory counts in bytes.
class ScopeData {
 public:
  explicit ScopeData(std::string name) : Name(std::move(name)) {}

  std::string Name;
  float AverageFPS = 0;
  int64_t AverageMemory = 0;
  float AverageScenes = 0;
  int64_t PeakMemory = 0;

  void RecordFPS(float fps) { fpsRecords_.push_back(fps); }
  void RecordMemory(int64_t bytes) { memoryRecords_.push_back(bytes); }
  void RecordScenes(float count) { sceneRecords_.push_back(count); }
  void CalculateAverages();  // one without samples stays as it is

 private:
  std::vector<float> fpsRecords_;
  std::vector<int64_t> memoryRecords_;
  std::vector<float> sceneRecords_;
};

}  // namespace Game
