/*
 * Gathers samples for the current scope frame by frame, and reports their means when the scope
 * changes. OnStarted provides a first scope, on which OnFrame relies. Without a configuration that
 * is enabled for the platform no samples are taken, yet scopes are still reported.
 */
#include "game/debug/performance/performance_monitor.h"

#include <algorithm>

#include "engine/device/device_facts.h"
#include "engine/device/process_memory.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/network/tracking/tracking_manager.h"

namespace Game {

PerformanceConfiguration PerformanceConfiguration::DefaultConfiguration() {
  PerformanceConfiguration configuration;
  configuration.EnabledPlatforms = {Engine::DeviceFacts::Get().Platform};
  return configuration;
}

bool PerformanceConfiguration::IsEnabled() const {
  // Only a yes is kept. After a no the list is searched again at the next call, so platforms added
  // later count.
  if (!enabled_) enabled_ = std::ranges::count(EnabledPlatforms, Engine::DeviceFacts::Get().Platform) > 0;
  return enabled_;
}

void PerformanceMonitor::OnStarted() {
  if (UsesDefaultConfiguration) configuration_ = PerformanceConfiguration::DefaultConfiguration();
  if (!scopeData_) SetScope("Init");
}

void PerformanceMonitor::SetScope(const std::string& scope) {
  // Has to come first, because CreateScope replaces the old scope together with its samples.
  ReportCurrentScope();
  if (!scope.empty()) CreateScope(scope);
}

void PerformanceMonitor::ReportCurrentScope() {
  TrackingManager* tracking = FindTracking();
  if (!scopeData_ || !tracking) return;
  ScopeData& scope = *scopeData_;
  scope.CalculateAverages();
  tracking->TrackScopeReport(scope.Name, scope.AverageFPS, scope.AverageMemory, scope.PeakMemory, scope.AverageScenes);
}

void PerformanceMonitor::CreateScope(const std::string& scope) {
  scopeData_.emplace(scope);
  // Countdowns at zero make the next frame take a sample, so even a short scope gets one.
  fpsDueIn_ = memoryDueIn_ = scenesDueIn_ = 0;
}

// What a long frame overshoots is kept, so that the next samples follow sooner.
static bool IsSampleDue(float& dueIn, float interval) {
  dueIn -= Engine::Time::Delta();
  if (dueIn > 0) return false;
  // With an interval of 5, a countdown of 0.01 and a frame of 0.03 leave -0.02, so the next wait
  // is 4.98.
  dueIn += interval;
  return true;
}

void PerformanceMonitor::OnFrame() {
  if (!configuration_ || !configuration_->IsEnabled()) return;
  const PerformanceConfiguration& wanted = *configuration_;
  const float seconds = Engine::Time::UnscaledDelta();
  // The length is checked before the countdown, so a frame of zero seconds neither divides by zero
  // nor uses up a sample.
  if (wanted.MeasureFPS && seconds > 0 && IsSampleDue(fpsDueIn_, wanted.FPSInterval)) {
    scopeData_->RecordFPS(1 / seconds);
  }
  if (wanted.MeasureMemory && IsSampleDue(memoryDueIn_, wanted.MemoryInterval)) SampleMemory();
  if (wanted.MeasureScenes && IsSampleDue(scenesDueIn_, wanted.ScenesInterval)) {
    scopeData_->RecordScenes(static_cast<float>(Engine::Scenes::Loaded().size()));
  }
}

void PerformanceMonitor::SampleMemory() {
  const Engine::ProcessMemory memory = Engine::ProcessMemory::Now();
  scopeData_->RecordMemory(memory.WorkingSet);
  scopeData_->PeakMemory = std::max(scopeData_->PeakMemory, memory.PeakWorkingSet);
}

void PerformanceMarker::OnStarted() {
  if (!Scope.empty()) SetPerformanceScope(Scope);
}

}  // namespace Game
