#pragma once

#include <cstdint>

namespace Engine {

// What this process holds of the device's memory, in bytes; 0 where the system doesn't tell.
struct ProcessMemory {
  int64_t WorkingSet = 0;
  int64_t PeakWorkingSet = 0;  // since the process began

  static ProcessMemory Now();
};

}  // namespace Engine
