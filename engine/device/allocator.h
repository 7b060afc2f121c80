#pragma once

#include <cstddef>

namespace Engine {

// For a program's start. Freed memory stays with it: drawing without a graphics card takes and frees large blocks in
// every frame, and asking the system for them each time costs a third of a crowded one. And the heap lies in large
// pages: finding the small ones of many objects costs a twentieth of a crowded fight, and getting them from the system
// a fifth of a start.
void PrepareHeap();

size_t AllocatedBytes();  // that were asked for and not given back, by the libraries too

}  // namespace Engine
