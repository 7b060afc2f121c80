#pragma once

#include <cstdint>
#include <vector>

#include "engine/sound/score.h"

namespace Engine {

struct SampleFormat {
  int Channels = 1;  // 1 or 2
  int Rate = 32000;
};

struct Samples {
  SampleFormat Format;
  std::vector<int16_t> Values;  // the channels take turns
};

// The same samples each time. Their loudest moment has that loudness, in decibels below full scale, or less where the
// peaks would not fit. It uses nothing of the game, so any thread may call it; music takes about a second.
Samples Synthesise(const Score& score, float loudness, SampleFormat format);

}  // namespace Engine
