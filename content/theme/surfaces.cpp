/*
 * Turns the theme's surfaces, symbols, tones and rarities into sprites. Small helpers each make or
 * change one Shape, by value, and can be nested; a list of shapes, from the lowest to the topmost,
 * then goes to ShapeSprite::Of. ShapesOf holds the recipe of each Surface, while bars, badges,
 * cells and stages have functions of their own, because their colours depend on a tone or a
 * rarity.
 */
#include "content/theme/surfaces.h"

#include <algorithm>
#include <vector>

#include "content/theme/measures.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Game::Theme {
namespace {

using Engine::Color;
using Engine::Shape;
using Engine::ShapeSprite;
using Engine::WithAlpha;
using Shapes = std::vector<Shape>;

constexpr float panelCorners = 16, buttonCorners = 13, cellCorners = 12, hairline = 1.5f;

Shape Box(Gradient colors, float corners, float border = 0, Color borderColor = Shape::clear) {
  return {colors.Top, colors.Bottom, corners, border, borderColor};
}

Shape Outline(Color color, float corners, float width) {
  return {.Corners = corners, .Border = width, .BorderColor = color};
}

Gradient Faded(Gradient colors, float top, float bottom) {
  return {WithAlpha(colors.Top, top), WithAlpha(colors.Bottom, bottom)};
}

// Up is positive, so lowering subtracts. The shape is a copy, and the caller's own stays where it
// was.
Shape Lowered(Shape shape, float distance) {
  shape.Offset.y -= distance;
  return shape;
}

// Centre and size are shares of the whole sprite: a centre of 0.085 with a size of 0.042 covers
// 0.064 to 0.106.
Shape Within(Shape shape, Engine::Vector2 centre, Engine::Vector2 size) {
  shape.Part = Engine::Rect::Around(centre, size);
  return shape;
}

// A share of 0.67 covers 0.165 to 0.835 both ways. A share of 0 leaves a mere point, which Spread
// then grows to a size that does not depend on that of the sprite.
Shape Centred(Shape shape, float share) {
  return Within(shape, Engine::Anchor::centre, {share, share});
}

Shape Shadow(float corners, float alpha) {
  return Lowered({.Top = WithAlpha(Palette::shadow, alpha), .Corners = corners, .Softness = 14}, 4);
}

Shape Glow(Color color, float alpha, float reach) {
  return {.Top = WithAlpha(color, alpha), .Corners = Shape::round, .Softness = reach, .Glows = true};
}

// A spot of light in the middle, that ends so far from there.
Shape Spot(Color color, float alpha, float reach) {
  Shape spot = Centred(Glow(color, alpha, reach), 0);
  // The point gets its extent from here and from the softness: a reach of 92 means a spread of 46
  // and a softness of 92.
  spot.Spread = reach / 2;
  return spot;
}

Shapes PanelShapes(float corners, float alpha = 0.9f) {
  return {Shadow(corners, 0.35f), Box(Faded(Palette::panel, alpha, alpha), corners, hairline, Palette::panelBorder)};
}

// The lip has the corners of the face and lies under it, only lower, so no more than its bottom
// edge shows.
Shapes ButtonShapes(Gradient face, Gradient lip, Color border) {
  return {Lowered(Box(lip, buttonCorners), Measure::lip), Box(face, buttonCorners, hairline, border)};
}

Shapes JoystickBaseShapes() {
  Shapes shapes{
      Box(Faded({Palette::ink, Palette::ink}, 0.3f, 0.42f), Shape::round, 2.5f, WithAlpha(Palette::cream, 0.45f)),
      Centred(Outline(WithAlpha(Palette::cream, 0.16f), Shape::round, hairline), 0.67f)};
  const Shape dot{.Top = WithAlpha(Palette::cream, 0.6f), .Corners = Shape::round};
  // The dots sit 0.415 from the centre, between the thin ring at 0.335 and the rim at 0.5.
  for (const Engine::Vector2 place : {Engine::Vector2(0.5f, 0.085f), {0.5f, 0.915f}, {0.085f, 0.5f}, {0.915f, 0.5f}}) {
    shapes.push_back(Within(dot, place, {0.042f, 0.042f}));
  }
  return shapes;
}

Shapes SelectionShapes() {
  const Shape halo{
      .Top = WithAlpha(ColorOf(Tone::Accent), 0.6f), .Corners = 15, .Softness = 18, .Glows = true, .Spread = 3};
  // The corners grow by as much as the spread, 12 + 4 = 16, so the frame runs parallel to the
  // rounded cell inside it. The halo does the same with 12 + 3 = 15.
  Shape frame = Box({Palette::ink, Palette::ink}, cellCorners + 4, 3, Palette::selection);
  frame.Spread = 4;
  return {halo, frame};
}

Shapes ShapesOf(Surface surface) {
  constexpr float round = Shape::round;
  constexpr Gradient darkLip{Palette::ink, Palette::night};
  // There is no default on purpose of the list being complete: a compiler that checks switches
  // over enums can then point out a new Surface without a recipe. A value outside the enum ends in
  // the empty list below.
  switch (surface) {
    case Surface::Backdrop:
      return {Box(Palette::backdrop, 0)};
    case Surface::Shade:
      return {Box(Faded(Palette::backdrop, 0.62f, 0.75f), 0)};
    case Surface::Panel:
      return PanelShapes(panelCorners);
    case Surface::Popup:
      return PanelShapes(panelCorners, 1);
    case Surface::Pill:
      return PanelShapes(round);
    case Surface::Card:
      return {Box(Faded(Palette::button, 0.5f, 0.5f), cellCorners, 1, WithAlpha(Palette::rim, 0.25f))};
    case Surface::Well:
      return {Box(Faded(Palette::well, 0.75f, 0.75f), buttonCorners)};
    case Surface::Field:
      return {Box(Palette::well, cellCorners, hairline, Palette::panelBorder)};
    case Surface::Line:
      return {{WithAlpha(Palette::white, 0.12f)}};
    case Surface::Track:
      return {{.Top = WithAlpha(Palette::night, 0.92f), .Corners = round}};
    case Surface::Button:
      return ButtonShapes(Palette::button, darkLip, Palette::buttonBorder);
    case Surface::MainButton:
      return ButtonShapes(Palette::amber, Palette::amberLip, Palette::amberBorder);
    case Surface::DangerButton:
      return ButtonShapes(Palette::danger, Palette::dangerLip, ColorOf(Tone::Bad));
    case Surface::DisabledButton:
      return ButtonShapes({Palette::rim, Palette::buttonBorder}, darkLip, Palette::rim);
    case Surface::RoundButton:
      // The order matters, as later shapes cover earlier ones: the shadow, then the lip, and the
      // face on top.
      return {Shadow(round, 0.45f), Lowered(Box(darkLip, round), 3), Box(Palette::roundButton, round, 2, Palette::rim)};
    case Surface::MainRoundButton:
      return {Shadow(round, 0.45f), Lowered(Box(Palette::amberLip, round), Measure::lip),
              Box(Palette::amber, round, 3, Palette::amberBorder), Centred(Box(Palette::amberHollow, round), 0.86f)};
    case Surface::ActiveTab:
      return {Box(Palette::parchment, 10)};
    case Surface::Selection:
      return SelectionShapes();
    case Surface::CellFrame:
      return {Outline(Palette::white, cellCorners, 2)};
    case Surface::CellShade:
      return {{.Top = WithAlpha(Palette::night, 0.62f), .Corners = cellCorners}};
    case Surface::CellWarning:
      return {Box(Faded(Palette::danger, 0.2f, 0.45f), cellCorners)};
    case Surface::Ring:
      return {Outline(Palette::white, round, 4.5f)};
    case Surface::Circle:
      return {Outline(Palette::white, round, hairline)};
    case Surface::JoystickBase:
      return JoystickBaseShapes();
    case Surface::JoystickKnob:
      return {Shadow(round, 0.5f), Box(Palette::knob, round, 2, Palette::white),
              Centred(Box(Palette::knobHollow, round), 0.7f)};
    case Surface::Sky:
      return {Box(Palette::sky, round)};
    case Surface::Land:
      return {Box(Palette::land, round)};
  }
  return {};
}

// The table has to start at Common and follow the order of the enum. Whatever lies before Common
// gets the first colours, and whatever lies past the end gets the last, so the index stays within
// the table.
const Palette::RarityColors& ColorsOf(Rarity rarity) {
  const int last = static_cast<int>(std::size(Palette::rarities)) - 1;
  return Palette::rarities[std::clamp(static_cast<int>(rarity) - static_cast<int>(Rarity::Common), 0, last)];
}

}  // namespace

