/*
 * Goes through /proc/self/status word by word and takes the number behind two labels. They are in
 * kilobytes: 2048 becomes 2097152. Without that file both figures stay 0.
 */
#include "engine/device/process_memory.h"

#include <fstream>
#include <string>

namespace Engine {

ProcessMemory ProcessMemory::Now() {
  constexpr int64_t kilobyte = 1024;
  ProcessMemory memory;
  std::ifstream status("/proc/self/status");
  for (std::string word; status >> word;) {
    int64_t* figure = word == "VmRSS:" ? &memory.WorkingSet : word == "VmHWM:" ? &memory.PeakWorkingSet : nullptr;
    if (figure && status >> *figure) *figure *= kilobyte;
  }
  return memory;
}

}  // namespace Engine
