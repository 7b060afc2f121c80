// What is in an offer or a box, and the popups that show it.
#include "content/screens/popups/reward_popups.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/theme.h"
#include "game/screens/gacha/bundle_preview_container.h"
#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/gacha/gacha_popups.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/shop/shop_bundle_info_popup.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game::Theme {

// Six cells, each with one gap, and half a cell more. In a row of slots one cell wide and one gap
// apart, the seventh is cut in half, which shows that the row can be scrolled.
static constexpr float previewWidth = 6 * (Measure::cell + Space::gap) + Measure::cell / 2;
// One margin lies between the card and the preview in BesideACard's row, which leaves two for the
// sides. The sum counts a single preview column; the gacha popup puts two of this width in its
// row, so it fits while one of them is shown.
static constexpr float previewPopupWidth = offerCardWidth + previewWidth + 3 * Space::margin;

static const Engine::Template dropRateBar("UI/DropRateBar", [](Engine::GameObject& root) {
  auto& bar = root.Add<DropRateBars>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).Spaced(Space::tight).Width(0).Grow();
  const Piece words = column.Row().Spaced(Space::tight);
  bar.RarityTitleTxt = words.Note().Grow();
  bar.RarityPercentTxt = words.Label();
  bar.RarityImage = column.Bar(Tone::Plain, Measure::thinBar);
});

// Builds no bar. The list gets the place where bars belong and its own copy of the template to
// make them from.
DropRateList DropRates(const Piece& parent) {
  return {parent.Content(), std::make_shared<Engine::Template>(dropRateBar)};
}

// The container is the whole block, so switching it off takes the caption away together with the
// slots. The scroll rect and the list are both taken from the one sideways piece, which is held at
// the height of a cell and does not grow.
static PreviewRow SlotRow(const Piece& column, std::string name) {
  const Piece block = column.Column(std::move(name)).Spaced(Space::small);
  const Piece title = block.Caption();
  const Piece slots = block.SidewaysList().Grow(0).Height(Measure::cell).Listing("UI/DisplaySlot");
  return {.TitleTxt = title, .Container = block, .ScrollRect = WithScrollHints(slots), .List = slots};
}

// Both kinds of preview pass themselves here as PreviewRows, so a change to the rows reaches the
// two alike.
static void AddRows(PreviewRows& rows, const Piece& column) {
  rows.Guaranteed = SlotRow(column, "Guaranteed");
  rows.Potential = SlotRow(column, "Potential");
}

// The CloseButton component does the closing, so callers subscribe nothing to the click. They get
// the button back to keep it or to give it another key, as the drop rate popup does with Escape.
static Piece ClosingButton(const Piece& row) {
  const Piece button = OnEnter(row.Button<ActionButton>("OkButton", "UI_Btn_OK").Grow());
  button.Object().Add<CloseButton>();
  return button;
}

// The component sits on the column itself, and the order of the calls is the order from top to
// bottom. The shop button gets no click handler here; whoever wants it to buy must subscribe one,
// as the popup of the shop's offers does.
BundlePreviewItemsContainer& BundlePreview(const Piece& column) {
  auto& preview = column.Spaced(Space::usual).Object().Add<BundlePreviewItemsContainer>();
  const Piece words = column.Column("Words").Spaced(Space::tight);
  preview.titleTxt = words.Heading().Toned(Tone::Accent);
  preview.descriptionTxt = words.Prose();
  AddRows(preview, column);

  const Piece rates = column.Column("DropRates").Spaced(Space::small);
  // Holds the caption and the bars together, so that they can be shown or hidden as one.
  preview.DropRateContainer = rates;
  preview.SubTitleTxt = rates.Caption();
  preview.RarityBars = DropRates(rates.Row("Bars").Spaced(Space::margin));

  // Takes up the height that is left over, which keeps the buttons at the bottom however short the
  // rows above are.
  column.Spacer();
  const Piece buttons = column.Row("Buttons");
  preview.OkButton = ClosingButton(buttons);
  preview.DropRateButton = buttons.Button<ActionButton>("DropRateButton", {}, Symbol::Information).Grow();
  preview.ShopButton = PriceButton(buttons, "BuyButton").Grow();
  return preview;
}

