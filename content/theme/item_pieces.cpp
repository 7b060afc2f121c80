/*
 * Recolours a bar by how much is left, and builds a counter that pairs a number with a currency's
 * picture.
 */
#include "content/theme/item_pieces.h"

#include "engine/ui/graphics/graphic.h"

namespace Game::Theme {

namespace Anchor = Engine::Anchor;

void TintWear(const Piece& bar, float left) {
  constexpr float nearlyBroken = 0.3f;
  Piece(bar.Content()).On(BarSprite(left < nearlyBroken ? Tone::Bad : Tone::Plain));
}

Purse::Purse(const Piece& parent, std::string_view pictureAddress)
    : Piece(parent.Row("Purse").On(Surface::Pill).Height(Measure::pill).Padded(5, 0).Spaced(Space::none)),
      Amount(Label().Named("Amount")) {
  Amount.Get<Engine::RectTransform>().Layout.SetLeastSize({46, 0});
  Area("Margin").Width(Space::small);  // a long number would touch the frame
  const Piece place = Area("Currency").Size(33);
  // Amount is a member and so made before this body runs; the picture is moved to place 0 to stand
  // in front of it.
  place.Object().SetPlaceAmongChildren(0);
  place.Picture(pictureAddress).Size(42).CentreOn(Anchor::left, {7, 1});
}

}  // namespace Game::Theme
