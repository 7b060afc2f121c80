/*
 * Builds the card that presents one offer, and the button that shows a price, which popups use as
 * well. OfferCard stacks name, description, stage, terms and buy button in a column and hands each
 * piece to the ShopBundleListItem on the same object, which is to fill them with an offer. The
 * helpers do the same for the tags on the stage and for the row of terms. Parts that not every
 * offer needs mostly start hidden, so the component must show them when they apply. A click on the
 * buy button ends in the card's OnBuyClick.
 */
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/marker_target.h"
#include "content/theme/theme.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {

// The line through an old price.
static void StrikeThrough(const Piece& label) {
  // The line is a child of the label, so it vanishes with the old price, and it lets touches
  // through to the button.
  const Piece line = Piece(label.Object()).Area("Strike").On(BarSprite(Tone::Bad)).Cover().Untouchable();
  auto& rectangle = line.Get<Engine::RectTransform>();
  // Anchored to both sides at half height, the line follows the label's width when the price
  // changes. The offsets let it stick out by 2 at each end and make it 3 thick: a label 40 wide
  // gets a line of 44 by 3.
  rectangle.SetAnchors({0, 0.5f}, {1, 0.5f});
  rectangle.SetOffsets({-2, -1.5f}, {2, 1.5f});
}

// Holds two looks in one button: a price with its own background, and a plain label with the free
// one. It starts with the price, and the label, the free background and the old cost are hidden.
// ShopButton has to swap background and content together.
Piece PriceButton(const Piece& parent, std::string name) {
  const Piece face = parent.Row(std::move(name)).Height(Measure::button).Aligned(Engine::Anchor::centre);
  face.Padded(Space::gap, 0).Object().Add<Engine::TouchArea>();
  // A short price would make a narrow button, so it is at least three times as wide as it is high.
  face.Get<Engine::RectTransform>().Layout.SetLeastSize({3 * Measure::button, 0});
  auto& button = face.Pressable<ShopButton>().Get<ShopButton>();
  button.MainBg = face.Decoration(SpriteOf(Surface::MainButton), "Priced");
  button.FreeBg = face.Decoration(SpriteOf(Surface::MainButton), "Free").Hidden();
  button.ButtonLabelTxt = face.Heading().Named("Label").Toned(Tone::Dark).Hidden();

  const Piece price = face.Row("Price").Spaced(Space::small);
  button.MainCostContainer = price;
  const Piece oldCost = price.Label().Named("OldCost").Toned(Tone::Dark).Hidden();
  StrikeThrough(oldCost);
  button.OldCostLabel = oldCost;
  button.HardCurrencyContainer = price.Picture("2d/Items/Gem").Size(Measure::pill);
  button.CostLabel = price.Heading().Named("Cost").Toned(Tone::Dark);
  return face;
}

static void AddSaleTag(ShopBundleListItem& card, const Piece& stage) {
  const Piece corner = stage.Row("SaleTag").Pin(Engine::Anchor::topRight, {Space::small, Space::small});
  auto& tag = corner.Object().Add<UISaleTag>();
  const Piece priceOff = corner.Badge(Tone::Bad, Measure::pill), extra = corner.Badge(Tone::Good, Measure::pill);
  // A badge serves as the object to switch and as the text to write, so both fields come from the
  // same piece.
  tag.PriceOffObject = priceOff;
  tag.PriceOffText = priceOff;
  tag.ExtraQuantityObject = extra;
  tag.ExtraQuantityText = extra;
  card.SalesTag = tag;
}

static void AddPromotions(ShopBundleListItem& card, const Piece& stage) {
  const Piece row = stage.Row("Promotions").Pin(Engine::Anchor::bottom, {0, Space::gap});
  card.PromotionalTagManager = row.Object().Add<UIPromotionalTagManager>();
  // Makes a hidden badge and enters it with its type in the manager's list, so the manager can
  // pick tags by type. emplace_back returns the new entry, whose Type is set at once.
  const auto promotion = [&](StorePromotionalTag type, Tone tone) {
    const Piece badge = row.Badge(tone).Hidden();
    card.PromotionalTagManager->TagsList.emplace_back(badge.Object().Add<UIPromotionalTag>())->Type = type;
    return badge;
  };
  card.MostValuesTagTxt = promotion(StorePromotionalTag::MostValued, Tone::Accent);
  card.PopularTagTxt = promotion(StorePromotionalTag::MostPopular, Tone::Cool);
}

// The row has a fixed height even while the time and the limit are both hidden, so offers with and
// without terms keep their buttons in line.
static void AddTerms(ShopBundleListItem& card, const Piece& column) {
  const Piece terms = column.Row("Terms").Height(Measure::badge).Aligned(Engine::Anchor::centre).Spaced(Space::usual);
  card.RemainingTimeUI = RemainingTime(terms).Hidden();
  const Piece limit = terms.Row("Limit").Hidden();
  card.LimitContainer = limit;
  card.LimitTitleTxt = limit.Text().Toned(Tone::Dim);
  card.LimitContentTxt = limit.Label();
}

ShopBundleListItem& OfferCard(Engine::GameObject& root) {
  auto& card = root.Add<ShopBundleListItem>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Width(offerCardWidth);
  column.Padded(Space::usual).Spaced(Space::gap);
  card.NameTxt = column.Heading().Aligned(Engine::Anchor::centre);
  card.DescriptionTxt = column.Message().Toned(Tone::Dim).Hidden();

  // The stage takes the height that the other rows leave, so a shown description makes the picture
  // smaller and not the card taller.
  const Piece stage = column.Stage().Grow();
  card.BundleImg = PublishedPicture(stage).Cover(Space::gap);
  card.BundleImg->FadeInSeconds = 0.25f;
  const Piece ribbon =
      stage.Badge(Tone::Good, Measure::pill).Pin(Engine::Anchor::topLeft, {Space::small, Space::small});
  card.FreeAndOfferTag = ribbon.Hidden();
  card.FreeAndOfferTagTxt = ribbon;
  const Piece count = stage.Title().Outlined().Pin(Engine::Anchor::bottomRight, {Space::usual, Space::gap}).Hidden();
  card.HcPackCountContainer = count;
  card.HcPackCountTxt = count;
  AddSaleTag(card, stage);
  AddPromotions(card, stage);

  AddTerms(card, column);
  card.buyButton = MarkerTarget(PriceButton(column, "BuyButton"));
  card.buyButton->ButtonComponent()->Clicked.Subscribe<&ShopBundleListItem::OnBuyClick>(card);
  return card;
}

}  // namespace Game::Theme
