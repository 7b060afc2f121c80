#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/debug/performance/scope_data.h"
#include "game/loading/performance_scopes.h"

namespace Game {

// What the monitor samples, and how many seconds of the game's time lie between two samples.
class PerformanceConfiguration {
 public:
  static PerformanceConfiguration DefaultConfiguration();  // for the platform that the game runs on

  float FPSInterval = 5, MemoryInterval = 10, ScenesInterval = 3;
  bool MeasureFPS = true, MeasureMemory = true, MeasureScenes = true;
  std::vector<std::string> EnabledPlatforms;

  bool IsEnabled() const;  // once it was, it stays

 private:
  mutable bool enabled_ = false;
};

// Samples frame rate, memory and the number of scenes, and reports their means to analytics whenever the scope
// changes. The game changes it with SetPerformanceScope.
class PerformanceMonitor final : public Engine::Component, public IPerformanceMonitor {
 public:
  bool UsesDefaultConfiguration = true;  // else it measures nothing until it receives one

  void ReceiveConfiguration(PerformanceConfiguration configuration) { configuration_ = std::move(configuration); }
  void SetScope(const std::string& scope) override;  // an empty one reports, and lets the old scope go on

 private:
  void OnStarted() override;
  void OnFrame() override;

  void ReportCurrentScope();
  void CreateScope(const std::string& scope);
  void SampleMemory();

  std::optional<PerformanceConfiguration> configuration_;
  std::optional<ScopeData> scopeData_;
  float fpsDueIn_ = 0, memoryDueIn_ = 0, scenesDueIn_ = 0;  // seconds
};

// Begins a scope when its object starts.
class PerformanceMarker final : public Engine::Component {
 public:
  std::string Scope;

 private:
  void OnStarted() override;
};

}  // namespace Game
