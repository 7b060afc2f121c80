#pragma once

#include <optional>

#include "engine/scene/game_object.h"

namespace Engine {
class MeshRenderer;
}

namespace Game {

// The ring on the ground that shows how far an enemy notices the player. Its mesh is one metre across.
// It grows and fades in steps, and finishes each change before it takes on another.
class AggroCircle : public Engine::Component {
 public:
  float nbStepsScale = 2;       // a frame each, for a metre
  float nbStepsVisibility = 5;  // a tenth of a second each, from unseen to solid

  float currentScale() const { return currentScale_; }
  float currentVisibility() const { return currentVisibility_; }
  void SetColor(Engine::Color color);
  void AnimateAggroScale(float nextScale);
  void AnimateAggroVisibility(float nextVisibility);
  void Hide();     // at once
  void Disable();  // its object too; it begins small again

 private:
  struct Change {
    float value;
    float goal;
  };

  void OnCreated() override;
  void OnLateFrame() override;
  void StepScale();
  void StepVisibility();
  void SetOpacity(float opacity);

  Engine::Ref<Engine::MeshRenderer> renderer_;
  float currentScale_ = 1, currentVisibility_ = 0;  // as the last changes left them
  std::optional<Change> resize_, fade_;
  float untilFadeStep_ = 0;
};

}  // namespace Game
