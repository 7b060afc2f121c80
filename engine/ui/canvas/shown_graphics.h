#pragma once

#include <span>
#include <vector>

#include "engine/ui/canvas/canvas.h"

namespace Engine {

// A graphic with all that the objects above it say about it.
struct ShownGraphic {
  struct Depth {
    bool IsOverlay = false;
    int SortingOrder = 0;
    float Nearness = 0;
    size_t Layer = 0;  // of a canvas that is sorted by itself
    size_t Place = 0;  // in the tree
    friend auto operator<=>(const Depth&, const Depth&) = default;
  };

  Engine::Graphic* Graphic;
  const Canvas* Root;
  PlaneOnScreen Plane;
  Rect Visible;  // of the screen
  float Alpha;
  bool TakesRaycasts;
  Depth Order;
};

// The graphics that are switched on, from the lowest to the topmost. Drawing and hit tests both go by this list,
// which holds until something in the scene changes.
class ShownGraphics {
 public:
  std::span<const ShownGraphic> OnScreen();  // overlays, and what pointers can reach through cameras
  std::span<const ShownGraphic> Overlays();
  std::span<const ShownGraphic> SeenBy(const Camera& camera);

 private:
  struct Inherited;

  template <class ViewOf>
  std::span<const ShownGraphic> Collect(ViewOf viewOf);
  void Visit(RectTransform& rectangle, Inherited inherited);

  std::vector<ShownGraphic> shown_;
  size_t layers_ = 0;
};

}  // namespace Engine
