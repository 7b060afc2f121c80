#pragma once

#include <optional>

#include "engine/render/renderers/renderer.h"

namespace Engine {

// Shows one of several versions of a thing, by how large it is in the picture.
class DetailGroup final : public Component {
 public:
  struct Level {
    std::vector<Ref<Renderer>> Renderers;
    float LeastShareOfHeight = 0;  // below the last level's, nothing is shown
  };
  void SetLevels(std::vector<Level> levels);  // the finest first

  float Size = 2;                  // of the thing, in its own metres
  std::optional<int> ForcedLevel;  // one beyond the last means the last

  int LevelIn(const CameraView& view) const;  // -1 for none

 private:
  std::vector<Level> levels_;
};

}  // namespace Engine
