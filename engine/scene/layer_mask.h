#pragma once

#include <cstdint>

namespace Engine {

// One bit for each of the 32 layers.
using LayerMask = uint32_t;
inline constexpr LayerMask allLayers = ~LayerMask(0);

constexpr LayerMask LayerBit(int layer) {
  return layer >= 0 && layer < 32 ? LayerMask(1) << layer : 0;
}

}  // namespace Engine
