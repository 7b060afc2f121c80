#include "engine/ui/canvas/canvas.h"

#include "engine/base/game_static.h"
#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/drawing/canvas_painter.h"

namespace Engine {

static GameStatic<std::vector<Ref<Canvas>>> allCanvases;

const std::vector<Ref<Canvas>>& Canvas::All() {
  return *allCanvases;
}

void Canvas::OnAdded() {
  UiComponent::OnAdded();
  Rectangle().With.Canvas = this;
  allCanvases->emplace_back(this);
  LetCamerasPaintCanvases();
}

// One that has filled the screen goes on to fill what it is put into.
void Canvas::OnMovedInTree(GameObject&) {
  if (!isHeld_ || IsRoot()) return;
  isHeld_ = false;
  Object().Transform.SetLocalScale({1, 1, 1});
  Rectangle().Stretch();
}

CanvasMode Canvas::Mode() const {
  const Canvas& root = Root();
  return root.mode_ == CanvasMode::Camera && !root.camera_ ? CanvasMode::Overlay : root.mode_;
}

// Added outside a template, it has been an overlay for a moment.
void Canvas::SetMode(CanvasMode mode) {
  mode_ = mode;
  if (mode != CanvasMode::World || !std::exchange(isHeld_, false)) return;
  Transform& transform = Object().Transform;
  transform.SetLocalPosition({0, 0, 0});
  transform.SetLocalRotation(noRotation);
  transform.SetLocalScale({1, 1, 1});
}

Camera* Canvas::Camera() const {
  Engine::Camera* own = Root().camera_.Get();
  return own || Mode() != CanvasMode::World ? own : Engine::Camera::Main();
}

void Canvas::SetCamera(Engine::Camera* camera) {
  camera_ = camera;
}

float Canvas::ScaleFactor() const {
  const CanvasScaler* scaler = IfEnabled(Root().scaler_);
  return scaler && Mode() != CanvasMode::World ? scaler->FactorFor(View().Pixels) : 1;
}

CanvasView Canvas::View() const {
  if (Mode() == CanvasMode::Overlay) return CanvasView::Flat(Screen::Size());
  const Engine::Camera* camera = Camera();
  return camera ? CanvasView::Through(*camera) : CanvasView{};
}

void Canvas::FitAll() {
  std::vector<Ref<Canvas>>& all = *allCanvases;
  std::erase(all, nullptr);
  for (size_t i = 0; i < all.size(); ++i) {
    if (all[i]) all[i]->Fit();
  }
}

void Canvas::Fit() {
  if (!IsRoot()) return;
  if (Mode() == CanvasMode::Overlay) {
    Hold({Screen::Size() / 2.f, 0}, noRotation, ScaleFactor());
  } else if (Mode() == CanvasMode::Camera) {
    const CameraView view = camera_->View();
    Hold(view.Position + view.Forward() * DistanceFromCamera, view.Rotation,
         view.HeightAt(DistanceFromCamera) / view.Size.AsVector().y * ScaleFactor());
  } else if (FacesCamera && Camera()) {
    Object().Transform.SetRotation(Camera()->Object().Transform.Rotation());
  }
}

void Canvas::Hold(Vector3 position, Quaternion rotation, float scale) {
  isHeld_ = true;
  Rectangle().SetSize(View().Pixels / ScaleFactor());
  Transform& transform = Object().Transform;
  transform.SetPosition(position);
  transform.SetRotation(rotation);
  transform.SetScale(Vector3(scale));
}

}  // namespace Engine
