/*
 * Writes drawing steps down as closures and runs them in the order they were added, so a target
 * has to be set before it is cleared or drawn on. A camera's view is copied when LookThrough is
 * called, and its step hands that view to the later DrawRenderer steps through members of the
 * buffer. DrawFullScreen stands apart and draws at once.
 */
#include "engine/render/drawing/command_buffer.h"

#include "engine/gpu/geometry.h"
#include "engine/render/cameras/camera.h"

namespace Engine {

void CommandBuffer::SetTarget(std::shared_ptr<RenderTexture> color, std::shared_ptr<RenderTexture> depth) {
  steps_.emplace_back([=] { color->Activate(depth.get()); });
}

void CommandBuffer::ClearTarget(Color color) {
  steps_.emplace_back([=] { RenderTexture::ClearActive(color, true); });
}

void CommandBuffer::LookThrough(const Camera& camera) {
  steps_.emplace_back([this, view = camera.View()] {
    view_ = view;
    view.TellShaders(surroundings_);
  });
}

void CommandBuffer::DrawRenderer(Renderer& renderer, std::shared_ptr<Material> material, size_t submesh) {
  steps_.emplace_back([=, this, drawn = Ref(renderer)] {
    if (!drawn) return;
    // The list holds a single renderer at a time, so its sorting can't change the order of the
    // steps.
    list_.Clear();
    list_.AddWith(*material, *drawn, view_, submesh);
    list_.Draw(surroundings_);
  });
}

void CommandBuffer::Execute() {
  if (!Gpu::IsOpen()) return;
  RenderTexture* before = RenderTexture::Active();
  for (const std::function<void()>& step : steps_) step();
  if (before) before->Activate();
}

void DrawFullScreen(std::shared_ptr<Texture> source, RenderTexture& destination, const Material& material,
                    size_t pass) {
  static const PropertyId mainTexture("_MainTex");
  if (!Gpu::IsOpen()) return;
  PropertyBlock block;
  block.SetTexture(mainTexture, std::move(source));
  destination.Activate();
  DrawState{.Blend = material.StateOf(pass).Blend}.Apply();
  material.Use(pass, {}, {&block});
  Geometry::DrawCover();
}

}  // namespace Engine
