#pragma once

#include "engine/render/materials/material.h"
#include "engine/render/post/post_effect.h"

namespace Game {

// Fog over the finished picture, by its depth. What the numbers mean is up to the shader.
class PostProcessingFog final : public Engine::PostEffect {
 public:
  Engine::PostParameter<Engine::Color> fogColor{*this, {}}, fogColor2{*this, {}};
  Engine::PostParameter<float> fogStart{*this, 1}, fogEnd{*this, 1};
  Engine::PostParameter<float> size{*this, 1};  // the exponent

  void Render(const Engine::PostContext& context) override;
  bool NeedsDepth() const override { return true; }

 private:
  Engine::Material material_{"Rovazoda/PostProcess/Fog"};
};

}  // namespace Game
