#include "engine/device/allocator.h"

#include <malloc.h>

namespace Engine {

void KeepFreedMemory() {
  constexpr int megabyte = 1 << 20;
  mallopt(M_TRIM_THRESHOLD, 256 * megabyte);
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
}

}  // namespace Engine
