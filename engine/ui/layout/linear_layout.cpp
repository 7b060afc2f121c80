/*
 * Shares out the room along its direction in two steps: DemandOf sums up what the members wish,
 * then ArrangeAlong gives the steady ones a length between their least and their preferred one,
 * and the growing ones the rest by weight. Across the direction each member is placed by itself,
 * and the largest wish decides the measure.
 */
#include "engine/ui/layout/linear_layout.h"

#include <algorithm>

namespace Engine {

static Wish LargerOf(Wish a, Wish b) {
  return {std::max(a.Least, b.Least), std::max(a.Preferred, b.Preferred)};
}

LinearLayout::Demand LinearLayout::DemandOf(const Members& members) const {
  const float gaps = Gaps(members.size());
  Demand demand{.Steady = {gaps, gaps}, .Weights = 0, .ForEachWeight = {}};
  for (const Ref<RectTransform>& member : members) {
    const Wish wish = member->Layout.Wished(direction_);
    if (const float weight = member->Layout.Growth(); weight > 0) {
      demand.Weights += weight;
      // Weights of 1 and 2 with wishes of 30 and 100 need 30 and 50 for each weight. The larger
      // one counts: at 50 they get 50 and 100, enough for both.
      demand.ForEachWeight = LargerOf(demand.ForEachWeight, {wish.Least / weight, wish.Preferred / weight});
    } else {
      demand.Steady.Least += wish.Least;
      demand.Steady.Preferred += wish.Preferred;
    }
  }
  return demand;
}

Wish LinearLayout::MeasureMembers(const Members& members, Axis axis) {
  if (axis == direction_) {
    const Demand demand = DemandOf(members);
    return {demand.Steady.Least + demand.Weights * demand.ForEachWeight.Least,
            demand.Steady.Preferred + demand.Weights * demand.ForEachWeight.Preferred};
  }
  Wish largest;
  for (const Ref<RectTransform>& member : members) largest = LargerOf(largest, member->Layout.Wished(axis));
  return largest;
}

void LinearLayout::ArrangeMembers(const Members& members, Axis axis, float start, float room) {
  if (axis == direction_) {
    ArrangeAlong(members, start, room);
  } else {
    ArrangeAcross(members, axis, start, room);
  }
}

void LinearLayout::ArrangeAlong(const Members& members, float start, float room) {
  const Demand demand = DemandOf(members);
  // The least that the growing members need is set aside first. The inner max keeps the upper
  // bound from falling below the lower one, as std::clamp requires.
  const float steadyRoom = std::clamp(room - demand.Weights * demand.ForEachWeight.Least, demand.Steady.Least,
                                      std::max(demand.Steady.Least, demand.Steady.Preferred));
  const float slack = demand.Steady.Preferred - demand.Steady.Least;
  // Without gaps, members of 20 to 60 and 40 to 60 in a room of 90 are granted (90 - 60) / (120 -
  // 60) = 0.5 of their slack, and become 40 and 50 long.
  const float granted = slack > 0 ? (steadyRoom - demand.Steady.Least) / slack : 1;
  const float spare = room - steadyRoom;

  if (demand.Weights == 0) start += Lead(direction_, std::max(spare, 0.f));
  for (const Ref<RectTransform>& member : members) {
    if (!member) continue;  // destroyed by somebody who heard of a neighbour's new size
    const Wish wish = member->Layout.Wished(direction_);
    const float weight = member->Layout.Growth();
    const float length = weight > 0 ? std::max(wish.Least, spare * weight / demand.Weights)
                                    : glm::mix(wish.Least, wish.Preferred, granted);
    member->Layout.Put(direction_, start, length);
    start += length + Gap();
  }
}

void LinearLayout::ArrangeAcross(const Members& members, Axis axis, float start, float room) {
  for (const Ref<RectTransform>& member : members) {
    if (!member) continue;
    const Wish wish = member->Layout.Wished(axis);
    const bool fills = fillsAcross_ && !member->Layout.HasOwnLength(axis);
    const float length = std::max(wish.Least, fills ? room : std::min(wish.Preferred, room));
    // The lead may be negative: a length of 140 in a room of 100, centred, starts at -20 and hangs
    // over evenly on both sides.
    member->Layout.Put(axis, start + Lead(axis, room - length), length);
  }
}

}  // namespace Engine
