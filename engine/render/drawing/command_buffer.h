#pragma once

#include <functional>

#include "engine/gpu/render_texture.h"
#include "engine/render/drawing/draw_list.h"

namespace Engine {

class Camera;

// Steps of drawing that are written down first and carried out when asked, as often as asked.
class CommandBuffer {
 public:
  explicit CommandBuffer(std::string name = {}) : Name(std::move(name)) {}
  CommandBuffer(const CommandBuffer&) = delete;

  std::string Name;

  void SetTarget(std::shared_ptr<RenderTexture> color, std::shared_ptr<RenderTexture> depth = nullptr);
  void ClearTarget(Color color);  // and its depth
  void LookThrough(const Camera& camera);
  // Without light or shadow, but with the renderer's overrides. One that is gone by then is left out.
  void DrawRenderer(Renderer& renderer, std::shared_ptr<Material> material, size_t submesh = 0);

  void Clear() { steps_.clear(); }
  void Execute();  // nothing without a graphics context; the target that was active is so again afterwards

 private:
  std::vector<std::function<void()>> steps_;
  CameraView view_;
  PropertyBlock surroundings_;
  DrawList list_;
};

// Draws over all of the destination with a pass of the library FullScreen, which finds the source in "_MainTex".
void DrawFullScreen(std::shared_ptr<Texture> source, RenderTexture& destination, const Material& material,
                    size_t pass = 0);

}  // namespace Engine
