#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/text/text_style.h"

namespace Engine {

class TextBlock;
struct PlacedLetter;

// A text that can be seen. What it is asked is always up to date, and needs no graphics context.
class TextLabel final : public Graphic {
 public:
  TextLabel();
  ~TextLabel() override;

  const std::string& Text() const { return text_; }
  void SetText(std::string text);
  const TextStyle& Style() const { return style_; }
  void SetStyle(const TextStyle& style);
  void SetBold(bool bold);

  float Outline = 0;  // its width
  Engine::Color OutlineColor{0, 0, 0, 1};
  std::optional<Engine::Color> LowerColor;  // each letter runs from Color down to this

  Vector2 RenderedSize();
  std::span<const PlacedLetter> Letters();
  std::string Words();                  // without the tags
  std::optional<Rect> WordsOnScreen();  // around all that isn't blank; none where that is nothing
  std::optional<std::string> LinkAt(Vector2 screenPoint);

  Wish Measure(Axis axis) override;

 private:
  void OnEnabled() override { Rectangle().Layout.Invalidate(); }
  void OnDisabled() override { Rectangle().Layout.Invalidate(); }
  void Paint(Brush& brush) override;
  void PaintOutline(Brush& brush);
  void Forget();
  TextBlock& Block();
  TextBlock& Placed();

  std::string text_;
  TextStyle style_;
  std::unique_ptr<TextBlock> block_;
  std::optional<Rect> placedIn_;
};

// A text that stands in the world and faces the camera, on a child of the object. Its letters are so many metres high.
TextLabel& AddWorldText(GameObject& object, float metres);

}  // namespace Engine
