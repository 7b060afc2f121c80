#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/gpu/render_texture.h"
#include "engine/render/drawing/command_buffer.h"
#include "engine/render/materials/material.h"
#include "engine/render/post/post_effect.h"

namespace Game {

class PostProcessOutline;

// Draws the outlined renderers into a texture of their own, each in its colour, and lays the rim of that over the
// picture. Each camera has its own; what is outlined is the same for all.
class OutlineRender {
 public:
  static void AddRenderer(Engine::Renderer& renderer);  // once, however often it is asked
  static void RemoveRenderer(Engine::Renderer& renderer);
  static const std::vector<Engine::Ref<Engine::Renderer>>& Renderers();
  static Engine::Event<>& onTargetsChanged();

  void Render(const PostProcessOutline& settings, const Engine::PostContext& context);

 private:
  using Target = std::shared_ptr<Engine::RenderTexture>;

  void DrawSilhouettes(const Engine::Camera& camera);
  void SetUpOutline(const PostProcessOutline& settings, const Engine::Camera& camera);
  void BlurOutline(const PostProcessOutline& settings, const Target& picture);

  std::shared_ptr<Engine::Material> silhouette_ = std::make_shared<Engine::Material>("Rovazoda/PostProcess/Outline");
  Engine::Material outline_{"Rovazoda/PostProcess/OutlineEffect"};
  Engine::Material blur_{"Rovazoda/PostProcess/GaussianBlur"};
  Engine::CommandBuffer buffer_{"Outline render"};
  Target silhouettes_;  // with their depth
};

// A coloured line, or a glow, around all that has a PostProcessOutlineComponent.
class PostProcessOutline final : public Engine::PostEffect {
 public:
  Engine::PostParameter<float> OutlineGlobalIntensity{*this, 1};  // the line's alpha
  Engine::PostParameter<int> OutlineThickness{*this, 2};          // pixels
  Engine::PostParameter<float> OutlineFillAmount{*this, 0};       // how much of its colour covers the thing itself

  Engine::PostParameter<bool> DepthCulling{*this, true};         // there is no line where the thing is hidden
  Engine::PostParameter<bool> InvertDepthCulling{*this, false};  // or only there
  Engine::PostParameter<bool> DepthOutlineBreak{*this, true};    // else it also runs along the edge of what hides it
  Engine::PostParameter<float> DepthOverlap{*this, 1};           // centimetres by which it may be hidden

  Engine::PostParameter<bool> BlurOutline{*this, false};
  Engine::PostParameter<Engine::Vector2> BlurScale{*this, {2, 2}};
  Engine::PostParameter<int> Iterations{*this, 12};
  Engine::PostParameter<int> DownsampleSize{*this, 1024};
  Engine::PostParameter<float> OverGlow{*this, 3};
  Engine::PostParameter<float> Hardness{*this, 0};

  void Render(const Engine::PostContext& context) override { render_.Render(*this, context); }
  bool NeedsDepth() const override { return true; }

 private:
  OutlineRender render_;
};

}  // namespace Game
