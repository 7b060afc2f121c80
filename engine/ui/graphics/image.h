#pragma once

#include <memory>

#include "engine/ui/graphics/graphic.h"

namespace Engine {

struct Sprite;

enum class FillMethod {
  None,
  Horizontal,  // cut off, from the left
  Vertical,    // cut off, from the bottom
  Radial,      // cut off, clockwise from the top
  Bar,         // drawn shorter, from the left: its end stays round
};

// Shows a sprite, or a plain box of its colour while it has none.
class Image final : public Graphic {
 public:
  std::shared_ptr<Engine::Sprite> Sprite;
  std::shared_ptr<Engine::Sprite> OverrideSprite;  // shown instead while it is set
  bool IsPicture = false;                          // keeps the proportions of its sprite, and shows nothing without one
  float Corners = 0;                               // rounds a sprite that has a texture

  FillMethod Fill = FillMethod::None;
  bool FillsBackwards = false;
  float FillAmount() const { return fillAmount_; }
  void SetFillAmount(float amount);  // kept within 0 and 1

  const Engine::Sprite* ShownSprite() const { return (OverrideSprite ? OverrideSprite : Sprite).get(); }
  void SetNativeSize();  // a unit for each pixel of the sprite

 private:
  void Paint(Brush& brush) override;
  void PaintRadially(Brush& brush, const Rect& area) const;
  void PaintWhole(Brush& brush, const Rect& area) const;
  Rect FittedArea() const;
  Rect FilledPart(const Rect& area, Axis axis) const;

  float fillAmount_ = 1;
};

}  // namespace Engine
