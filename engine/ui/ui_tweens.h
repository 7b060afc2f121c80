/*
 * Declares the tweens for interface components, which start from a component, a value to reach and
 * the options.
 */
#pragma once

#include "engine/animation/tweens.h"

namespace Engine {

// Names are enough here, as the functions only take references.
class CanvasGroup;
class Graphic;
class Image;
class RectTransform;

// The target of each, for Tweens::Kill, is the component.
class UiTweens {
 public:
  // Writes both coordinates at each step, so it would compete with a MoveX or MoveY on the same
  // rectangle.
  static void Move(RectTransform& rectangle, Vector2 anchoredPosition, TweenOptions options);
  static void MoveX(RectTransform& rectangle, float anchoredX, TweenOptions options);
  static void MoveY(RectTransform& rectangle, float anchoredY, TweenOptions options);
  static void Resize(RectTransform& rectangle, Vector2 size, TweenOptions options);
  static void Fade(CanvasGroup& group, float alpha, TweenOptions options);
  static void Fade(Graphic& graphic, float alpha, TweenOptions options);  // of its colour
  static void Fill(Image& image, float amount, TweenOptions options);
};

}  // namespace Engine
