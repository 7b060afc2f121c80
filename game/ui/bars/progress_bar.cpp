/*
 * Draws an amount as the scale or the position of a rectangle, or as an image's fill. SetAmount
 * stores it, lets UpdateLayout draw it and then tells the listeners. An animated bar only starts
 * its clock there and is drawn by OnFrame.
 */
#include "game/ui/bars/progress_bar.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void ProgressBar::OnEnabled() {
  if (animated) animDuration_ = duration;
}

void ProgressBar::OnStarted() {
  TintPart(fillImage, fillColor_);
}

void ProgressBar::SetAmount(float amount) {
  amt_ = amount;
  UpdateLayout();
  AmountChanged.Raise(amount);
}

void ProgressBar::SetFillColor(Engine::Color color) {
  fillColor_ = color;
  TintPart(fillImage, color);
}

void ProgressBar::UpdateFillLabel(std::string label) {
  WritePart(fillLabel, std::move(label));
}

void ProgressBar::UpdateLayout() {
  if (animated) {
    animDuration_ = duration;
  } else {
    Show(amt_);
  }
}

void ProgressBar::OnFrame() {
  if (animDuration_ <= 0 || !useScale || !isOnX) return;
  animTime_ += Engine::Time::Delta() / animDuration_;
  // The curve gives a share of the amount: 0.6 halfway along a linear curve shows 0.3.
  Show(amt_ * std::clamp(curve.Evaluate(animTime_), 0.f, 1.f));
  // A duration of 0 stops the animation until the next amount or the next time it is enabled.
  if (animTime_ >= 1) animTime_ = animDuration_ = 0;
}

void ProgressBar::Show(float amount) {
  if (!fill) return fillImage->SetFillAmount(amount);
  const Engine::Axis axis = isOnX ? Engine::Horizontal : Engine::Vertical;
  Engine::Transform& transform = fill->Object().Transform;
  if (useScale) return transform.SetLocalScale({isOnX ? amount : 1, isOnX ? 1 : amount, 1});

  Engine::Vector3 position = transform.LocalPosition();
  // Taken once, before the first move; read again later, the shifts would add up.
  if (!initPos_) initPos_ = position[axis];
  // A rectangle 200 long moves back by 150 to show 0.25.
  position[axis] = *initPos_ - fill->Size()[axis] * (1 - amount);
  transform.SetLocalPosition({position.x, position.y, 0});
}

}  // namespace Game
