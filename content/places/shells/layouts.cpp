/*
 * Draws up the shared plans that shells are built on, and derives new plans from them. Each
 * function answers a fresh Layout by value, and Mirrored and From work on copies, so calls can be
 * chained without touching another shell's plan. Roads, slots, ponds and exits are plain numbers
 * in level coordinates; where roads meet or leave the level, the same corner is written out in
 * each list and has to be kept equal by hand.
 */
#include "content/places/shells/layouts.h"

namespace Game::Places {

// Negates x throughout the copy, except in Played, which is taken over as it is and therefore has
// to be symmetrical about x = 0, like -26 to 26.
Layout Layout::Mirrored() const {
  Layout mirrored = *this;
  const auto flip = [](Vector2& point) { point.x = -point.x; };
  flip(mirrored.Start);
  flip(mirrored.Heart);
  for (Road& road : mirrored.Roads) std::ranges::for_each(road.Corners, flip);
  for (Slot& slot : mirrored.Slots) flip(slot.Middle);
  for (Water& pond : mirrored.Ponds) flip(pond.From), flip(pond.To);
  // Negating swaps the lesser and the greater edge: a plot from x = 2 to 5 becomes -5 to -2.
  // Without the exchange Least would lie beyond Most.
  for (Kit::Plot& plot : mirrored.Open) plot = {{-plot.Most.x, plot.Least.y}, {-plot.Least.x, plot.Most.y}};
  std::ranges::for_each(mirrored.Exits, flip);
  return mirrored;
}

Layout Layout::From(Vector2 start) const {
  Layout moved = *this;
  moved.Start = start;
  return moved;
}

Layout Crossroads() {
  // The first two roads cross at their common corner {-0.5, 2.5}.
  return {.Played = wholeLevel,
          .Start = {0, -18},
          .Heart = {0, 14},
          .Roads = {{{{-1, -38}, {0, -25}, {0.5, -22}, {-0.3, -17}, {1.5, -11}, {1.2, -4}, {-0.5, 2.5}, {0, 7.5}}},
                    {{{-46, 0}, {-26, 2.5}, {-17, 4}, {-8, 2}, {-0.5, 2.5}, {9, 4}, {17, 3.5}, {26, 2}, {46, 5}}},
                    {{{-15, -15}, {-11, -15.8}, {-5, -14.5}, {0.4, -14.5}, {7, -16.8}, {14, -16}, {18, -21.5}}, 1.3f}},
          .Slots =
              {{3, {-16.5, 15.5}}, {3, {16.5, 15.5}}, {2, {-16, -7}}, {2, {14, -7.5}}, {1, {-4.5, -7}}, {1, {22, -17}}},
          .Ponds = {{{-8.5, -20.5}, {-5.2, -20}, 1.8f}, {{5, -1.2}, {5.2, -2.8}, 1.4f}},
          .Exits = {{0, -25}, {-26, 2.5}, {26, 2}}};
}

Layout RingRoad() {
  // Both side roads start at {-0.4, -11}, a point on the main road between its corners {-0.5, -12}
  // and {0, -7}.
  return {.Played = wholeLevel,
          .Start = {0.6, -18},
          .Heart = {0, -0.5},
          .Roads = {{{{2, -38}, {0, -25}, {1, -18}, {-0.5, -12}, {0, -7}}},
                    {{{-0.4, -11}, {-6, -10.3}, {-9, -6}, {-9.5, 1}, {-12, 4}, {-17, 4.6}, {-26, 3}, {-46, 5}}},
                    {{{-0.4, -11}, {8, -10.5}, {17, -8.5}, {26, -9.5}, {46, -7}}},
                    {{{-6, -10.3}, {-11, -14.2}, {-18.5, -14.8}}, 1.3f},
                    {{{-9.5, 1}, {-7.6, 6}, {-4, 9}, {1, 9.6}, {6, 11.4}, {9, 14.2}, {16, 14.8}}, 1.3f}},
          .Slots = {{3, {-17, 16}}, {3, {17, 3}}, {2, {-18.5, -6}}, {2, {0.5, 18}}, {1, {-6, -18.5}}, {1, {17, 20}}},
          .Ponds = {{{6, -20.4}, {9.5, -19}, 1.9f}, {{9.5, -19}, {17, -17.5}, 1.5f}},
          .Exits = {{0, -25}, {-26, 3}, {26, -9.5}}};
}

Layout SmallClearing() {
  return {.Played = {{-13, -11}, {13, 20}},
          .Start = {0.6, -5.5},
          .Heart = {0, -4},
          .Roads = {{{{0.6, -4}, {1.4, 0}, {0.4, 3.5}, {2, 6.5}, {7, 8}, {9, 13}, {8.5, 20}, {10, 36}}, 1.7f},
                    {{{0.4, 3.5}, {-4, 5.4}}, 1.3f}},
          .Slots = {{2, {-4.5, 13.5}}, {1, {-9.6, 2}}, {1, {9.6, 2}}},
          .Exits = {{8.5, 20}},
          .IsHeartFramed = false};
}

Layout QuietClearing() {
  Layout layout = SmallClearing();
  // Replaces the whole list. One unit is the size of a filler, whose form brings no guards.
  layout.Slots = {{1, {-9, 12}}, {1, {-0.5, 13.5}}, {1, {-9.6, 2}}, {1, {9.6, 2}}, {1, {-9, -7}}};
  return layout;
}

Layout Arena() {
  // The second road is 5 m long and 13 m wide: it is the open floor of the fight, and the first
  // road runs into it. Without slots no modules are placed.
  return {.Played = {{-13, -20}, {13, 10}},
          .Start = {0, -14},
          .Heart = {0, 0},
          .Roads = {{{{1, -34}, {0, -20}, {0.6, -14}, {0, -6}}, 2.1f}, {{{-2.5, 0}, {2.5, 0}}, 13}},
          .Exits = {{0, -20}},
          .IsHeartFramed = false};
}

}  // namespace Game::Places
