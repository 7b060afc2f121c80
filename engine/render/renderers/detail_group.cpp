/*
 * Ties renderers to detail levels through a back pointer and a bit mask, and picks the level for a
 * view. Renderer::IsShownIn tests that level against the mask.
 */
#include "engine/render/renderers/detail_group.h"

#include <algorithm>

namespace Engine {

void DetailGroup::SetLevels(std::vector<Level> levels) {
  // Old renderers are released before new ones are marked, so one that stays starts from an empty
  // mask.
  for (const Level& level : std::exchange(levels_, std::move(levels))) {
    for (const Ref<Renderer>& renderer : level.Renderers) {
      if (!renderer) continue;
      renderer->detailGroup_ = nullptr;
      renderer->detailLevels_ = 0;
    }
  }
  uint32_t bit = 1;
  for (const Level& level : levels_) {
    for (const Ref<Renderer>& renderer : level.Renderers) {
      renderer->detailGroup_ = this;
      renderer->detailLevels_ |= bit;
    }
    bit <<= 1;
  }
}

int DetailGroup::LevelIn(const CameraView& view) const {
  const int count = static_cast<int>(levels_.size());
  // Without levels this gives -1, which is none.
  if (ForcedLevel && *ForcedLevel >= 0) return std::min(*ForcedLevel, count - 1);

  const Transform& placement = Object().Transform;
  const float seenHeight = view.HeightAt(glm::distance(placement.Position(), view.Position));
  for (int level = 0; level < count; ++level) {
    // Size 2 in a seen height of 10 passes a share of 0.2, but not 0.25.
    if (Size * std::abs(placement.Scale().y) >= levels_[level].LeastShareOfHeight * seenHeight) return level;
  }
  return -1;
}

}  // namespace Engine
