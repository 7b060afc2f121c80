#pragma once

#include <memory>

#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

// Shows a texture as it is in this frame, such as a camera's. Each costs a draw call.
class RawImage final : public Graphic {
 public:
  std::shared_ptr<Engine::Texture> Texture;  // nothing is shown without one
  Rect Coordinates{{0, 0}, {1, 1}};          // the part that is shown
  float Corners = 0;

 private:
  void Paint(Brush& brush) override {
    if (Texture) brush.Draw(Rectangle().Area(), *Texture, Coordinates, Corners);
  }
};

}  // namespace Engine
