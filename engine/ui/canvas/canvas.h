#pragma once

#include <optional>
#include <vector>

#include "engine/ui/canvas/canvas_view.h"
#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

class CanvasScaler;

enum class CanvasMode {
  Overlay,  // over all cameras; positions in the world are pixels of the screen
  World,    // a thing in the world, for all cameras that see its layer
};

// Shows the graphics below it, parents first and then their children in order. Switched off, it hides them, while
// their objects live on. A canvas inside another has the mode and scale of the outermost one.
class Canvas final : public UiComponent {
 public:
  CanvasMode Mode() const { return Root().mode_; }
  void SetMode(CanvasMode mode);
  bool FacesCamera = false;  // in the world

  // Higher ones lie on top. An inner canvas that has one leaves its place in the order, and all clips above it.
  std::optional<int> SortingOrder;

  float ScaleFactor() const;  // pixels for one of its units
  Rect PixelRect() const { return {{0, 0}, View().Pixels}; }
  CanvasView View() const;  // of one in the world, that of the main camera
  bool IsRoot() const { return Rectangle().RootCanvas() == this; }

  static const std::vector<Ref<Canvas>>& All();  // in the order in which they were made
  static void FitAll();                          // to the screen, or to the camera that they face

 private:
  friend class CanvasScaler;

  void OnAdded() override;
  void OnCreated() override { Fit(); }
  void OnMovedInTree(GameObject&) override;
  const Canvas& Root() const { return *Rectangle().RootCanvas(); }
  void Fit();
  void FillScreen();

  CanvasMode mode_ = CanvasMode::Overlay;
  Ref<CanvasScaler> scaler_;
  bool fillsScreen_ = false;
};

// Lets pointers reach what is on the canvas of its object. An inner canvas without one is like the one around it.
class Raycaster final : public UiComponent {
  void OnAdded() override {
    UiComponent::OnAdded();
    Rectangle().With.Raycaster = this;
  }
};

}  // namespace Engine
