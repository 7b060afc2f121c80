/*
 * Moves a ring's scale and opacity towards their goals, step by step in OnLateFrame. An Animate
 * call stores a change and enables the component, which disables itself once both changes are
 * done. A call made during a change of its own kind is dropped, so callers have to repeat it.
 */
#include "game/characters/enemies/aggro_circle.h"

#include <algorithm>

#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/frame_loop.h"

namespace Game {

// Clamps the goal, not the value, so the last step lands exactly on it, as the comparisons in the
// callers need: from 1 to 2.2 by 0.5 gives 1.5, 2, 2.2.
static float StepTowards(float value, float goal, float step) {
  return std::clamp(goal, value - step, value + step);
}

void AggroCircle::OnCreated() {
  renderer_ = Object().Get<Engine::MeshRenderer>();
  Hide();
}

// Keeps the alpha, so a new colour doesn't disturb a fade.
void AggroCircle::SetColor(Engine::Color color) {
  renderer_->Tint = {color.r, color.g, color.b, renderer_->Tint.a};
}

void AggroCircle::AnimateAggroScale(float nextScale) {
  if (resize_ || nextScale == currentScale_) return;
  resize_ = {currentScale_, nextScale};
  SetEnabled(true);
}

void AggroCircle::AnimateAggroVisibility(float nextVisibility) {
  if (fade_ || nextVisibility == currentVisibility_) return;
  fade_ = {currentVisibility_, nextVisibility};
  untilFadeStep_ = 0.1f;
  SetEnabled(true);
}

void AggroCircle::Hide() {
  fade_.reset();
  currentVisibility_ = 0;
  SetOpacity(0);
}

void AggroCircle::Disable() {
  Hide();
  resize_.reset();
  currentScale_ = 1;
  Object().SetActive(false);
}

void AggroCircle::OnLateFrame() {
  if (resize_) StepScale();
  if (fade_) StepVisibility();
  if (!resize_ && !fade_) SetEnabled(false);
}

// Counts frames, not time: at the default of 2 steps, going from 1 to 4 takes six frames.
void AggroCircle::StepScale() {
  resize_->value = StepTowards(resize_->value, resize_->goal, 1 / nbStepsScale);
  Object().Transform.SetLocalScale(Engine::Vector3(resize_->value));
  if (resize_->value != resize_->goal) return;
  currentScale_ = resize_->goal;
  resize_.reset();
}

void AggroCircle::StepVisibility() {
  untilFadeStep_ -= Engine::Time::Delta();
  if (untilFadeStep_ > 0) return;
  untilFadeStep_ = 0.1f;
  fade_->value = StepTowards(fade_->value, fade_->goal, 1 / nbStepsVisibility);
  SetOpacity(fade_->value);
  if (fade_->value != fade_->goal) return;
  currentVisibility_ = fade_->goal;
  fade_.reset();
}

void AggroCircle::SetOpacity(float opacity) {
  if (!renderer_) return;
  renderer_->Tint.a = std::min(opacity, 1.f);
  renderer_->SetEnabled(opacity > 0);
}

}  // namespace Game
