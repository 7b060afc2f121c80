/*
 * Builds buttons and text fields out of simpler pieces. WideButton and Disc make the face, symbol
 * and label and call Clickable for the press and its bounce; Behaving then adds the behaviour
 * class, and the matching Furnish connects it to the parts. Furnish finds these by the child names
 * "Icon" and "Label" or by their component, so the parts must be there first.
 */
#include "content/theme/button_feel.h"
#include "content/theme/piece.h"
#include "content/theme/widgets.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"

namespace Game::Theme {

Piece Piece::Clickable() const {
  // A TouchArea stands in where there is no graphic to catch pointers. A face therefore has to be
  // set before this call, as WideButton and Disc do.
  if (!Rectangle().With.Graphic) outer_->Add<Engine::TouchArea>();
  Rectangle().With.Graphic->TakesRaycasts = true;
  outer_->Add<Engine::Button>();
  outer_->Add<ButtonFeel>();
  auto& bounce = outer_->Add<ButtonBounce>();
  bounce.target = outer_;
  bounce.ReleaseCurve = Engine::Ease::OutBack;
  bounce.ReleaseDuration = bounce.BounceDuration = 0.22f;
  return Same();
}

Piece Piece::WideButton(std::string name, Surface face, Tone tone, std::string_view key, Symbol symbol) const {
  const bool isMain = face == Surface::MainButton;
  const Piece button = Row(std::move(name)).On(face).Height(Measure::button).Clickable();
  button.Aligned(Engine::Anchor::centre).Padded(Space::gap, 0).Spaced(6);
  // At least 2.4 * 52 = 124.8 wide, so a short word still gets a broad button.
  button.Rectangle().Layout.SetLeastSize({2.4f * Measure::button, 0});
  // A plain button gets no such face, and so Furnish adds no "Disabled" picture to it.
  if (face != Surface::Button) button.Get<ButtonFeel>().DisabledFace = SpriteOf(Surface::DisabledButton);
  if (symbol != Symbol::None) button.Icon(symbol, isMain ? 24 : Measure::symbol).Toned(tone);
  (isMain ? button.Heading(key) : button.Label(key)).Named("Label").Toned(tone);
  return button;
}

Piece Piece::Disc(std::string name, Surface face, Tone tone, Symbol symbol, float size) const {
  const Piece button = Area(std::move(name)).On(face).Size(size).Clickable();
  constexpr float thumb = Measure::smallRoundButton;
  // A small disc gets a larger area to hit: at size 40 the margin is (40 - 52) / 2 = -6, which
  // reaches 6 beyond each edge and makes 52.
  if (size < thumb) button.Area("Reach").Cover((size - thumb) / 2).Object().Add<Engine::TouchArea>();
  if (symbol != Symbol::None) {
    button.Icon(symbol, std::round(size * 0.54f)).Toned(tone).CentreOn(Engine::Anchor::centre);
  }
  return button;
}

void Piece::Furnish(ActionButton& button) const {
  outer_->Add<Engine::CanvasGroup>();
  // Either part may be missing: a disc has no label, and Symbol::None leaves out the icon.
  if (Engine::GameObject* icon = outer_->FindChild("Icon")) button.Icon = Piece(*icon);
  if (Engine::GameObject* label = outer_->FindChild("Label")) {
    button.ButtonLabel = Piece(*label);
    // Read after the label was toned, so it is the colour that suits this face.
    button.regularColor = button.ButtonLabel->Color;
  }
  if (const SharedSprite& face = Get<ButtonFeel>().DisabledFace) {  // dark letters would vanish if it paled by half
    button.DisableBg = Decoration(face, "Disabled").Hidden();
    // It was added last and would cover the icon and the label.
    button.DisableBg->SetPlaceAmongChildren(0);
  }
  button.Widget = CornerWord(*this);
}

// The label that it has is that of the free button; the priced one is its twin.
void Piece::Furnish(CurrencyButton& button) const {
  // The conversion takes the first TextLabel in the button, so this has to happen before the price
  // row brings in more of them.
  button.FreeButtonLabelTxt = Same();
  const Engine::TextLabel& free = *button.FreeButtonLabelTxt;
  const auto twin = [&](const Piece& row, std::string name) -> Engine::TextLabel& {
    auto& label = row.Written(std::move(name), {}, free.Style(), Tone::Plain).Get<Engine::TextLabel>();
    // Written was given Tone::Plain, but on a main button the free label is dark.
    label.Color = free.Color;
    return label;
  };
  const Piece price = Row("Price").Spaced(Space::tight);
  button.costContainer = price;
  button.ButtonLabelTxt = twin(price, "PricedLabel");
  button.CostResourceImage = price.Picture("2d/Items/Gem").Size(Measure::pill);
  button.CostLabel = twin(price, "Cost");
  button.SetButtonLabel(free.Text());
  button.SetCost(0);
}

Piece Piece::TapAnywhere(std::string name) const {
  const Piece area = Area(std::move(name)).Cover().Pressable();
  area.Get<ButtonBounce>().target = nullptr;  // it would slip from under a finger at its edge
  return area;
}

Piece Piece::Field(std::string name, std::string_view placeholderKey) const {
  const Piece box = Area(std::move(name)).On(Surface::Field).Height(Measure::field);
  auto& field = box.Object().Add<Engine::InputField>();
  field.TextArea().Stretch(Engine::Padding::Sides(Space::usual));
  // Tags that a player types stay visible as letters.
  field.Label().SetStyle({.Size = 17, .IsRich = false});
  field.Label().Color = ColorOf(Tone::Plain);
  field.Placeholder().SetStyle({.Size = 17, .EndsInDots = true});
  Piece(field.Placeholder().Object()).Toned(Tone::Dim).Translates(placeholderKey);
  field.CaretImage().Color = ColorOf(Tone::Accent);
  field.SelectionImage().Color = Engine::WithAlpha(ColorOf(Tone::Cool), 0.4f);
  return box;
}

}  // namespace Game::Theme
