/*
 * Lists each canvas as it is added and fits the outermost ones: an overlay is sized, placed and
 * scaled to cover the screen, and one in the world can turn with the main camera. Filling the
 * screen overwrites the transform, so fillsScreen_ remembers it for SetMode and OnMovedInTree to
 * undo.
 */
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
  if (!fillsScreen_ || IsRoot()) return;
  fillsScreen_ = false;
  Object().Transform.SetLocalScale({1, 1, 1});
  Rectangle().Stretch();
}

// Added outside a template, it has been an overlay for a moment.
void Canvas::SetMode(CanvasMode mode) {
  mode_ = mode;
  // The flag is cleared only on the way into the world. A canvas that never filled the screen
  // keeps the place it was given.
  if (mode != CanvasMode::World || !std::exchange(fillsScreen_, false)) return;
  Transform& transform = Object().Transform;
  transform.SetLocalPosition({0, 0, 0});
  transform.SetLocalRotation(noRotation);
  transform.SetLocalScale({1, 1, 1});
}

float Canvas::ScaleFactor() const {
  const CanvasScaler* scaler = IfEnabled(Root().scaler_);
  return scaler && Mode() != CanvasMode::World ? scaler->FactorFor(View().Pixels) : 1;
}

CanvasView Canvas::View() const {
  if (Mode() == CanvasMode::Overlay) return CanvasView::Flat(Screen::Size());
  const Camera* camera = Camera::Main();
  return camera ? CanvasView::Through(*camera) : CanvasView{};
}

void Canvas::FitAll() {
  std::vector<Ref<Canvas>>& all = *allCanvases;
  std::erase(all, nullptr);
  // Goes by index and reads the size anew, so the loop holds if the list grows during a Fit.
  for (size_t i = 0; i < all.size(); ++i) {
    if (all[i]) all[i]->Fit();
  }
}

void Canvas::Fit() {
  if (!IsRoot()) return;
  if (Mode() == CanvasMode::Overlay) return FillScreen();
  const Camera* camera = FacesCamera ? Camera::Main() : nullptr;
  if (camera) Object().Transform.SetRotation(camera->Object().Transform.Rotation());
}

void Canvas::FillScreen() {
  fillsScreen_ = true;
  // On 1920 by 1080 pixels with a factor of 1.5 it becomes 1280 by 720 units, which the scale
  // below brings back to the full screen.
  Rectangle().SetSize(Screen::Size() / ScaleFactor());
  Transform& transform = Object().Transform;
  transform.SetPosition({Screen::Size() / 2.f, 0});
  transform.SetRotation(noRotation);
  transform.SetScale(Vector3(ScaleFactor()));
}

}  // namespace Engine
