#include "engine/device/allocator.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace Engine {

constexpr int megabyte = 1 << 20;
constexpr int largePage = 2 * megabyte;

// It grows once by more than the game needs, and is taken from the system page by page, as it fills.
static void GrowHeapInLargePages() {
  mallopt(M_TOP_PAD, 512 * megabyte);
  auto* const begin = static_cast<char*>(std::aligned_alloc(largePage, largePage));
  auto* const end = static_cast<char*>(sbrk(0));
  madvise(begin, static_cast<size_t>(end - begin), MADV_HUGEPAGE);  // refused where there are none
  std::free(begin);
  mallopt(M_TOP_PAD, megabyte);
}

void PrepareHeap() {
  mallopt(M_TRIM_THRESHOLD, -1);  // never
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  GrowHeapInLargePages();
}

void TakeHeapInAdvance() {
  constexpr size_t most = 256 * megabyte;
  auto* const end = static_cast<char*>(sbrk(0));
  const size_t untouched = mallinfo2().keepcost;
  const auto first = (reinterpret_cast<uintptr_t>(end) - untouched + largePage - 1) / largePage * largePage;
  auto* const begin = reinterpret_cast<char*>(first);
  // One page after the other: the game may want some of them meanwhile.
  for (char* page = begin; page + largePage <= std::min(end, begin + most); page += largePage) {
    if (madvise(page, largePage, MADV_POPULATE_WRITE) != 0) return;  // the system can't, or has no more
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
