/*
 * Keeps track of which rectangles need measuring, fitting or arranging, and does the work later,
 * in Layouts::Update. A change drops the remembered wishes and climbs through the parents as far
 * as it matters, and the rectangle where it stops joins a shared queue if it has a layout group or
 * a fitter. Update empties the queue in rounds, first along the widths and then along the heights,
 * and Settle goes down from each queued rectangle into the children its group arranges.
 */
#include "engine/ui/layout/layout_node.h"

#include <algorithm>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/base/temporarily.h"
#include "engine/scene/frame_system.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/layout/layout_group.h"
#include "engine/ui/layout/size_fitter.h"

namespace Engine {
namespace {

struct LayoutWork {
  std::vector<Ref<RectTransform>> Waiting, Running;
  int64_t Count = 0;
  bool IsUpdating = false;
};
GameStatic<LayoutWork> layoutWork;

const FrameSystem layoutSystem(FramePhase::Layout, &Layouts::Update);

}  // namespace

void LayoutNode::SetGrowth(float weight) {
  growth_ = weight;
  InvalidateParent();
}

void LayoutNode::SetLeastSize(Vector2 size) {
  leastSize_ = size;
  Invalidate();
}

void LayoutNode::SetFloating(bool floating) {
  isFloating_ = floating;
  // Asks the parent directly, since InvalidateParent would no longer count a rectangle that has
  // just begun to float as one of the group.
  if (RectTransform* parent = rectangle_.Parent()) parent->Layout.Invalidate();
}

void LayoutNode::SetOwnLength(Axis axis, float length) {
  if (std::exchange(ownLengths_[axis], length) != length) InvalidateParent();
}

bool LayoutNode::BelongsToGroup() const {
  const RectTransform* parent = rectangle_.Parent();
  return parent && !isFloating_ && IfEnabled(parent->With.LayoutGroup) &&
         &parent->Object() == rectangle_.Object().Parent();
}

bool LayoutNode::IsArranged() const {
  return rectangle_.Object().IsActiveSelf() && BelongsToGroup();
}

Wish LayoutNode::Wished(Axis axis) {
  if (const std::optional<float> own = ownLengths_[axis]) return {*own, *own};
  return ContentWish(axis);
}

Wish LayoutNode::ContentWish(Axis axis) {
  std::optional<Wish>& known = along_[axis].Content;
  if (known) return *known;
  ++layoutWork->Count;
  Wish wish;
  if (LayoutGroup* group = IfEnabled(rectangle_.With.LayoutGroup)) {
    wish = group->Measure(axis);
  } else if (Graphic* graphic = IfEnabled(rectangle_.With.Graphic)) {
    wish = graphic->Measure(axis);
  }
  // The least size lifts both values: a wish of 20 to 40 with a least size of 50 becomes 50 to 50.
  known = {std::max(wish.Least, leastSize_[axis]), std::max(wish.Preferred, leastSize_[axis])};
  return *known;
}

void LayoutNode::Invalidate() {
  Invalidate(Horizontal);
  Invalidate(Vertical);
}

// The news travels up only while it changes what the parent wishes.
void LayoutNode::Invalidate(Axis axis) {
  along_[axis] = {.Content = std::nullopt, .NeedsFitting = true, .NeedsArranging = true};
  if (IsArranged() && !HasOwnLength(axis)) {
    rectangle_.Parent()->Layout.Invalidate(axis);
  } else {
    Enqueue();
  }
}

void LayoutNode::InvalidateParent() {
  if (BelongsToGroup()) rectangle_.Parent()->Layout.Invalidate();
}

void LayoutNode::NoteResized(Axis axis) {
  // The wish for the height may rest on the old width, so it is forgotten. A new height leaves the
  // widths alone.
  if (axis == Horizontal) Invalidate(Vertical);
  along_[axis].NeedsArranging = true;
  Enqueue();
}

void LayoutNode::Enqueue() {
  const RectTransform::Companions& with = rectangle_.With;
  if (isQueued_ || !(with.LayoutGroup || with.Fitter)) return;
  isQueued_ = true;
  layoutWork->Waiting.emplace_back(rectangle_);
}

void LayoutNode::Put(Axis axis, float start, float length) {
  const Rect corner{Anchor::topLeft, Anchor::topLeft};
  const bool wasAnchored = std::exchange(rectangle_.anchors_, corner) == corner;
  const float pivot = rectangle_.Pivot()[axis];
  Vector2 position = rectangle_.AnchoredPosition();
  // Heights grow upwards from the corner, so places below it are negative: start 10, length 40 and
  // a pivot of 0.5 give -10 - 20 = -30.
  const float place = axis == Horizontal ? start + length * pivot : -start - length * (1 - pivot);
  if (wasAnchored && position[axis] == place && rectangle_.extraSize_[axis] == length) return;
  position[axis] = place;
  rectangle_.SetAnchoredPosition(position);
  rectangle_.Resize(axis, length);
}

void LayoutNode::Settle(Axis axis) {
  Along& along = along_[axis];
  const SizeFitter* fitter = IfEnabled(rectangle_.With.Fitter);
  // Fitting comes first, as a new length marks the rectangle for arranging, and the group then
  // works with that length at once. Each flag is cleared before its work, so that a change heard
  // during the work sets it again for another round.
  if (std::exchange(along.NeedsFitting, false) && fitter && fitter->Fits(axis) && !IsArranged()) {
    rectangle_.Resize(axis, ContentWish(axis).Preferred);
  }
  LayoutGroup* group = IfEnabled(rectangle_.With.LayoutGroup);
  if (!std::exchange(along.NeedsArranging, false) || !group) return;
  ++layoutWork->Count;
  group->Arrange(axis);
  // Goes by index and asks for the list each time, as listeners may change the tree on the way and
  // the list is then rebuilt.
  for (size_t i = 0; i < rectangle_.Children().size(); ++i) {
    RectTransform* child = rectangle_.Children()[i].Get();
    if (child && child->Layout.IsArranged()) child->Layout.Settle(axis);
  }
}

void Layouts::Update() {
  LayoutWork& work = *layoutWork;
  if (work.IsUpdating) return;  // asked by somebody who hears of a new size
  const Temporarily updating(work.IsUpdating, true);
  Canvas::FitAll();

  // Listeners that resize each other without end have to go on in the next frame.
  constexpr int mostRounds = 16;
  for (int round = 0; round < mostRounds && !work.Waiting.empty(); ++round) {
    work.Running.clear();
    work.Running.swap(work.Waiting);
    for (const Ref<RectTransform>& rectangle : work.Running) {
      // Released before any settling, so that one which changes during this round can queue for
      // the next.
      if (rectangle) rectangle->Layout.isQueued_ = false;
    }
    for (const Axis axis : {Horizontal, Vertical}) {
      for (const Ref<RectTransform>& rectangle : work.Running) {
        if (rectangle) rectangle->Layout.Settle(axis);
      }
    }
  }
}

int64_t Layouts::Count() {
  return layoutWork->Count;
}

}  // namespace Engine
