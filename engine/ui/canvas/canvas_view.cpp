/*
 * Carries points between the flat plane of a canvas and the pixels of a screen. A CanvasView
 * joined with a transform gives a PlaneOnScreen, whose 3 by 3 matrix takes (x, y, 1) to pixels
 * multiplied by depth. Results are therefore divided by their third part, and where that isn't
 * above 0 there is no point to give.
 */
#include "engine/ui/canvas/canvas_view.h"

#include <cmath>
#include <limits>

#include "engine/render/cameras/camera.h"

namespace Engine {

PlaneOnScreen::PlaneOnScreen(const Matrix4& localToClip, Vector2 pixels) : toClip_(localToClip) {
  const auto toPixels = [&](Vector4 clip) { return Vector3((Vector2(clip) + clip.w) * pixels / 2.f, clip.w); };
  // The third column is left out because z is 0 all over the plane.
  toScreen_ = {toPixels(toClip_[0]), toPixels(toClip_[1]), toPixels(toClip_[3])};
}

std::optional<Vector2> PlaneOnScreen::ToScreen(Vector2 local) const {
  const Vector3 point = toScreen_ * Vector3(local, 1);
  if (!(point.z > 0)) return std::nullopt;
  return Vector2(point) / point.z;
}

std::optional<Rect> PlaneOnScreen::ToScreen(const Rect& local) const {
  constexpr float endless = std::numeric_limits<float>::infinity();
  Rect bounds{Vector2(endless), Vector2(-endless)};
  for (const Vector2 corner : {Anchor::bottomLeft, Anchor::topLeft, Anchor::topRight, Anchor::bottomRight}) {
    const std::optional<Vector2> point = ToScreen(local.At(corner));
    // One corner without a point leaves the whole rectangle without bounds.
    if (!point) return std::nullopt;
    bounds = {glm::min(bounds.Minimum, *point), glm::max(bounds.Maximum, *point)};
  }
  return bounds;
}

std::optional<Vector2> PlaneOnScreen::ToLocal(Vector2 screenPoint) const {
  // Fails for a plane seen edge-on or scaled to 0, which has no inverse.
  if (!std::isnormal(glm::determinant(toScreen_))) return std::nullopt;
  const glm::dvec3 point = glm::inverse(glm::dmat3(toScreen_)) * glm::dvec3(screenPoint, 1);
  // Here z is 1 divided by the depth, so its sign tells whether the point lies in front.
  if (!(point.z > 0)) return std::nullopt;
  return Vector2(glm::dvec2(point) / point.z);
}

float PlaneOnScreen::PixelsPerUnit() const {
  const Vector3 origin = toScreen_[2];
  if (!(origin.z > 0)) return 0;
  // How far the pixel moves for a small step from the origin, with the change of depth taken into
  // account.
  const auto along = [&](Vector3 step) { return glm::length(Vector2(step) - Vector2(origin) * step.z / origin.z); };
  return std::max(along(toScreen_[0]), along(toScreen_[1])) / origin.z;
}

bool PlaneOnScreen::IsUpright() const {
  const Vector3 across = toScreen_[0], upward = toScreen_[1];
  return across.x > 0 && upward.y > 0 && across.y == 0 && upward.x == 0 && across.z == 0 && upward.z == 0 &&
         toScreen_[2].z == 1;
}

Vector2 PlaneOnScreen::Snapped(Vector2 local) const {
  // Reads only scale and origin, so it holds just for a plane that IsUpright accepts. With a scale
  // of 1.5 and origin 0, 3 lies at pixel 4.5 and goes to 4.
  const Vector2 scale(toScreen_[0].x, toScreen_[1].y), origin(toScreen_[2]);
  constexpr float nearlyHalf = 0.49f;  // so that rounding errors don't decide about exact halves
  return (glm::floor(local * scale + origin + nearlyHalf) - origin) / scale;
}

HalfPlane PlaneOnScreen::Beyond(Axis axis, float coordinate, float sign) const {
  // Multiplied out by the depth, "greater than coordinate" becomes a product with (x, y, 1) that
  // is above 0, without a division. A sign of -1 takes the other side.
  const glm::mat3 rows = glm::transpose(toScreen_);
  return {(rows[axis] - coordinate * rows[2]) * sign};
}

CanvasView CanvasView::Flat(Vector2 pixels) {
  // Written column by column: on 800 pixels, x from 0 to 800 becomes -1 to 1.
  return {{{2 / pixels.x, 0, 0, 0}, {0, 2 / pixels.y, 0, 0}, {0, 0, 0, 0}, {-1, -1, 0, 1}}, pixels};
}

CanvasView CanvasView::Through(const Camera& camera) {
  const CameraView view = camera.View();
  return {view.WorldToClip(), view.Size.AsVector()};
}

PlaneOnScreen CanvasView::Of(const Transform& transform) const {
  return {WorldToClip * transform.Matrix(), Pixels};
}

}  // namespace Engine
