/*
 * Turns shapes, sprites and letters into quads and hands them to the mesh as fans of triangles.
 * The Draw methods choose the texture, its coordinates and the colours, and what leaves a mark
 * ends in Add, which cuts the quad by the clips and converts it to pixels and clip space. Within,
 * Dyed and Untinted answer changed copies that paint into the same mesh. A brush refers to the
 * mesh and the plane it was made with, so both must outlive it.
 */
#include "engine/ui/drawing/brush.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/drawing/canvas_mesh.h"
#include "engine/ui/graphics/dissolve.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Engine {
namespace {

// What the cuts of a brush leave of a rectangle. Each adds one corner at most.
struct Polygon {
  // A rectangle has 4 corners and a brush at most 6 cuts, so 10 are enough.
  static constexpr size_t mostCorners = 12;
  std::array<Vector2, mostCorners> Corners;
  size_t Count = 0;

  void Add(Vector2 corner) {
    if (Count < mostCorners) Corners[Count++] = corner;
  }
  // Walks around the outline, keeps the corners inside and adds a point where a side crosses the
  // line. The corners must therefore be in order around a convex shape.
  void Keep(HalfPlane part) {
    const auto isInside = [&](Vector2 corner) { return part.Depth(corner) >= 0; };
    if (std::all_of(Corners.begin(), Corners.begin() + static_cast<std::ptrdiff_t>(Count), isInside)) return;
    const Polygon whole = *this;
    Count = 0;
    for (size_t i = 0; i < whole.Count; ++i) {
      const Vector2 from = whole.Corners[i], to = whole.Corners[(i + 1) % whole.Count];
      if (isInside(from)) Add(from);
      if (isInside(from) != isInside(to)) {
        // Depths of 3 and -1 put the crossing 3 / 4 of the way from the first corner to the
        // second.
        Add(glm::mix(from, to, part.Depth(from) / (part.Depth(from) - part.Depth(to))));
      }
    }
  }
};

Pixel Packed(Vector4 color) {
  const glm::u8vec4 bytes(glm::clamp(color, 0.f, 1.f) * 255.f + 0.5f);
  return {bytes.r, bytes.g, bytes.b, bytes.a};
}

// In steps of half an octave from the density of the canvas, with a wide one for buttons that give a little.
float SteadyDensity(float pixelsPerUnit, float ofCanvas) {
  // Scales from about 0.76 to 1.07 of the canvas keep its own density, while 1.2 goes up to 1.41.
  // Without such steps an animated scale would fill the atlas with a new size for each frame.
  const float octaves = std::log2(pixelsPerUnit / ofCanvas);
  return ofCanvas * std::exp2(std::ceil(octaves * 2 - 0.2f) / 2);
}

}  // namespace

// Area is what the triangles cover and what Coordinates and the two colours stretch over. Box is
// the shape whose edge the shader fades, so the two differ: a soft shape needs an Area beyond its
// Box, and a picture with hard edges a Box beyond its Area.
struct Brush::Quad {
  Rect Area;
  Rect Coordinates;
  Rect Box;
  Vector4 Top, Bottom;
  float Corners = 0;
  float Border = 0;
  Vector4 BorderColor{0};
  float Softness = 0;
};

Brush::Brush(CanvasMesh& mesh, const ShownGraphic& shown)
    : mesh_(mesh), plane_(shown.Plane), tint_(shown.Graphic->Color), pixelsPerUnit_(shown.Plane.PixelsPerUnit()) {
  const Dissolve* dissolve = IfEnabled(shown.Graphic->Rectangle().With.Dissolve);
  // One that hasn't begun counts as none, so that its graphic can share a run with plain ones.
  dissolve_ = dissolve && dissolve->Location > 0 ? dissolve : nullptr;
  tint_.a = std::clamp(tint_.a, 0.f, 1.f) * std::clamp(shown.Graphic->Opacity, 0.f, 1.f) * shown.Alpha;
  density_ = SteadyDensity(pixelsPerUnit_, shown.Root->ScaleFactor());
  // Only where one pixel of a letter or copy made for density_ is one pixel of the screen;
  // elsewhere snapping would make things jump as they move or turn.
  snaps_ = plane_.IsUpright() && std::abs(pixelsPerUnit_ / density_ - 1) < 1e-3f;
  // The visible rectangle takes four of the six cuts.
  for (const Axis axis : {Horizontal, Vertical}) {
    cuts_[cutCount_++] = plane_.Beyond(axis, shown.Visible.Minimum[axis], 1);
    cuts_[cutCount_++] = plane_.Beyond(axis, shown.Visible.Maximum[axis], -1);
  }
}

