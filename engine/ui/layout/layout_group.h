#pragma once

#include <vector>

#include "engine/ui/rectangles/rect_transform.h"

namespace Engine {

// Gives the active children of its object their places and sizes.
class LayoutGroup : public UiComponent {
 public:
  const Engine::Padding& Padding() const { return padding_; }
  void SetPadding(Engine::Padding padding) { Change(padding_, padding); }
  float Gap() const { return gap_; }
  void SetGap(float gap) { Change(gap_, gap); }
  // Where the children lie when there is room to spare.
  Vector2 Alignment() const { return alignment_; }
  void SetAlignment(Vector2 anchor) { Change(alignment_, anchor); }

  Wish Measure(Axis axis);
  void Arrange(Axis axis);

 protected:
  using Members = std::vector<Ref<RectTransform>>;
  // Both leave the padding out of their count.
  virtual Wish MeasureMembers(const Members& members, Axis axis) = 0;
  virtual void ArrangeMembers(const Members& members, Axis axis, float start, float room) = 0;

  float Room(Axis axis) const { return Rectangle().Size()[axis] - padding_.Total()[axis]; }
  float Lead(Axis axis, float spare) const;  // how much of the spare room comes before the children
  float Gaps(size_t count) const { return count > 1 ? gap_ * static_cast<float>(count - 1) : 0; }

  template <class T>
  void Change(T& setting, T value) {
    if (std::exchange(setting, value) != value) Rectangle().Layout.Invalidate();
  }

 private:
  void OnAdded() override;
  void OnEnabled() override { Reconsider(); }
  void OnDisabled() override { Reconsider(); }
  void Reconsider();
  const Members& FindMembers();

  Engine::Padding padding_;
  float gap_ = 0;
  Vector2 alignment_ = Anchor::topLeft;
  Members members_;
};

}  // namespace Engine
