/*
 * Puts sprites on the pieces of a screen. Drawn makes a child area, gives it an Image through On
 * and takes it out of raycasts; pictures, bars, rings and badges are built on that. Toned and
 * Filled change a graphic that is already there, so they follow On or Drawn in a chain.
 */
#include "content/theme/piece.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"

namespace Game::Theme {

static constexpr float trackBorder = 2;

Piece Piece::Drawn(std::string name, SharedSprite sprite) const {
  const Piece drawn = Area(std::move(name)).On(std::move(sprite));
  drawn.Get<Engine::Image>().TakesRaycasts = false;
  return drawn;
}

// Reuses the Image of the outer object if there is one, so a second call swaps the sprite instead
// of adding another component.
Piece Piece::On(SharedSprite sprite) const {
  auto* image = outer_->Get<Engine::Image>();
  (image ? *image : outer_->Add<Engine::Image>()).Sprite = std::move(sprite);
  return Same();
}

Piece Piece::Toned(Tone tone) const {
  Get<Engine::Graphic>().Color = ColorOf(tone);
  return Same();
}

Piece Piece::Icon(Symbol symbol, float size) const {
  return Picture().On(SpriteOf(symbol)).Named("Icon").Size(size).Toned(Tone::Plain);
}

Piece Piece::Picture(std::string_view address) const {
  const Piece picture = Drawn("Picture", address.empty() ? nullptr : Engine::Catalogue::Find<Engine::Sprite>(address));
  picture.Get<Engine::Image>().IsPicture = true;
  return picture;
}

Piece Piece::Stage(Rarity rarity) const {
  return Area("Stage").On(StageSprite(rarity));
}

Piece Piece::Decoration(SharedSprite sprite, std::string name) const {
  return Drawn(std::move(name), std::move(sprite)).Cover();
}

Piece Piece::Bar(Tone tone, float height) const {
  const Piece track = Drawn("Bar", SpriteOf(Surface::Track)).Height(height);
  const Piece fill = track.Drawn("Fill", BarSprite(tone)).Cover(trackBorder);
  fill.Get<Engine::Image>().Fill = Engine::FillMethod::Bar;
  return {track.Object(), fill.Object()};
}

// Starts from the outer object alone, so that the trail lies in the track beside the fill, and
// place 0 puts it beneath. It returns the bar and not the trail, so a later Filled leaves the
// trail as it is.
Piece Piece::Trailing(float amount, Tone tone) const {
  const Piece trail = Piece(*outer_).Drawn("Trail", BarSprite(tone)).Cover(trackBorder).Filled(amount);
  trail.Get<Engine::Image>().Fill = Engine::FillMethod::Bar;
  trail.Object().SetPlaceAmongChildren(0);
  return Same();
}

Piece Piece::Ring(Tone tone) const {
  const Piece ring = Decoration(SpriteOf(Surface::Ring), "Ring").Toned(tone);
  ring.Get<Engine::Image>().Fill = Engine::FillMethod::Radial;
  return ring;
}

Piece Piece::Filled(float amount) const {
  Get<Engine::Image>().SetFillAmount(amount);
  return Same();
}

// A size of 20 gives 5.6 of padding at either side, letters of round(11.2) = 11 and a least width
// of 20: a narrow digit keeps the badge round, longer words stretch it into a pill.
Piece Piece::Badge(Tone tone, float size) const {
  const Piece badge = Drawn("Badge", BadgeSprite(tone)).Arranging(Engine::Horizontal);
  badge.Aligned(Engine::Anchor::centre).Padded(size * 0.28f, 0).Spaced(0).Height(size);
  badge.Rectangle().Layout.SetLeastSize({size, size});
  const bool isDark = tone == Tone::Bad || tone == Tone::Faint || tone == Tone::Dark;
  badge.Written("Text", {}, {.Size = std::round(size * 0.56f), .IsBold = true, .IsCapitals = true},
                isDark ? Tone::Plain : Tone::Dark);
  return badge;
}

Piece Piece::Dot(Tone tone) const {
  return Drawn("Dot", BadgeSprite(tone)).Size(12);
}

}  // namespace Game::Theme
