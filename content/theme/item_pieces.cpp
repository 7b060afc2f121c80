#include "content/theme/item_pieces.h"

#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/ui/graphics/graphic.h"

namespace Game::Theme {

namespace Anchor = Engine::Anchor;

Cell::Cell(const Piece& parent, float size)
    : Piece(parent.Area("Cell").Size(size)),
      Selection(Decoration(SpriteOf(Surface::Selection), "Selection").Hidden()),
      Ground(Area("Ground").Cover().On(CellSprite(Rarity::None))),
      Thing(Picture().Cover(size * 0.075f)),
      Count(Number().Named("Count").Pin(Anchor::bottomRight, {7, 4})),
      Wear(Bar(Tone::Plain, Measure::thinBar).Named("Wear").Width(size * 0.75f).Pin(Anchor::bottom, {0, 5}).Hidden()) {}

const Cell& Cell::Show(std::string_view pictureAddress, Rarity rarity) const {
  Ground.On(CellSprite(rarity));
  Thing.On(Engine::Catalogue::Find<Engine::Sprite>(pictureAddress));
  return *this;
}

void TintWear(const Piece& bar, float left) {
  constexpr float nearlyBroken = 0.3f;
  Piece(bar.Content()).On(BarSprite(left < nearlyBroken ? Tone::Bad : Tone::Plain));
}

const Cell& Cell::ShowWear(float left) const {
  Wear.Filled(left).Object().SetActive(true);
  TintWear(Wear, left);
  return *this;
}

Stage::Stage(const Piece& parent)
    : Piece(parent.Area("Stage").Height(196).On(StageSprite(Rarity::Common))),
      Thing(Picture().Cover(12)),
      RarityTag(Badge(Tone::Dim, 22).Named("Rarity").Padded(12, 0).Pin(Anchor::topLeft, {Space::gap, Space::gap})),
      Level(Label().Named("Level").Pin(Anchor::topRight, {12, Space::gap})) {}

void Stage::Show(std::string_view pictureAddress, Rarity rarity, std::string_view rarityKey) const {
  On(StageSprite(rarity));
  Thing.On(Engine::Catalogue::Find<Engine::Sprite>(pictureAddress));
  RarityTag.On(TagSprite(rarity)).Translates(rarityKey);
}

Purse::Purse(const Piece& parent, std::string_view pictureAddress)
    : Piece(parent.Row("Purse").On(Surface::Pill).Height(Measure::pill).Padded(5, 0).Spaced(Space::none)),
      Amount(Label().Named("Amount")) {
  Amount.Get<Engine::RectTransform>().Layout.SetLeastSize({54, 0});
  const Piece place = Area("Currency").Size(33);
  place.Object().SetPlaceAmongChildren(0);
  place.Picture(pictureAddress).Size(42).CentreOn(Anchor::left, {7, 1});
}

Piece Purse::AddButton() const {
  const Piece button = Area("AddButton").On(BadgeSprite(Tone::Good)).Size(Measure::badge).Pressable();
  button.Icon(Symbol::Add).Toned(Tone::Dark).CentreOn(Anchor::centre);
  button.Area("Reach").Cover(-Space::gap).Object().Add<Engine::TouchArea>();  // a finger is larger than it
  return button;
}

static Piece StatWords(const Piece& stat, Symbol symbol, std::string_view key) {
  const Piece row = stat.Row().Spaced(Space::small);
  row.Icon(symbol, 18).Toned(Tone::Dim);
  row.Text(key).Grow();
  return row;
}

Stat::Stat(const Piece& parent, Symbol symbol, std::string_view key)
    : Piece(parent.Column("Stat").Spaced(Space::tight)),
      Words(StatWords(*this, symbol, key)),
      Value(Words.Label().Named("Value")),
      Change(Words.Text().Named("Change").Width(36).Aligned(Anchor::right)),
      Gauge(Bar(Tone::Dim, 10)) {}

static Piece KeyFigureWords(const Piece& figure, Symbol symbol, Tone tone) {
  figure.Area("Halo").On(HaloSprite(tone)).Size(40).Icon(symbol, 24).Toned(tone).CentreOn(Anchor::centre);
  return figure.Column().Grow().Spaced(-3);
}

KeyFigure::KeyFigure(const Piece& parent, Symbol symbol, Tone tone, std::string_view key)
    : Piece(parent.Row("KeyFigure").On(Surface::Well).Padded(12).Spaced(9).Grow()),
      Words(KeyFigureWords(*this, symbol, tone)),
      Value(Words.Heading().Named("Value")) {
  Words.Note(key);
}

}  // namespace Game::Theme
