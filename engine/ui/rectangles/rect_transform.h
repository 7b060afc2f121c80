#pragma once

#include <optional>
#include <vector>

#include "engine/scene/game_object.h"
#include "engine/ui/layout/layout_node.h"
#include "engine/ui/rectangles/rect.h"

namespace Engine {

class Canvas;
class CanvasGroup;
class Clip;
class Dissolve;
class Graphic;
class LayoutGroup;
class Raycaster;
class SizeFitter;

// The rectangle of a UI object. Its anchors are two points of the parent's rectangle: it keeps its distances to them
// when the parent changes size. Its pivot is the object's position, which may be written through the Transform too.
class RectTransform final : public Component {
 public:
  static RectTransform& Of(GameObject& object);  // adds one where there is none

  Vector2 AnchorMinimum() const { return anchors_.Minimum; }
  Vector2 AnchorMaximum() const { return anchors_.Maximum; }
  void SetAnchors(Vector2 minimum, Vector2 maximum);
  Vector2 Pivot() const { return pivot_; }
  void SetPivot(Vector2 pivot);

  Vector2 AnchoredPosition() const;  // from the anchors to the pivot
  void SetAnchoredPosition(Vector2 position);
  // From the lower anchor to the lower left corner, and from the upper anchor to the upper right one.
  Vector2 LowerOffset() const { return AnchoredPosition() - extraSize_ * pivot_; }
  Vector2 UpperOffset() const { return LowerOffset() + extraSize_; }
  void SetOffsets(Vector2 lower, Vector2 upper);

  // A length that was set is also what a layout group gives it, whatever it holds.
  Vector2 Size() const { return area_.Size(); }
  float Width() const { return area_.Width(); }
  float Height() const { return area_.Height(); }
  void SetSize(Vector2 size);
  void SetWidth(float width) { SetLength(Horizontal, width); }
  void SetHeight(float height) { SetLength(Vertical, height); }
  void SetLength(Axis axis, float length);
  const Rect& Area() const { return area_; }  // its edges in its own coordinates
  Event<> SizeChanged;

  void Pin(Vector2 anchor, Vector2 offset = {0, 0});  // that point of it lies on the same point of its parent
  void Stretch(Padding margins = {});                 // over its parent

  // These answer none outside a canvas, behind the camera, and for a rectangle that is seen from its edge.
  std::optional<Vector2> ScreenToLocal(Vector2 screenPoint) const;
  std::optional<Rect> ScreenArea() const;
  bool ContainsScreenPoint(Vector2 screenPoint) const;

  RectTransform* Parent() const { return parent_.Get(); }  // the nearest one above
  const std::vector<Ref<RectTransform>>& Children();       // the nearest ones below; destroyed ones read as none
  Canvas* RootCanvas() const;

  LayoutNode Layout{*this};

  // The toolkit's components on this object, so that drawing and layout need not search for them.
  struct Companions {
    Ref<Engine::Canvas> Canvas;
    Ref<Engine::Raycaster> Raycaster;
    Ref<CanvasGroup> Group;
    Ref<Engine::Clip> Clip;
    Ref<Engine::Graphic> Graphic;
    Ref<Engine::Dissolve> Dissolve;
    Ref<Engine::LayoutGroup> LayoutGroup;
    Ref<SizeFitter> Fitter;
  } With;

 private:
  friend class LayoutNode;

  void OnAdded() override;
  void OnMovedInTree(GameObject& moved) override;
  void OnEnabled() override { Layout.InvalidateParent(); }
  void OnDisabled() override { Layout.InvalidateParent(); }

  void FindParent();
  Rect AnchorArea() const;
  void Resize(Axis axis, float length);
  void Place();

  Rect anchors_{Anchor::centre, Anchor::centre};
  Vector2 pivot_ = Anchor::centre;
  Vector2 position_{0, 0};
  Vector2 extraSize_{100, 100};  // beyond the distance between the anchors
  Rect area_;
  Vector2 anchorPoint_{0, 0};  // in the parent's coordinates
  Ref<RectTransform> parent_;
  std::vector<Ref<RectTransform>> children_;
  bool knowsChildren_ = false;
};

// A component that works with the rectangle of its object, and brings one where there is none.
class UiComponent : public Component {
 public:
  RectTransform& Rectangle() const { return *rectangle_; }

 protected:
  void OnAdded() override { rectangle_ = RectTransform::Of(Object()); }

 private:
  Ref<RectTransform> rectangle_;
};

// The companion, if it is there and switched on.
template <class T>
T* IfEnabled(const Ref<T>& companion) {
  return companion && companion->IsEnabled() ? companion.Get() : nullptr;
}

}  // namespace Engine