Brush Brush::Within(HalfPlane part) const {
  Brush narrower = *this;
  // There is room for two cuts after those of the constructor; at throws std::out_of_range for a
  // third.
  narrower.cuts_.at(narrower.cutCount_++) = part;
  return narrower;
}

Brush Brush::Dyed(Color color) const {
  Brush dyed = *this;
  dyed.tint_ = {tint_.r * color.r, tint_.g * color.g, tint_.b * color.b, tint_.a * color.a};
  return dyed;
}

Brush Brush::Untinted() const {
  Brush plain = *this;
  plain.tint_ = {1, 1, 1, tint_.a};
  return plain;
}

void Brush::Draw(const Rect& area, const Shape& shape) {
  const Rect exact =
      Rect{area.At(shape.Part.Minimum), area.At(shape.Part.Maximum)}.Grown(shape.Spread).Moved(shape.Offset);
  if (exact.IsEmpty()) return;
  if (shape.Symbol) return DrawSymbol(exact, shape);
  const Rect box = Snapped(exact);
  // The shader fades half the softness outwards from the box, or half a pixel for a crisp edge,
  // and the triangles must reach that far.
  Add({.Area = box.Grown(shape.Softness / 2 + 0.5f / pixelsPerUnit_),
       .Coordinates = mesh_.Atlas().White(),
       .Box = box,
       .Top = Tinted(shape.Top, shape.Glows),
       .Bottom = Tinted(shape.Bottom, shape.Glows),
       .Corners = shape.Corners,
       .Border = shape.Border,
       .BorderColor = Tinted(shape.BorderColor, shape.Glows),
       .Softness = shape.Softness},
      mesh_.Atlas().Texture());
}

void Brush::DrawSymbol(const Rect& area, const Shape& shape) {
  const Glyph glyph = Fonts::Find(shape.Symbol, /*bold=*/true);
  const float size = std::min(area.Width(), area.Height());
  const Vector2 pen = area.Centre() - size * Vector2(Fonts::Advance(glyph) / 2, Fonts::middleAboveBaseline);
  // The fattened letter goes first, so that the letter itself covers all but its rim.
  if (shape.Border > 0) Draw(pen, glyph, {size, shape.BorderColor, shape.BorderColor, shape.Border});
  Draw(pen, glyph, {size, shape.Top, shape.Bottom});
}

void Brush::Draw(const Rect& area, const Sprite& sprite, float corners) {
  // A sprite of shapes goes on below as well, and so may have a texture on top of them.
  if (const auto* drawn = dynamic_cast<const ShapeSprite*>(&sprite)) {
    for (const Shape& shape : drawn->Shapes) Draw(area, shape);
  }
  if (area.IsEmpty() || !sprite.Texture) return;
  if (sprite.Border != Vector4(0)) return DrawSliced(area, sprite);
  // Without a copy in the atlas the sprite is drawn from its own texture, which costs a run of its
  // own in the mesh.
  if (const std::optional<Rect> copy = mesh_.Atlas().CoordinatesOf(sprite, area.Size() * density_)) {
    // Whole pixels, so that it keeps its size while it moves.
    const Vector2 size = snaps_ ? glm::round(area.Size() * density_) / density_ : area.Size();
    const Vector2 corner = Snapped(area).Minimum;
    Draw({corner, corner + size}, mesh_.Atlas().Texture(), *copy, corners);
  } else {
    Draw(area, *sprite.Texture, {sprite.Coordinates({0, 0}), sprite.Coordinates({1, 1})}, corners);
  }
}

void Brush::DrawSliced(const Rect& area, const Sprite& sprite) {
  const Vector2 lower(sprite.Border.x, sprite.Border.y), upper(sprite.Border.z, sprite.Border.w);
  // Borders of 16 and 16 in a width of 20 shrink by 0.625 to 10 each and leave the middle empty,
  // which Add then skips. The 1 prevents a division by zero where there are no borders.
  const Vector2 squeeze = glm::min(area.Size() / glm::max(lower + upper, 1.f), 1.f);
  const std::array edges{area.Minimum, area.Minimum + lower * squeeze, area.Maximum - upper * squeeze, area.Maximum};
  const std::array shares{Vector2(0), lower / sprite.Size(), 1.f - upper / sprite.Size(), Vector2(1)};
  for (size_t y = 0; y < 3; ++y) {
    for (size_t x = 0; x < 3; ++x) {
      const Rect coordinates{sprite.Coordinates({shares[x].x, shares[y].y}),
                             sprite.Coordinates({shares[x + 1].x, shares[y + 1].y})};
      Draw({{edges[x].x, edges[y].y}, {edges[x + 1].x, edges[y + 1].y}}, *sprite.Texture, coordinates, 0);
    }
  }
}

