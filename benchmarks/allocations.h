#pragma once

#include <cstdint>

// How often the program has asked for memory so far.
int64_t CountAllocations();
int64_t CountHeldAllocations();  // of those, how many it hasn't given back