SharedSprite SpriteOf(Surface surface) {
  return ShapeSprite::Of(ShapesOf(surface));
}

// No symbol means no sprite, so callers must be ready for null. The value of the enum is itself
// the letter to draw, and white lets the tone of an Image colour it.
SharedSprite SpriteOf(Symbol symbol, float nativeSize) {
  if (symbol == Symbol::None) return nullptr;
  return ShapeSprite::Of({{.Top = Palette::white, .Symbol = static_cast<char32_t>(symbol)}},
                         Engine::Vector2(nativeSize));
}

SharedSprite BarSprite(Tone tone) {
  Shape gloss = Box(Faded({Palette::white, Palette::white}, 0.35f, 0.12f), Shape::round);
  // The gloss lies on the upper 58 percent. On a fill 8 high that is 4.64, and 2.5 off either edge
  // leaves nothing; on one 20 high, 11.6 shrinks to 6.6.
  gloss.Part = {{0, 0.42f}, {1, 1}};
  gloss.Spread = -2.5f;  // leaves nothing of it on a thin bar
  return ShapeSprite::Of({Box(GradientOf(tone), Shape::round), gloss});
}

SharedSprite BadgeSprite(Tone tone) {
  const Color border = tone == Tone::Dark ? Palette::rim : Palette::ink;
  return ShapeSprite::Of({Box(GradientOf(tone), Shape::round, hairline, border)});
}

