#pragma once

#include "engine/render/post/post_effect.h"

namespace Engine {

// Puts the world out of focus, as it is behind a full screen of the UI. Whatever happens there shows when that closes.
class WorldBlur final : public PostEffect {
 public:
  PostParameter<float> Radius{*this, 10};  // in pixels of a screen 720 high

  void Render(const PostContext& context) override;
  bool IsBuiltIn() const override { return true; }
  bool HidesMovement() const override { return true; }
};

// Smears along the steps of edges. RenderQuality asks for it; it needs no volume.
class EdgeSmoothing final : public PostEffect {
 public:
  void Render(const PostContext& context) override;
  bool IsBuiltIn() const override { return true; }
};

}  // namespace Engine
