#pragma once

#include <vector>

#include "engine/base/curve.h"
#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Engine {
class Renderer;
}

namespace Game {

// Tints all of its object for a moment when that is hit.
class BlinkOnDamage final : public Engine::Component {
 public:
  Engine::Color baseColor;
  Engine::Color blinkColor{1, 0, 0, 1};
  float blinkTimer = 0.2f;       // seconds
  Engine::Curve animationCurve;  // from the one colour to the other, from 0 to 1 of that time

 private:
  void OnEnabled() override;
  void OnStarted() override;
  void OnDestroyed() override { ResetColor(); }
  void Blink();
  Engine::Routine Fade();
  void TakeRenderers();
  void ResetColor();
  void SetColor(Engine::Color color) const;

  std::vector<Engine::Ref<Engine::Renderer>> renderers_;
};

}  // namespace Game
