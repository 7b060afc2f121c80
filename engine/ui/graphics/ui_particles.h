#pragma once

#include <memory>

#include "engine/ui/graphics/graphic.h"

namespace Engine {

class ParticleSystem;
struct Sprite;

// Shows the particle system of its object on the canvas, in order with the other graphics and within their clips.
// It brings one where there is none. The particles move with the object, and don't turn.
class UiParticles final : public Graphic {
 public:
  float Scale = 100;                       // units of the canvas for a metre of the system
  std::shared_ptr<Engine::Sprite> Sprite;  // of each particle; a glowing dot without

  ParticleSystem& System() const { return *system_; }

 private:
  void OnAdded() override;
  void Paint(Brush& brush) override;

  Ref<ParticleSystem> system_;
};

}  // namespace Engine
