#pragma once

#include <memory>
#include <optional>

#include "engine/base/ray.h"
#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera_view.h"
#include "engine/render/lights/atmosphere.h"
#include "engine/render/listed.h"

namespace Engine {

class CameraPainter;

// Looks along its object's forward axis. While it is active it draws whenever the screen is drawn; one that is switched
// off draws only when RenderNow asks.
class Camera final : public Listed<Camera> {
 public:
  Camera();
  ~Camera() override;
  static Camera* Main();  // the first active one on an object tagged "MainCamera"; may be none

  bool IsOrthographic = false;
  float FieldOfView = 30;      // from the bottom of the picture to its top
  float OrthographicSize = 5;  // half of that height, in metres
  float NearDistance = 0.3f;
  float FarDistance = 1000;
  LayerMask CullingMask = allLayers;  // those that it shows
  bool ShowsShadows = true;           // that the sun casts

  std::shared_ptr<RenderTexture> Target;  // the screen without
  int Order = 0;                          // higher ones draw later; those with a target come first
  // Without one it draws over what the cameras before it left.
  std::optional<Color> Background = Color{0.1f, 0.2f, 0.2f, 1};
  Ref<GameObject> Stage;  // when set, only the renderers and lights below it count: a model is shown alone
  std::optional<Atmosphere> OwnAtmosphere;

  PixelSize Size() const;
  PixelSize ScaledSize() const;  // that it draws at, before the picture is stretched to the screen
  CameraView View() const;
  Matrix4 ViewMatrix() const { return View().WorldToView(); }
  Matrix4 ProjectionMatrix() const { return View().Projection(); }

  // The viewport runs from (0, 0) at the lower left to (1, 1); z is the distance in front of the camera.
  Vector3 WorldToViewport(Vector3 point) const;
  Vector3 ViewportToWorld(Vector3 point) const;
  Vector3 WorldToScreen(Vector3 point) const;  // the same in pixels
  Vector3 ScreenToWorld(Vector3 point) const;
  Ray ScreenToRay(Vector2 point) const;  // from the near plane

  void RenderNow();  // into its target; nothing without one, or without a graphics context

  // Before a camera looks for what it sees: the time for ImmediateLines.
  static Event<Camera&>& Beginning();
  // After its see-through things and before its effects, while its picture is active with its depth.
  static Event<Camera&>& WorldDrawn();

 private:
  static void PaintAll(RenderTexture& screen);
  static bool AreAllStill();
  void Paint(RenderTexture& target);

  static const class Painter camerasPainter_;
  std::unique_ptr<CameraPainter> painter_;
};

}  // namespace Engine
