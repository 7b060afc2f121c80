#pragma once

#include <cstddef>

namespace Engine {

// For a program's start. Freed memory stays with it: drawing without a graphics card takes and frees large blocks in
// every frame, and asking the system for them each time costs a third of a crowded one. And the heap lies in large
// pages: finding the small ones of many objects costs a twentieth of a crowded fight, and getting them from the system
// a fifth of a start.
void PrepareHeap();

// For another thread, while the game has time. What the heap will next grow by is taken from the system already, which
// else halts the frame that comes to need it: by some milliseconds for each large page on a virtual machine.
void TakeHeapInAdvance();

size_t AllocatedBytes();  // that were asked for and not given back, by the libraries too

}  // namespace Engine