// The shorter kind of preview, with the two rows and the closing button but no words, drop rates
// or buy button. The button is not stored, since it closes by its own component.
BundlePreviewContainer& FixedPreview(const Piece& column) {
  auto& preview = column.Spaced(Space::usual).Object().Add<BundlePreviewContainer>();
  AddRows(preview, column);
  column.Spacer();
  ClosingButton(column.Row("Buttons"));
  return preview;
}

// The tile's component and its place are passed separately, but the picture and the button are
// built on the place, and the tile gets references to them.
void FurnishBoxTile(RewardGachaContainer& tile, const Piece& place) {
  tile.GachaFrontImg = PublishedPicture(place).Cover(Space::tight);
  // The button covers the whole tile, so a press anywhere on it asks for information; the disc in
  // the corner is just its sign. It is added after the picture so as to lie over it.
  const Piece button = place.Area("InfoButton").Cover().Pressable<ActionButton>();
  button.Object().Add<Engine::TouchArea>();
  const Piece disc = button.Area("Information").On(BadgeSprite(Tone::Dark)).Size(18);
  disc.Pin(Engine::Anchor::topRight, {3, 3})
      .Icon(Symbol::Information)
      .Toned(Tone::Cool)
      .CentreOn(Engine::Anchor::centre);
  tile.InfoButton = button;
}

Piece BoxTile(const Piece& parent, float size) {
  const Piece place = parent.Area("BoxTile").On(CellSprite(Rarity::Legendary)).Size(size);
  FurnishBoxTile(place.Object().Add<RewardGachaContainer>(), place);
  return place;
}

// The frame gets no title and its header is hidden, so a popup that wants a title must put it into
// its own card. The least size binds the height alone; the 0 leaves the width free.
Piece BesideACard(Menu& popup) {
  const PopupFrame frame(popup, {}, previewPopupWidth);
  frame.Header.Hidden();
  frame.CloseButton();
  const Piece row = frame.Row().Filling().Spaced(Space::margin);
  row.Get<Engine::RectTransform>().Layout.SetLeastSize({0, Measure::popupList});
  return row;
}

static const Engine::Template bundleInfoPopup(MenuAddresses::ShopBundleInfoPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ShopBundleInfoPopup>();
  const Piece row = BesideACard(popup);
  ShopBundleListItem& card = OfferCard(row.Area("Card").Object());
  card.NameTxt->Object().SetActive(false);
  card.DescriptionTxt = nullptr;  // the preview beside it tells that
  card.buyButton->Object().SetActive(false);
  popup.ShopBundleItem = card;
  popup.BundlePreview = BundlePreview(row.Column("Preview").Width(previewWidth));
  // The card's own buy button is switched off above, so the preview's button calls the card's
  // handler in its place. This must come after the preview is stored, because the button is
  // reached through it.
  popup.BundlePreview->ShopButton->ButtonComponent()->Clicked.Subscribe<&ShopBundleListItem::OnBuyClick>(card);
});

static const Engine::Template gachaInfoPopup(MenuAddresses::GachaInfoPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<GachaInfoPopup>();
  const Piece row = BesideACard(popup);
  const Piece card = row.Panel("Card").Width(offerCardWidth).Padded(Space::usual);
  popup.titleTxt = card.Heading().Aligned(Engine::Anchor::centre);
  popup.GachaFrontImg = PublishedPicture(card.Stage(Rarity::Legendary).Grow()).Cover(Space::gap);
  popup.descriptionTxt = card.Note().Hidden();  // the preview says it too
  popup.BundlePreview = BundlePreview(row.Column("Preview").Width(previewWidth));
  popup.SeasonPreview = FixedPreview(row.Column("SeasonPreview").Width(previewWidth));
});

static const Engine::Template dropRatePopup(MenuAddresses::DropRatePopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<DropRatePopup>();
  const PopupFrame frame(popup, {}, Measure::widePopup);
  popup.titleTxt = frame.TitleText;
  popup.SubTitleTxt = frame.Message();
  popup.RarityBars = DropRates(frame.Row("Bars").Spaced(Space::margin));
  // This popup adds no separate close button to its frame, so the one button answers Escape as
  // well as Enter.
  OnEscape(ClosingButton(frame.Row("Buttons")));
});

static const Engine::Template gachaRewardPopup(MenuAddresses::GachaRewardPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<GachaRewardPopup>();
  popup.mainPopupContainer = AddPopupContainer(PopupFrame(popup, "UI_Title_Rewards", Measure::widePopup));
});

}  // namespace Game::Theme
