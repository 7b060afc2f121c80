/*
 * Flattens the trees of the root canvases into one list of graphics, sorted from the lowest to the
 * topmost. The three public methods differ only in the function they hand to Collect, which gives
 * the view a canvas is seen through, or none to leave it out. Collect then sends Visit down each
 * tree, and what objects say about visibility, alpha, raycasts and depth gathers on the way. They
 * share one vector, so a new call to one of them overwrites the span that an earlier call
 * returned.
 */
#include "engine/ui/canvas/shown_graphics.h"

#include <algorithm>

#include "engine/render/cameras/camera.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

// Objects without a rectangle may stand between the two.
static bool IsActiveWithin(const GameObject& object, const GameObject& above) {
  // The first object must be the second or stand below it, as the climb ends only there or at an
  // inactive object.
  return &object == &above || (object.IsActiveSelf() && IsActiveWithin(*object.Parent(), above));
}

static bool Sees(const Camera& camera, const Canvas& canvas) {
  return canvas.Mode() == CanvasMode::World && camera.View().Shows(canvas.Object());
}

// Goes down the tree by value, so what an object changes holds for itself and what is below it,
// but not for its siblings.
struct ShownGraphics::Inherited {
  const Canvas* Root;
  const CanvasView* View;
  Rect Visible;
  float Alpha = 1;
  bool HasRaycaster = false;
  bool TakesRaycasts = true;
  ShownGraphic::Depth Depth{};
};

std::span<const ShownGraphic> ShownGraphics::OnScreen() {
  return Collect([](const Canvas& canvas) {
    const Camera* camera = Camera::Main();
    const bool isOnScreen =
        canvas.Mode() == CanvasMode::Overlay || (camera && !camera->Target && Sees(*camera, canvas));
    return isOnScreen ? std::optional(canvas.View()) : std::nullopt;
  });
}

std::span<const ShownGraphic> ShownGraphics::SeenBy(const Camera& camera) {
  return Collect([&](const Canvas& canvas) {
    return Sees(camera, canvas) ? std::optional(CanvasView::Through(camera)) : std::nullopt;
  });
}

std::span<const ShownGraphic> ShownGraphics::Overlays() {
  return Collect([](const Canvas& canvas) {
    return canvas.Mode() == CanvasMode::Overlay ? std::optional(canvas.View()) : std::nullopt;
  });
}

template <class ViewOf>
std::span<const ShownGraphic> ShownGraphics::Collect(ViewOf viewOf) {
  shown_.clear();
  layers_ = 0;
  for (const Ref<Canvas>& canvas : Canvas::All()) {
    // Nested canvases are skipped here because Visit reaches them through their root.
    if (!canvas || !canvas->IsActive() || !canvas->IsRoot()) continue;
    const std::optional<CanvasView> view = viewOf(*canvas);
    if (!view) continue;
    // With a perspective camera, w is the depth of the canvas's origin. Canvases at 10 and 5 get a
    // nearness of -10 and -5, so the nearer one sorts later, on top.
    const float distance = view->Of(canvas->Object().Transform).ToClip({0, 0}).w;
    Visit(canvas->Rectangle(),
          {.Root = canvas.Get(),
           .View = &*view,
           .Visible = {{0, 0}, view->Pixels},
           .Depth = {.IsOverlay = canvas->Mode() == CanvasMode::Overlay, .Nearness = -distance, .Layer = ++layers_}});
  }
  // Place differs for each entry, so there are no ties for an unstable sort to shuffle.
  if (!std::ranges::is_sorted(shown_, {}, &ShownGraphic::Order)) std::ranges::sort(shown_, {}, &ShownGraphic::Order);
  return shown_;
}

void ShownGraphics::Visit(RectTransform& rectangle, Inherited inherited) {
  const RectTransform::Companions& with = rectangle.With;
  if (with.Canvas && !with.Canvas->IsEnabled()) return;
  // A canvas with its own order starts a new layer and escapes the clips above it, but keeps the
  // alpha and raycast state it inherited.
  if (with.Canvas && with.Canvas->SortingOrder) {
    inherited.Depth.SortingOrder = *with.Canvas->SortingOrder;
    inherited.Depth.Layer = ++layers_;
    inherited.Visible = {{0, 0}, inherited.View->Pixels};
  }
  if (with.Raycaster) {
    inherited.HasRaycaster = true;
    // Once switched off, raycasts can't be switched on again further down.
    inherited.TakesRaycasts &= with.Raycaster->IsEnabled();
  }
  if (const CanvasGroup* group = IfEnabled(with.Group)) {
    inherited.Alpha *= std::clamp(group->Alpha, 0.f, 1.f);
    inherited.TakesRaycasts &= group->TakesRaycasts;
  }

  const Transform& transform = rectangle.Object().Transform;
  // With nothing visible only the graphic is left out. The walk goes on, since a canvas below with
  // its own order gets the whole screen back.
  if (Graphic* graphic = IfEnabled(with.Graphic); graphic && !inherited.Visible.IsEmpty()) {
    inherited.Depth.Place = shown_.size();
    shown_.push_back({graphic, inherited.Root, inherited.View->Of(transform), inherited.Visible, inherited.Alpha,
                      inherited.HasRaycaster && inherited.TakesRaycasts, inherited.Depth});
  }
  // Comes after the object's own graphic is listed, so a clip cuts what is below it and not that
  // graphic.
  if (const Clip* clip = IfEnabled(with.Clip)) {
    const std::optional<Rect> area = inherited.View->Of(transform).ToScreen(rectangle.Area().Grown(clip->Margin));
    inherited.Visible = inherited.Visible.SharedWith(area.value_or(Rect{}));
  }
  for (const Ref<RectTransform>& child : rectangle.Children()) {
    if (child && IsActiveWithin(child->Object(), rectangle.Object())) Visit(*child, inherited);
  }
}

}  // namespace Engine
