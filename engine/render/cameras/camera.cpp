/*
 * Turns a camera's settings into a CameraView, maps points between world, viewport and screen
 * through it, and decides when and in what order cameras paint. PaintAll runs through the active
 * cameras for the screen, while RenderNow paints one into its own target. Both end in Paint, which
 * hands the work to a CameraPainter that lives as long as the camera and keeps its state from one
 * picture to the next.
 */
#include "engine/render/cameras/camera.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/gpu/display.h"
#include "engine/render/drawing/camera_painter.h"
#include "engine/render/drawing/render_quality.h"

namespace Engine {

static GameStatic<Event<Camera&>> cameraBeginning, cameraWorldDrawn;
const Painter Camera::camerasPainter_(PaintStage::Cameras, &Camera::PaintAll, &Camera::AreAllStill);

// Both are defined here because the header only declares CameraPainter, and the unique_ptr needs
// the full type to delete it.
Camera::Camera() = default;
Camera::~Camera() = default;

Camera* Camera::Main() {
  for (Camera* camera : AllActive()) {
    if (camera->Object().Tag == "MainCamera") return camera;
  }
  return nullptr;
}

PixelSize Camera::Size() const {
  return Target ? Target->Size() : Display::Size();
}

PixelSize Camera::ScaledSize() const {
  if (Target) return Size();
  // With a factor of 0.5, 1920 x 1080 is drawn at 960 x 540. The lower bound of one pixel keeps a
  // tiny display from giving an empty picture.
  const Vector2 scaled = Size().AsVector() * std::clamp(RenderQuality::Current().ResolutionFactor, 0.1f, 1.0f);
  return {std::max(RoundToInteger(scaled.x), 1), std::max(RoundToInteger(scaled.y), 1)};
}

CameraView Camera::View() const {
  // With perspective, HalfHeight is the tangent of half the angle: 90 degrees give 1. A destroyed
  // stage leaves no layers, so nothing is shown; a view without a stage would show the whole
  // world.
  return {.Position = Object().Transform.Position(),
          .Rotation = Object().Transform.Rotation(),
          .IsOrthographic = IsOrthographic,
          .HalfHeight = IsOrthographic ? OrthographicSize : std::tan(glm::radians(FieldOfView) / 2),
          .Near = NearDistance,
          .Far = FarDistance,
          .Size = Size(),
          .Layers = Stage.IsDestroyed() ? 0 : CullingMask,
          .Stage = Stage.Get()};
}

static Vector2 ExtentSeenAt(const CameraView& view, float depth) {
  return Vector2(view.Size.Aspect(), 1) * view.HeightAt(depth);
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
  const CameraView view = View();
  // The conjugate of a unit rotation is its inverse, so this is the point along the camera's own
  // axes, with z as its depth.
  const Vector3 seen = glm::conjugate(view.Rotation) * (point - view.Position);
  const Vector2 extent = ExtentSeenAt(view, seen.z);
  // A perspective view has no height at depth 0, hence the guard against dividing by it. Behind
  // such a camera the extent is negative and x and y come out mirrored; the negative z tells.
  return {extent.y == 0 ? Vector2(0) : Vector2(seen) / extent + 0.5f, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
  const CameraView view = View();
  return view.Position + view.Rotation * Vector3((Vector2(point) - 0.5f) * ExtentSeenAt(view, point.z), point.z);
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
  // Pixels are those of Size, not of ScaledSize, so a lower resolution factor doesn't move the
  // points.
  return WorldToViewport(point) * Vector3(Size().AsVector(), 1);
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
  return ViewportToWorld(point / Vector3(Size().AsVector(), 1));
}

Ray Camera::ScreenToRay(Vector2 point) const {
  const CameraView view = View();
  const Vector2 aside = (point / view.Size.AsVector() - 0.5f) * ExtentSeenAt(view, 1);
  // Orthographic lines of sight are parallel, so there only the starting point depends on the
  // pixel.
  const Vector3 seen = IsOrthographic ? forward : glm::normalize(Vector3(aside, 1));
  return {ScreenToWorld({point, NearDistance}), view.Rotation * seen};
}

Event<Camera&>& Camera::Beginning() {
  return *cameraBeginning;
}

Event<Camera&>& Camera::WorldDrawn() {
  return *cameraWorldDrawn;
}

void Camera::RenderNow() {
  if (!Target || !Gpu::IsOpen()) return;
  RenderTexture* before = RenderTexture::Active();
  // Handlers of the camera events run during Paint and may replace Target; this copy keeps the
  // texture alive until the painting ends.
  const std::shared_ptr<RenderTexture> kept = Target;
  Paint(*kept);
  if (before) before->Activate();
}

void Camera::PaintAll(RenderTexture& screen) {
  // A copy, as event handlers may switch cameras on or off during the loop; one that is gone by
  // its turn is skipped.
  std::vector<Ref<Camera>> cameras(AllActive().begin(), AllActive().end());
  // False sorts before true, so a camera with a target and Order 5 still paints before a screen
  // camera with Order 0. Equal ones keep their order in the list.
  std::ranges::stable_sort(cameras, {},
                           [](const Ref<Camera>& camera) { return std::pair(!camera->Target, camera->Order); });
  for (const Ref<Camera>& camera : cameras) {
    if (!camera) continue;
    const std::shared_ptr<RenderTexture> kept = camera->Target;
    camera->Paint(kept ? *kept : screen);
  }
}

// Without any, there may have been one before.
bool Camera::AreAllStill() {
  return !AllActive().empty() && std::ranges::all_of(AllActive(), [](Camera* camera) {
    // A camera that has not painted yet has no painter, and so counts as moving.
    return camera->painter_ && camera->painter_->IsStill();
  });
}

void Camera::Paint(RenderTexture& target) {
  if (!painter_) painter_ = std::make_unique<CameraPainter>(*this);
  painter_->Paint(target);
}

}  // namespace Engine
