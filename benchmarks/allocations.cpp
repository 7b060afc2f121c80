/*
 * Replaces the program's global operator new and delete to count what passes through them, so that
 * a benchmark can compare the counts around its work.
 */
#include "allocations.h"

#include <cstdlib>
#include <new>

static int64_t allocations = 0, releases = 0;

int64_t CountAllocations() {
  return allocations;
}

int64_t CountHeldAllocations() {
  return allocations - releases;
}

void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  // Deleting null is allowed and gives nothing back.
  if (memory) ++releases;
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  operator delete(memory);
}
