/*
 * Animates the position, size, opacity and fill of interface components by giving the tween system
 * a target, a way to read the value and a way to write it. Where a component has a getter and a
 * setter for the whole value, these are passed on directly. Single coordinates and plain fields go
 * through two helpers that wrap them in lambdas.
 */
#include "engine/ui/ui_tweens.h"

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/graphics/image.h"

namespace Engine {

static void MoveAlong(Axis axis, RectTransform& rectangle, float to, TweenOptions options) {
  // Reads the position anew at each step and replaces one coordinate, so MoveX and MoveY can run
  // on the same rectangle at once. The lambdas are used after this call has returned, hence the
  // copy of the axis.
  const auto set = [&rectangle, axis](float coordinate) {
    Vector2 position = rectangle.AnchoredPosition();
    position[axis] = coordinate;
    rectangle.SetAnchoredPosition(position);
  };
  Tweens::Value(
      rectangle, [&rectangle, axis] { return rectangle.AnchoredPosition()[axis]; }, set, to, std::move(options));
}

// The number has to be a member of the owner or live as long, because the lambdas keep a reference
// to it and write it without a setter.
static void FadeNumber(Referable& owner, float& alpha, float to, TweenOptions options) {
  Tweens::Value(owner, [&alpha] { return alpha; }, [&alpha](float value) { alpha = value; }, to, std::move(options));
}

void UiTweens::Move(RectTransform& rectangle, Vector2 anchoredPosition, TweenOptions options) {
  Tweens::Property<&RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(rectangle, anchoredPosition,
                                                                                          std::move(options));
}

void UiTweens::MoveX(RectTransform& rectangle, float anchoredX, TweenOptions options) {
  MoveAlong(Horizontal, rectangle, anchoredX, std::move(options));
}

void UiTweens::MoveY(RectTransform& rectangle, float anchoredY, TweenOptions options) {
  MoveAlong(Vertical, rectangle, anchoredY, std::move(options));
}

void UiTweens::Resize(RectTransform& rectangle, Vector2 size, TweenOptions options) {
  Tweens::Property<&RectTransform::Size, &RectTransform::SetSize>(rectangle, size, std::move(options));
}

void UiTweens::Fade(CanvasGroup& group, float alpha, TweenOptions options) {
  FadeNumber(group, group.Alpha, alpha, std::move(options));
}

void UiTweens::Fade(Graphic& graphic, float alpha, TweenOptions options) {
  // Only alpha is written, so the other parts of the colour may change meanwhile.
  FadeNumber(graphic, graphic.Color.a, alpha, std::move(options));
}

void UiTweens::Fill(Image& image, float amount, TweenOptions options) {
  Tweens::Property<&Image::FillAmount, &Image::SetFillAmount>(image, amount, std::move(options));
}

}  // namespace Engine
