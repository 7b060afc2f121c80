#pragma once

#include <string>

#include "engine/base/handle.h"
#include "game/core/global_components_accessor.h"

namespace Game {

// The global component that measures the frame rate, by where the player is.
class IPerformanceMonitor : public virtual Engine::Referable {
 public:
  virtual void SetScope(const std::string& scope) = 0;
};

inline void SetPerformanceScope(const std::string& scope) {
  if (auto* monitor = GlobalComponentsAccessor::GetGlobalComponent<IPerformanceMonitor>()) monitor->SetScope(scope);
}

}  // namespace Game
