/*
 * Adds the padding to what a derived group measures, and passes it the room inside the padding to
 * arrange. Both passes start from a freshly collected list of the children that take part, and
 * switching the group on or off makes the layout run again.
 */
#include "engine/ui/layout/layout_group.h"

namespace Engine {

void LayoutGroup::OnAdded() {
  UiComponent::OnAdded();
  Rectangle().With.LayoutGroup = this;
  Reconsider();
}

// Children with size fitters look after themselves only while no group does.
void LayoutGroup::Reconsider() {
  Rectangle().Layout.Invalidate();
  for (const Ref<RectTransform>& child : Rectangle().Children()) {
    if (child && child->With.Fitter) child->Layout.Invalidate();
  }
}

const LayoutGroup::Members& LayoutGroup::FindMembers() {
  members_.clear();
  for (const Ref<RectTransform>& child : Rectangle().Children()) {
    if (child && child->Layout.IsArranged()) members_.push_back(child);
  }
  return members_;
}

Wish LayoutGroup::Measure(Axis axis) {
  const Wish members = MeasureMembers(FindMembers(), axis);
  const float padding = padding_.Total()[axis];
  return {members.Least + padding, members.Preferred + padding};
}

void LayoutGroup::Arrange(Axis axis) {
  ArrangeMembers(FindMembers(), axis, axis == Horizontal ? padding_.Left : padding_.Top, Room(axis));
}

float LayoutGroup::Lead(Axis axis, float spare) const {
  // Places count down from the top but the alignment counts up from the bottom, hence 1 - y: an
  // alignment of y = 1 leaves no room above the children.
  return spare * (axis == Horizontal ? alignment_.x : 1 - alignment_.y);
}

}  // namespace Engine
