#include "content/theme/button_feel.h"
#include "content/theme/piece.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game::Theme {

Piece Piece::Pressable() const {
  if (!Rectangle().With.Graphic) outer_->Add<Engine::TouchArea>();
  Rectangle().With.Graphic->TakesRaycasts = true;
  outer_->Add<Engine::Button>();
  outer_->Add<ButtonFeel>();
  return Same();
}

Piece Piece::Button(std::string name, std::string_view key, Symbol symbol) const {
  return WideButton(std::move(name), Surface::Button, Tone::Plain, key, symbol);
}

Piece Piece::MainButton(std::string name, std::string_view key, Symbol symbol) const {
  return WideButton(std::move(name), Surface::MainButton, Tone::Dark, key, symbol);
}

Piece Piece::DangerButton(std::string name, std::string_view key, Symbol symbol) const {
  return WideButton(std::move(name), Surface::DangerButton, Tone::Plain, key, symbol);
}

Piece Piece::WideButton(std::string name, Surface face, Tone tone, std::string_view key, Symbol symbol) const {
  const bool isMain = face == Surface::MainButton;
  const Piece button = Row(std::move(name)).On(face).Height(Measure::button).Pressable();
  button.Aligned(Engine::Anchor::centre).Padded(Space::gap, 0).Spaced(6);
  button.Rectangle().Layout.SetLeastSize({2.4f * Measure::button, 0});
  if (face != Surface::Button) button.Get<ButtonFeel>().DisabledFace = SpriteOf(Surface::DisabledButton);
  if (symbol != Symbol::None) button.Icon(symbol, isMain ? 24 : Measure::symbol).Toned(tone);
  (isMain ? button.Heading(key) : button.Label(key)).Named("Label").Toned(tone);
  return button;
}

Piece Piece::RoundButton(std::string name, Symbol symbol, float size) const {
  const Piece button = Area(std::move(name)).On(Surface::RoundButton).Size(size).Pressable();
  if (symbol != Symbol::None) button.Icon(symbol, std::round(size * 0.54f)).CentreOn(Engine::Anchor::centre);
  return button;
}

Piece Piece::MainRoundButton(std::string name, Symbol symbol, float size) const {
  const Piece button = RoundButton(std::move(name), symbol, size).On(Surface::MainRoundButton);
  if (Engine::GameObject* icon = button.Object().FindChild("Icon")) Piece(*icon).Toned(Tone::Dark);
  return button;
}

Piece Piece::TapAnywhere(std::string name) const {
  return Area(std::move(name)).Cover().Pressable();
}

Piece Piece::Field(std::string name, std::string_view placeholderKey) const {
  const Piece box = Area(std::move(name)).On(Surface::Field).Height(Measure::field);
  auto& field = box.Object().Add<Engine::InputField>();
  field.TextArea().Stretch(Engine::Padding::Sides(Space::usual));
  field.Label().SetStyle({.Size = 17, .IsRich = false});
  field.Label().Color = ColorOf(Tone::Plain);
  field.Placeholder().SetStyle({.Size = 17, .EndsInDots = true});
  Piece(field.Placeholder().Object()).Toned(Tone::Faint).Translates(placeholderKey);
  field.CaretImage().Color = ColorOf(Tone::Accent);
  field.SelectionImage().Color = Engine::WithAlpha(ColorOf(Tone::Cool), 0.4f);
  return box;
}

}  // namespace Game::Theme
