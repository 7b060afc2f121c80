#pragma once

#include <array>

#include "engine/ui/canvas/canvas_view.h"
#include "engine/ui/text/fonts.h"

namespace Engine {

class Dissolve;
class CanvasMesh;
class Texture;
struct Shape;
struct ShownGraphic;
struct Sprite;

// How one letter is drawn.
struct Ink {
  float Size;
  Color Top, Bottom;
  float Outline = 0;  // draws the letter so much fatter: what lies under the letter itself
  bool IsSlanted = false;
};

// What a graphic paints with, in its own coordinates. Its colour, the groups' alpha and all clips are in the brush.
class Brush {
 public:
  Brush(CanvasMesh& mesh, const ShownGraphic& shown);
  bool LeavesMarks() const { return tint_.a > 0 && pixelsPerUnit_ > 0; }
  Brush Within(HalfPlane part) const;
  Brush Dyed(Color color) const;
  Brush Untinted() const;  // with the alpha alone, for a graphic that deals with its colour itself

  void Draw(const Rect& area, const Shape& shape);
  void Draw(const Rect& area, const Sprite& sprite, float corners);
  void Draw(const Rect& area, const Texture& texture, const Rect& coordinates, float corners);
  void Draw(Vector2 pen, Glyph glyph, const Ink& ink);

 private:
  struct Quad;

  void DrawSymbol(const Rect& area, const Shape& shape);
  void DrawSliced(const Rect& area, const Sprite& sprite);
  Rect Snapped(const Rect& area) const;
  Vector4 Tinted(Color color, bool glows = false) const;
  void Add(const Quad& quad, const Texture& texture);

  CanvasMesh& mesh_;
  const PlaneOnScreen& plane_;
  const Dissolve* dissolve_;
  Color tint_;
  float pixelsPerUnit_;
  float density_;  // the same, but steady while the scale is animated: letters and pictures are made for it
  bool snaps_;     // to the pixels of the screen
  std::array<HalfPlane, 6> cuts_;
  size_t cutCount_ = 0;
};

}  // namespace Engine