void Brush::Draw(const Rect& area, const Texture& texture, const Rect& coordinates, float corners) {
  const Rect shown = Snapped(area);
  const Vector4 tint = Tinted({});
  // Without round corners the box is a pixel larger than the area, so the edge isn't faded and the
  // nine parts of a sliced sprite meet without seams.
  Add({shown, coordinates, corners > 0 ? shown : shown.Grown(1 / pixelsPerUnit_), tint, tint, corners}, texture);
}

void Brush::Draw(Vector2 pen, Glyph glyph, const Ink& ink) {
  // Very large letters are made at the largest size that fonts allow and stretched from there.
  const float density = std::min(density_, GlyphRequest::largestSize / ink.Size);
  const auto fine = [&](float length) { return static_cast<int>(std::lround(length * density * GlyphRequest::steps)); };
  GlyphRequest request{glyph, fine(ink.Size), fine(ink.Outline), 0, ink.IsSlanted};
  if (snaps_) {
    // Letters stand on whole pixels, but between them sideways: even gaps matter more than crisp stems.
    const Vector2 corner = plane_.Snapped(pen);
    // What the pen lost sideways by snapping is drawn into the letter instead.
    request.Shift = fine(pen.x - corner.x);
    pen = corner;
  }
  const Atlas::Letter& letter = mesh_.Atlas().LetterOf(request);
  const Rect area{pen + letter.Pixels.Minimum / density, pen + letter.Pixels.Maximum / density};
  Add({area, letter.Coordinates, area.Grown(1 / pixelsPerUnit_), Tinted(ink.Top), Tinted(ink.Bottom)},
      mesh_.Atlas().Texture());
}

// Hairlines and the last of a bar must not vanish between two pixels.
Rect Brush::Snapped(const Rect& area) const {
  if (!snaps_ || area.IsEmpty()) return area;
  const Vector2 corner = plane_.Snapped(area.Minimum);
  // At least one pixel in each direction, even if both corners snap to the same place.
  return {corner, glm::max(plane_.Snapped(area.Maximum), corner + 1 / pixelsPerUnit_)};
}

// The colour is multiplied by its alpha. Red at 0.5 gives (0.5, 0, 0, 0.5), and (0.5, 0, 0, 0) if
// it glows, which under premultiplied blending adds light without covering what lies below.
Vector4 Brush::Tinted(Color color, bool glows) const {
  const float alpha = color.a * tint_.a;
  return {color.r * tint_.r * alpha, color.g * tint_.g * alpha, color.b * tint_.b * alpha, glows ? 0 : alpha};
}

void Brush::Add(const Quad& quad, const Texture& texture) {
  if (quad.Area.IsEmpty()) return;
  Polygon polygon;
  for (const Vector2 corner : {Anchor::bottomLeft, Anchor::topLeft, Anchor::topRight, Anchor::bottomRight}) {
    polygon.Add(quad.Area.At(corner));
  }
  for (size_t i = 0; i < cutCount_; ++i) polygon.Keep(cuts_[i]);
  if (polygon.Count < 3) return;

  constexpr float crispEdge = 1.4f;  // pixels
  const Vector2 halfSize = quad.Box.Size() * (pixelsPerUnit_ / 2);
  std::array<UiVertex, Polygon::mostCorners> vertices;
  for (size_t i = 0; i < polygon.Count; ++i) {
    // The share is of the uncut area, so a cut hides part of a picture or gradient without
    // shifting the rest.
    const Vector2 corner = polygon.Corners[i], share = quad.Area.ShareOf(corner);
    // Corners are at most half the shorter side, beyond which the shader's rounded box would make
    // no sense. Sharpness is one over the width of the fade, which is at least 1 pixel, or 1.4
    // with round corners.
    vertices[i] = {.Position = plane_.ToClip(corner),
                   .Coordinates = quad.Coordinates.At(share),
                   .FromCentre = (corner - quad.Box.Centre()) * pixelsPerUnit_,
                   .HalfSize = halfSize,
                   .Corners = std::min({quad.Corners * pixelsPerUnit_, halfSize.x, halfSize.y}),
                   .Border = quad.Border * pixelsPerUnit_,
                   .Sharpness = 1 / std::max(quad.Softness * pixelsPerUnit_, quad.Corners > 0 ? crispEdge : 1),
                   .Fill = Packed(glm::mix(quad.Bottom, quad.Top, share.y)),
                   .BorderColor = Packed(quad.BorderColor)};
  }
  mesh_.AddFan(std::span(vertices).first(polygon.Count), texture, dissolve_);
}

}  // namespace Engine
