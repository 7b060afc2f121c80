/*
 * Keeps one set of quality settings for the game and fills the part of it that depends on a
 * preset.
 */
#include "engine/render/drawing/render_quality.h"

#include <algorithm>
#include <array>

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<RenderQuality> currentQuality;

RenderQuality& RenderQuality::Current() {
  return *currentQuality;
}

void RenderQuality::UsePreset(int index) {
  constexpr std::array<int, presetCount> shadowMapSizes{512, 1024, 1024, 2048, 2048, 4096};
  // An index of 9 becomes 5, which keeps the lookup below within the table.
  Preset = std::clamp(index, 0, presetCount - 1);
  ShadowMapSize = shadowMapSizes[Preset];
  SmoothsEdges = Preset >= 2;
}

}  // namespace Engine
