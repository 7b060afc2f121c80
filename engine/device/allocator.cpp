#include "engine/device/allocator.h"

#include <algorithm>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace Engine {

constexpr size_t megabyte = 1 << 20;
constexpr size_t largePage = 2 * megabyte;
constexpr size_t usualHeap = 512 * megabyte;  // after some places and all screens

static char* heapBegin = nullptr;

// It grows once by more than the game needs, and is taken from the system page by page, as it fills.
static void GrowHeapInLargePages() {
  mallopt(M_TOP_PAD, usualHeap * 3 / 2);
  heapBegin = static_cast<char*>(std::aligned_alloc(largePage, largePage));
  auto* const end = static_cast<char*>(sbrk(0));
  madvise(heapBegin, static_cast<size_t>(end - heapBegin), MADV_HUGEPAGE);  // refused where there are none
  std::free(heapBegin);
  mallopt(M_TOP_PAD, megabyte);
}

void PrepareHeap() {
  mallopt(M_TRIM_THRESHOLD, -1);  // never
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  GrowHeapInLargePages();
}

void TakeHeapInAdvance() {
  constexpr size_t most = 256 * megabyte;
  const char* const top = static_cast<char*>(sbrk(0)) - mallinfo2().keepcost;
  const size_t used = (static_cast<size_t>(top - heapBegin) + largePage - 1) / largePage * largePage;
  // One page after the other: the game may want some of them meanwhile.
  for (size_t page = used; page < std::min(used + most, usualHeap); page += largePage) {
    if (madvise(heapBegin + page, largePage, MADV_POPULATE_WRITE) != 0) return;  // the system can't, or has no more
  }
}

size_t AllocatedBytes() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  const struct mallinfo2 heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
#endif
}

}  // namespace Engine
