#pragma once

#include "content/places/site/site.h"

namespace Game::Places {

// The plan of a shell, whatever grows in it. A trail leads from the nearest road to the front of each slot.
struct Layout {
  struct Road {
    Points Corners;
    float Width = 1.9f;
    float Winding = 1.6f;  // how far it strays from the straight line between two of them
  };
  struct Slot {
    int Units;
    Vector2 Middle;
  };
  struct Water {
    Vector2 From, To;
    float Radius;
  };

  Kit::Plot Played;
  Vector2 Start;
  Vector2 Heart;  // where that stands which the place is called after
  std::vector<Road> Roads;
  std::vector<Slot> Slots{};
  std::vector<Water> Ponds{};
  std::vector<Kit::Plot> Open{};  // nothing grows there
  Points Exits{};                 // where roads cross the edge

  bool IsHeartFramed = true;  // by thickets; else the road runs through it

  Layout Mirrored() const;           // east and west change places
  Layout From(Vector2 start) const;  // whoever begins elsewhere sees something else first
};

inline constexpr Kit::Plot wholeLevel{{-26, -25}, {26, 25}};
inline constexpr Vector2 heartReach{6.5f, 6.5f};

Layout Crossroads();     // the heart is at the far end of the road
Layout RingRoad();       // it is in the middle
Layout SmallClearing();  // the player starts in it
Layout QuietClearing();  // the same, with slots too small for enemies
Layout Arena();

}  // namespace Game::Places
