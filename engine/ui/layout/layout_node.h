#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/ui/rectangles/rect.h"

namespace Engine {

class LayoutGroup;
class RectTransform;

// How long something would like to be along one axis, and how short it can be.
struct Wish {
  float Least = 0;
  float Preferred = 0;
};

// What layout knows of one rectangle. All widths are settled first and then all heights, which may depend on them.
class LayoutNode {
 public:
  explicit LayoutNode(RectTransform& rectangle) : rectangle_(rectangle) {}

  // Those that grow share, by these weights, the room that the others in their row or column leave.
  float Growth() const { return growth_; }
  void SetGrowth(float weight);
  void SetLeastSize(Vector2 size);
  // One that floats follows its anchors, and the parent's layout group passes it over.
  void SetFloating(bool floating);
  bool IsArranged() const;  // by the parent's layout group

  Wish Wished(Axis axis);  // its own length if it has one, else what its layout group or its graphic needs
  bool HasOwnLength(Axis axis) const { return ownLengths_[axis].has_value(); }
  void Invalidate();  // what it holds has changed

  // For layout groups. The start counts from the parent's left or upper edge.
  void Put(Axis axis, float start, float length);

 private:
  friend class Layouts;
  friend class RectTransform;

  struct Along {
    std::optional<Wish> Content;
    bool NeedsFitting = false;
    bool NeedsArranging = false;
  };

  bool BelongsToGroup() const;  // active or not
  Wish ContentWish(Axis axis);
  void SetOwnLength(Axis axis, float length);
  void NoteResized(Axis axis);
  void Invalidate(Axis axis);
  void InvalidateParent();
  void Enqueue();
  void Settle(Axis axis);

  RectTransform& rectangle_;
  std::array<std::optional<float>, 2> ownLengths_;
  std::array<Along, 2> along_;
  Vector2 leastSize_{0, 0};
  float growth_ = 0;
  bool isFloating_ = false;
  bool isQueued_ = false;
};

class Layouts {
 public:
  // Fits all canvases to their screens and lays out what has changed, at once. Every frame does so before drawing.
  static void Update();
  static int64_t Count();  // how often a rectangle has been measured or arranged so far
};

}  // namespace Engine
