#pragma once

#include <optional>

#include "engine/ui/rectangles/rect.h"

namespace Engine {

class Camera;
class Transform;

// The points of a plane for which dot(Line, (x, y, 1)) is not below zero.
struct HalfPlane {
  Vector3 Line;
  float Depth(Vector2 point) const { return glm::dot(Line, Vector3(point, 1)); }
};

// How the plane of one rectangle lies on the screen, or on a camera's texture.
class PlaneOnScreen {
 public:
  PlaneOnScreen(const Matrix4& localToClip, Vector2 pixels);

  Vector4 ToClip(Vector2 local) const { return toClip_[0] * local.x + toClip_[1] * local.y + toClip_[3]; }
  std::optional<Vector2> ToScreen(Vector2 local) const;   // none behind the camera
  std::optional<Rect> ToScreen(const Rect& local) const;  // the smallest one that holds it
  std::optional<Vector2> ToLocal(Vector2 screenPoint) const;

  float PixelsPerUnit() const;           // at its origin
  bool IsUpright() const;                // neither turned, nor mirrored, nor in perspective
  Vector2 Snapped(Vector2 local) const;  // to the nearest corner of a pixel; only for an upright one
  // What lies beyond a coordinate of the screen; with a sign of -1, what lies before it.
  HalfPlane Beyond(Axis axis, float coordinate, float sign) const;

 private:
  Matrix4 toClip_;
  glm::mat3 toScreen_;  // from (x, y, 1) to the pixel and 1, all multiplied by the depth
};

// How a canvas with all that is on it comes to be seen.
struct CanvasView {
  Matrix4 WorldToClip{0};  // as it stands, nothing is seen
  Vector2 Pixels{0, 0};

  static CanvasView Flat(Vector2 pixels);  // a unit of the world is a pixel
  static CanvasView Through(const Camera& camera);
  PlaneOnScreen Of(const Transform& transform) const;
};

}  // namespace Engine
