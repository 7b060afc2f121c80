/*
 * Works out each rectangle from its parent's area, its anchors and its extra size, and writes the
 * position to the Transform. Place is the centre of it: setters that touch the size, the anchors
 * or the pivot change a field and call it, and it goes on into the children while areas change,
 * then tells layout and listeners. The Transform may be written from outside too, so the last
 * known anchor point and position are kept, and a local position that differs from their sum is
 * the newer one.
 */
#include "engine/ui/rectangles/rect_transform.h"

#include "engine/ui/canvas/canvas.h"

namespace Engine {

static void CollectNearestRectangles(const GameObject& object, std::vector<Ref<RectTransform>>& found) {
  for (const auto& child : object.Children()) {
    if (auto* rectangle = child->Get<RectTransform>()) {
      found.emplace_back(rectangle);
    } else {
      CollectNearestRectangles(*child, found);
    }
  }
}

RectTransform& RectTransform::Of(GameObject& object) {
  auto* existing = object.Get<RectTransform>();
  return existing ? *existing : object.Add<RectTransform>();
}

void RectTransform::OnAdded() {
  FindParent();
  for (const Ref<RectTransform>& child : Children()) child->FindParent();
  knowsChildren_ = false;
}

void RectTransform::OnMovedInTree(GameObject& moved) {
  const bool hasMovedWithItsParent = parent_ && parent_->Object().IsBelow(moved);
  if (!hasMovedWithItsParent) FindParent();
}

// It keeps its distance from the anchors, unless it has been given another local position to stay where it was.
void RectTransform::FindParent() {
  const auto tellParent = [this] {
    if (!parent_) return;
    parent_->knowsChildren_ = false;
    parent_->Layout.Invalidate();
  };
  tellParent();
  parent_ = Object().Parent() ? Object().Parent()->GetAbove<RectTransform>() : nullptr;
  tellParent();

  const Vector2 anchorPoint = AnchorArea().At(pivot_);
  const Vector2 localPosition(Object().Transform.LocalPosition());
  // With an old anchor point of 50 and a position of 10, a local position of 60 means nothing was
  // moved, and the 10 is kept. Had it been set to 80, a new anchor point of 100 would make the
  // position -20.
  if (localPosition != anchorPoint_ + position_) position_ = localPosition - anchorPoint;
  anchorPoint_ = anchorPoint;
  const Vector2 placed = anchorPoint_ + position_;
  Object().Transform.SetLocalPosition({placed, Object().Transform.LocalPosition().z});
  Place();
}

const std::vector<Ref<RectTransform>>& RectTransform::Children() {
  if (!knowsChildren_) {
    children_.clear();
    CollectNearestRectangles(Object(), children_);
    knowsChildren_ = true;
  }
  return children_;
}

void RectTransform::SetAnchors(Vector2 minimum, Vector2 maximum) {
  anchors_ = {minimum, maximum};
  Place();
}

void RectTransform::SetPivot(Vector2 pivot) {
  pivot_ = pivot;
  Place();
  // LayoutNode::Put reckons the position from the pivot, so a group has to place this one anew.
  Layout.InvalidateParent();
}

Vector2 RectTransform::AnchoredPosition() const {
  const Vector2 localPosition(Object().Transform.LocalPosition());
  // Gives back the stored value exactly. A subtraction could add rounding errors, and Put compares
  // positions for equality.
  return localPosition == anchorPoint_ + position_ ? position_ : localPosition - anchorPoint_;
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
  position_ = position;
  Transform& transform = Object().Transform;
  const Vector3 placed(anchorPoint_ + position_, transform.LocalPosition().z);
  if (placed != transform.LocalPosition()) transform.SetLocalPosition(placed);
}

void RectTransform::SetOffsets(Vector2 lower, Vector2 upper) {
  extraSize_ = upper - lower;
  SetAnchoredPosition(lower + extraSize_ * pivot_);
  Place();
}

void RectTransform::SetSize(Vector2 size) {
  Layout.SetOwnLength(Horizontal, size.x);
  Layout.SetOwnLength(Vertical, size.y);
  // Anchors stretched over a parent 400 wide, with a size of 300 asked for, leave an extra size of
  // -100.
  extraSize_ = size - AnchorArea().Size();
  Place();
}

void RectTransform::SetLength(Axis axis, float length) {
  Layout.SetOwnLength(axis, length);
  Resize(axis, length);
}

void RectTransform::Resize(Axis axis, float length) {
  extraSize_[axis] = length - AnchorArea().Size()[axis];
  Place();
}

void RectTransform::Pin(Vector2 anchor, Vector2 offset) {
  // Taken before the anchors fall together, because from then on the extra size alone makes up the
  // whole size.
  extraSize_ = Size();
  anchors_ = {anchor, anchor};
  SetAnchoredPosition(offset);
  SetPivot(anchor);
}

void RectTransform::Stretch(Padding margins) {
  anchors_ = {Anchor::bottomLeft, Anchor::topRight};
  SetOffsets({margins.Left, margins.Bottom}, {-margins.Right, -margins.Top});
}

Rect RectTransform::AnchorArea() const {
  // Without a rectangle directly above, the anchors lie together at the origin, and the extra size
  // is the whole size.
  if (!parent_ || &parent_->Object() != Object().Parent()) return {};
  return {parent_->area_.At(anchors_.Minimum), parent_->area_.At(anchors_.Maximum)};
}

void RectTransform::Place() {
  const Rect anchorArea = AnchorArea();
  // Read before anchorPoint_ changes, as it may be reckoned from the old one. Read later, it could
  // cancel the move of the anchors.
  const Vector2 position = AnchoredPosition();
  anchorPoint_ = anchorArea.At(pivot_);
  SetAnchoredPosition(position);

  const Vector2 size = anchorArea.Size() + extraSize_;
  // The pivot is the origin: a width of 200 with a pivot of 0.25 reaches from -50 to 150.
  const Rect before = std::exchange(area_, {-size * pivot_, size * (1.f - pivot_)});
  if (area_ == before) return;
  for (size_t i = 0; i < Children().size(); ++i) {
    if (RectTransform* child = children_[i].Get()) child->Place();
  }
  constexpr float roundingError = 1e-3f;
  // A new pivot shifts the area without resizing it, and tiny differences from rounding mustn't
  // set the layout going again.
  const glm::bvec2 isResized = glm::greaterThan(glm::abs(Size() - before.Size()), Vector2(roundingError));
  if (isResized.x) Layout.NoteResized(Horizontal);
  if (isResized.y) Layout.NoteResized(Vertical);
  if (glm::any(isResized)) SizeChanged.Raise();
}

Canvas* RectTransform::RootCanvas() const {
  Canvas* highest = nullptr;
  // Goes on past the first canvas it meets, so that nested canvases answer with the outermost one.
  for (const RectTransform* rectangle = this; rectangle; rectangle = rectangle->Parent()) {
    if (rectangle->With.Canvas) highest = rectangle->With.Canvas.Get();
  }
  return highest;
}

std::optional<Vector2> RectTransform::ScreenToLocal(Vector2 screenPoint) const {
  const Canvas* canvas = RootCanvas();
  return canvas ? canvas->View().Of(Object().Transform).ToLocal(screenPoint) : std::nullopt;
}

std::optional<Rect> RectTransform::ScreenArea() const {
  const Canvas* canvas = RootCanvas();
  return canvas ? canvas->View().Of(Object().Transform).ToScreen(area_) : std::nullopt;
}

bool RectTransform::ContainsScreenPoint(Vector2 screenPoint) const {
  const std::optional<Vector2> local = ScreenToLocal(screenPoint);
  return local && area_.Contains(*local);
}

}  // namespace Engine
