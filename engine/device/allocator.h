#pragma once

#include <cstddef>

namespace Engine {

// For a program's start. Drawing without a graphics card takes and frees large blocks in every frame; asking the
// system for them each time costs a third of a crowded one.
void KeepFreedMemory();

size_t AllocatedBytes();  // that were asked for and not given back, by the libraries too

}  // namespace Engine
