// The shop, and the popups on the way from a wish to the goods.
#include "game/screens/shop/shop_menu.h"

#include "content/screens/popups/rarity_effects.h"
#include "content/screens/popups/reward_popups.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "game/core/async/more_async.h"
#include "game/screens/shop/confirm_hc_purchase_popup.h"
#include "game/screens/shop/confirm_purchase_popup.h"
#include "game/screens/shop/missing_resources_popup.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/ui/rewards/main_popup_container.h"

namespace Game::Theme {

// OfferCard leaves the card itself deaf to taps, so the builder makes it pressable here.
static Piece OfferShelf(const Piece& parent, std::string name) {
  const Piece shelf = Shelf(parent, std::move(name), [](Engine::GameObject& root) {
    OfferCard(root);
    Piece(root).Pressable();
  });
  // One subscription on the list serves all its cards, and the card is looked up from the tapped
  // cell. The buy button has its own handler, so this one is for a tap elsewhere on the card.
  shelf.Get<ListBase>().OnItemTap.Subscribe(
      shelf.Object(), [](const ListEventData& tapped) { tapped.Cell->Get<ShopBundleListItem>()->OnInfoClick(); });
  return shelf;
}

static const Engine::Template shopMenu(MenuAddresses::ShopMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<ShopMenu>();
  const ScreenFrame frame(menu, "UI_Title_Store");
  const Piece page = frame.NextPanel().Spaced(Space::usual);
  const Tabs tabs(page, menu);
  using enum TabsType;
  // The order in this list is the order in which the tabs are added.
  for (const TabsType type : {ShopBundle, ShopTab1, ShopHC, ShopSC, ShopTab2}) tabs.PictureTab(type);
  menu.MenuTabs = tabs;

  const Piece offers = page.Column("Offers").Grow();
  menu.MainContent = offers;
  menu.SelectedTab_TitleTxt = offers.Caption();
  // Both shelves stand in the same column. The gems start hidden, because two visible shelves
  // would have to share its height. Each is handed over twice, as a list and as its scroll view.
  const Piece packs = OfferShelf(offers, "Packs"), gems = OfferShelf(offers, "Gems").Hidden();
  menu.ShopList = packs;
  menu.DefaultListScrollRect = packs;
  menu.ShopHCList = gems;
  menu.CrystalListScrollRect = gems;

  // It grows just as the offers do, so the two must be shown in turn; together they would split
  // the page between them.
  const Piece empty = page.Column("Empty").Grow().Aligned(Engine::Anchor::centre).Hidden();
  menu.EmptyContent = empty;
  empty.Icon(Symbol::Shop, Measure::portrait).Toned(Tone::Faint);
  menu.EmptyDescription = empty.Heading().Toned(Tone::Dim);
});

// A popup's body whose row of items and whose button are the popup's own.
template <class ListingPopup>
static void AddListingBody(ListingPopup& popup, const PopupFrame& frame) {
  MainPopupContainer& body = AddPopupContainer(frame);
  body.rewardListScrollRect->Object().SetActive(false);
  body.actionButton->Object().SetActive(false);
  popup.MainPopupContainer = body;
  popup.resourcesContainer = frame.Row("Resources").Aligned(Engine::Anchor::centre);
  // The popup fills its own row with the body's cell template, so items look the same as in other
  // popups with this body.
  popup.CellTemplate = body.CellTemplate;
}

static const Engine::Template confirmHCPopup(MenuAddresses::ConfirmHCPurchasePopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ConfirmHCPurchasePopup>();
  const PopupFrame frame(popup, {});
  AddListingBody(popup, frame);
  popup.buyButton = PriceButton(frame, "BuyButton");
  popup.buyButton->ButtonComponent()->Clicked.Subscribe<&ConfirmHCPurchasePopup::BuyCallBack>(popup);
});

static const Engine::Template missingResourcesPopup(MenuAddresses::ResourcesListPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<MissingResourcesPopup>();
  const PopupFrame frame(popup, {});
  AddListingBody(popup, frame);
  popup.titleTxt = frame.TitleText;
  // The text lives in the shared body, so this line works only after AddListingBody has set
  // MainPopupContainer.
  popup.lootTxt = popup.MainPopupContainer->lootTxt;
  popup.actionButton = frame.MainButton<ActionButton>("ShopButton", "UI_Store_GoToShop", Symbol::Shop);
  popup.buyButton = frame.MainButton<CurrencyButton>("BuyButton", "UI_Store_Buy");
  // A click handler can't wait for the purchase task, so the task is started and left to run. The
  // lambda holds popup by reference, so the subscription, made in popup's name, must not outlast
  // it.
  popup.buyButton->ButtonComponent()->Clicked.Subscribe(
      popup, [&popup] { MoreAsync::FireAndForgetTask(popup.buyMissingResources()); });
});