SharedSprite HaloSprite(Tone tone) {
  return ShapeSprite::Of({{.Top = WithAlpha(ColorOf(tone), 0.18f), .Corners = Shape::round}});
}

SharedSprite GlowSprite(Tone tone) {
  return ShapeSprite::Of({Spot(GradientOf(tone).Bottom, 0.36f, 215)});
}

SharedSprite CellSprite(Rarity rarity) {
  // None has to leave here, since ColorsOf would clamp it to the colours of a real rarity.
  if (rarity == Rarity::None) {
    return ShapeSprite::Of({Box(Faded(Palette::well, 0.75f, 0.75f), cellCorners, hairline, Palette::wellBorder)});
  }
  // Bound by position, so the order of the members of RarityColors counts.
  const auto& [ground, border] = ColorsOf(rarity);
  return ShapeSprite::Of({Lowered({.Top = WithAlpha(Palette::shadow, 0.6f), .Corners = cellCorners}, 3),
                          Box(ground, cellCorners, rarity == Rarity::Common ? hairline : 2, border),
                          Centred(Glow(border, 0.28f, 34), 0.48f)});
}

SharedSprite StageSprite(Rarity rarity) {
  const auto& [ground, border] = ColorsOf(rarity);
  const Color light = Engine::Mix(border, Palette::white, 0.3f);
  Shape circle = Centred(Outline(WithAlpha(light, 0.25f), Shape::round, hairline), 0);
  // Grown from a point, the circle keeps a radius of 78 on a stage of whatever size, within the
  // light's reach of 92.
  circle.Spread = 78;
  return ShapeSprite::Of({Box(ground, cellCorners), Spot(light, 0.45f, 92), circle});
}

Color ColorOf(Rarity rarity) {
  return ColorsOf(rarity).Border;
}

}  // namespace Game::Theme
