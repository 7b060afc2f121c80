#pragma once

#include "engine/ui/layout/layout_group.h"

namespace Engine {

// A row from left to right, or a column from the top down. Where room is short, the children give up what they can
// spare, each in proportion.
class LinearLayout final : public LayoutGroup {
 public:
  Axis Direction() const { return direction_; }
  void SetDirection(Axis direction) { Change(direction_, direction); }
  // Whether children without a length of their own take the whole height of a row, or the whole width of a column.
  void SetFillsAcross(bool fills) { Change(fillsAcross_, fills); }

 private:
  struct Demand {
    Wish Steady;         // of those that don't grow, with all gaps
    float Weights = 0;   // of those that grow
    Wish ForEachWeight;  // what a weight of 1 must be worth for all of them to have their wish
  };

  Wish MeasureMembers(const Members& members, Axis axis) override;
  void ArrangeMembers(const Members& members, Axis axis, float start, float room) override;
  Demand DemandOf(const Members& members) const;
  void ArrangeAlong(const Members& members, float start, float room);
  void ArrangeAcross(const Members& members, Axis axis, float start, float room);

  Axis direction_ = Vertical;
  bool fillsAcross_ = true;
};

}  // namespace Engine