// The pack in the reveal popup has this height, and the burning card half of it, so that they keep
// the same proportions.
static constexpr float packHeight = 360;

// It is shown a hundred times as large.
static const Engine::Template burningCard("UI/BurningCard", [](Engine::GameObject& root) {
  // The scale of 0.01 cancels the hundredfold one. It sits on an inner object, so a scale set on
  // the root from outside doesn't overwrite it. The card thus ends up at its plain size, 144 by
  // 180.
  const Piece effect = Piece(root).Size(0).CentreOn(Engine::Anchor::centre).Untouchable().Area("Effect").Size(0);
  effect.CentreOn(Engine::Anchor::centre).Object().Transform.SetLocalScale(Engine::Vector3(0.01f));
  const Piece card = effect.Area("Card").On(StageSprite(Rarity::Legendary));
  card.Width(offerCardWidth / 2).Height(packHeight / 2).CentreOn(Engine::Anchor::centre);
  card.Object().Add<Engine::Dissolve>();
  card.Object().Add<UI_ShopCard_Dissolve>().dissolveSpeed = 1.6f;
  for (const auto& particles : {RarityGlow(Rarity::Legendary), RaritySparks(Rarity::Legendary)}) {
    Engine::GameObject& part = effect.Area("Particles").Object();
    particles->Build(part);
    // This multiplies with the scales above it: 100 times 0.01 times 3 shows the particles three
    // times as large as they were built.
    part.Transform.SetLocalScale(Engine::Vector3(3));
  }
});

static const Engine::Template revealPopup(MenuAddresses::ConfirmPurchasePopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ConfirmPurchasePopup>();
  const Piece screen = Overlay(popup);
  // The blocker is made first, so it lies beneath the rest. The band, the words and the pack are
  // untouchable, so a tap on them also reaches it and closes the popup.
  popup.Blocker = screen.TapAnywhere("Blocker");
  popup.Blocker->Clicked.Subscribe<&ConfirmPurchasePopup::PopMenu>(popup);

  const Piece band = screen.Area("Band").Width(Measure::popup).Height(Measure::popup).CentreOn(Engine::Anchor::centre);
  popup.BgMask = band.Untouchable();
  popup.Bg = band.Decoration(GlowSprite(Tone::Accent));
  const Piece words = screen.Column("Words").Width(Measure::popup).Pin(Engine::Anchor::top, {0, Measure::cell});
  popup.ContentCg = words.Untouchable();
  popup.TopLabel = words.Title().Aligned(Engine::Anchor::centre);
  popup.Description = words.Message();

  const Piece pack = screen.Area("Pack").On(StageSprite(Rarity::Legendary)).Width(offerCardWidth).Height(packHeight);
  pack.Decoration(SpriteOf(Surface::CellFrame), "Frame").Toned(Tone::Accent);
  // The negative margin lets the glow reach beyond the pack on every side. It is then moved to the
  // first place among the children, behind the frame and the picture.
  pack.Decoration(GlowSprite(Tone::Accent), "Glow").Cover(-Measure::joystick).Object().SetPlaceAmongChildren(0);
  // Here the component is a mere holder for the picture: BundleImg is the one field set, so
  // nothing in this popup may count on the card's texts, tags or button.
  popup.ShopItem = pack.CentreOn(Engine::Anchor::centre).Untouchable().Object().Add<ShopBundleListItem>();
  popup.ShopItem->BundleImg = PublishedPicture(pack).Cover(Space::gap);
  // For rewards that bring no picture, as those of most quests.
  popup.ShopItem->BundleImg->Image().Sprite = Engine::Catalogue::Find<Engine::Sprite>("2d/Offers/TravellersBag");
  // An area without size is just a point in the middle, around which the effects are placed.
  popup.VfxContainer = screen.Area("Effects").Size(0).CentreOn(Engine::Anchor::centre);
  // The popup gets a shared copy of the template, from which it can make the burning card when it
  // needs one.
  popup.CardBurningVfx = std::make_shared<Engine::Template>(burningCard);
  // This curve first swings a little below its start and then speeds up to the end, so the pack
  // draws back before it lifts.
  popup.BundleLiftedCurve = Engine::Ease::InBack;
});

}  // namespace Game::Theme
