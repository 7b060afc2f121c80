// The season's ladder, and its tiers.
#include "content/screens/contests/contest_pieces.h"
#include "content/theme/button_feel.h"
#include "content/theme/theme.h"
#include "game/screens/seasons/season_progress_menu.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/seasons/season_widgets.h"
#include "game/ui/look/remote_picture.h"

namespace Game::Theme {

// The list spaces its tiers by tierGap, and AddTierLink works out its bar from tierWidth and
// tierGap. Change a width or gap anywhere but here and the bars no longer meet the numbers.
static constexpr float tierWidth = 148, topTierWidth = 208, tierGap = 12;
static constexpr const char* factionTokenPicture = "2d/Items/CircleToken";

static Piece PassTag(const Piece& face) {
  return face.Badge(Tone::Cool).Translates("UI_Season_Pass_Tag").Pin(Engine::Anchor::top, {0, Space::gap});
}

// The check mark is put on the shade itself, so whoever gets the returned piece switches both with
// one object.
static Piece ClaimedShade(const Piece& face) {
  const Piece shade = face.Decoration(SpriteOf(Surface::CellShade), "Claimed");
  Mark(shade, Symbol::Check, Tone::Good, Measure::button).CentreOn(Engine::Anchor::centre);
  return shade;
}

// A card fills the whole place, and FurnishTier puts a regular one and a bundle one into the same
// place, so just one of them should be shown at a time. It is untouchable so that a tap goes to
// the pressable column around it. Each kind sets only its own picture field: BundleImgThumbnail
// for a bundle, InventoryItem otherwise. Code that handles a card must know which kind it has
// before it uses either.
static SeasonTierListItem& AddTierCard(const Piece& place, bool isBundle, float width) {
  const Piece face = place.Area(isBundle ? "Bundle" : "Regular").Cover().Untouchable();
  auto& card = face.Object().Add<SeasonTierListItem>();
  if (isBundle) {
    card.DefaultShopImage = "2d/Offers/TravellersBag";
    card.BundleImgThumbnail = PublishedPicture(face.On(CellSprite(Rarity::Legendary))).Cover(Space::small);
  } else {
    // The cell is narrower than the tier by Space::usual on both sides, so it follows the width
    // given: the top reward, 208 wide, gets a larger one than a tier of 148.
    card.InventoryItem = ItemCell(face.On(Surface::Well), width - 2 * Space::usual).CentreOn(Engine::Anchor::centre);
  }
  card.BattlePassTag = PassTag(face);
  const Piece cost = face.Row("Cost").Spaced(Space::tight).Pin(Engine::Anchor::bottom, {0, Space::gap});
  card.costContainer = cost;
  cost.Picture(factionTokenPicture).Size(Measure::pill);
  card.CostTxt = cost.Heading().Outlined();
  card.ClaimedContainer = ClaimedShade(face);
  card.selectedBorder = face.Decoration(SpriteOf(Surface::CellFrame), "Selection").Toned(Tone::Accent);
  return card;
}

// The signs for ready, claimed and locked are all made at once and none is hidden here, so the
// component has to switch them. The check and the lock share one corner and one offset; shown
// together they would cover each other.
static SeasonTierCountItem& AddTierNumber(const Piece& place) {
  const Piece disc = place.Area("Number").On(Surface::RoundButton).Size(Measure::tab).CentreOn(Engine::Anchor::centre);
  auto& number = disc.Object().Add<SeasonTierCountItem>();
  number.TierReady = disc.Decoration(BadgeSprite(Tone::Accent), "Ready");
  number.TierLevelTxt = disc.Label().Cover().Aligned(Engine::Anchor::centre);
  number.TierClaimed =
      Mark(disc, Symbol::Check, Tone::Good, Measure::tag).CentreOn(Engine::Anchor::bottomRight, {2, 6});
  number.TierLocked = Mark(disc, Symbol::Lock, Tone::Faint, Measure::tag).CentreOn(Engine::Anchor::bottomRight, {2, 6});
  // Both colours are stored for later use: the dark one is for the number when the accent badge
  // lies under it, the plain one for the bare disc.
  number.TierTxtColor = ColorOf(Tone::Plain);
  number.TierTxtReadyColor = ColorOf(Tone::Dark);
  return number;
}

// It runs from the number of the tier before to this one's.
static Piece AddTierLink(const Piece& head) {
  // The centres of two neighbouring numbers are 148 + 12 = 160 apart, and half a disc at either
  // end is taken off, which leaves 160 less one Measure::tab. Seen from this column's left edge,
  // its own number is centred at 74 and the one before at -12 - 74 = -86. The middle between them
  // is -6, which is -tierGap / 2.
  const Piece bar = Progress(head, Tone::Accent).Width(tierWidth + tierGap - Measure::tab);
  return bar.CentreOn(Engine::Anchor::left, {-tierGap / 2, 0});
}

// Furnishes a cell of the list as well as the top reward, which stands alone and so gets no link.
// For that one progressBar is never set here, and code that drives the bars must allow for it.
static SeasonProgressListItem& FurnishTier(const Piece& column, float width, bool isLinked) {
  auto& tier = column.Object().Add<SeasonProgressListItem>();
  // Pressable has to come before Get, since the ButtonBounce is fetched from the same object that
  // was just made pressable.
  column.Arranging(Engine::Vertical).Width(width).Pressable().Get<ButtonBounce>().target = nullptr;
  const Piece head = column.Area("Head").Height(Measure::field);
  // The bar goes into the head before the disc does, and it reaches out of this column to the
  // left, across the gap.
  if (isLinked) tier.progressBar = AddTierLink(head);
  tier.TierCountItem = AddTierNumber(head);

  const Piece place = column.Area("Reward").Grow();
  tier.RegularItem = AddTierCard(place, /*isBundle=*/false, width);
  tier.BundleItem = AddTierCard(place, /*isBundle=*/true, width);
  // Item is the same cell as the regular card's, not a second one. It can be taken only after the
  // regular card is made, because AddTierCard sets InventoryItem there.
  tier.Item = tier.RegularItem->InventoryItem;

  // The foot has a fixed height of its own and the button lies inside it, so a tier whose button
  // is hidden keeps the space, and the rewards of all tiers stay equally high.
  const Piece foot = column.Area("Foot").Height(Measure::button + Measure::lip).Column().Cover();
  tier.BuyTierButton = foot.MainButton<CurrencyButton>("BuyTierButton", "UI_Store_Buy");
  tier.BuyTierButton->ButtonClickSnd = "RewardClaim";
  tier.BuyTierButton->SetCostResourcePath(factionTokenPicture);
  tier.BuyTierButton->ButtonLabelTxt->Object().SetActive(false);  // beside its price it wouldn't fit
  return tier;
}

// Each call appends its tab to the list in tabs, so the order of the calls is the order of the
// tabs, on screen and by index.
static void AddFactionTab(const Piece& row, TabsBase& tabs) {
  const Piece tab = row.Row("FactionTab").On(Surface::Card).Height(Measure::button).Padded(Space::usual, 0).Pressable();
  tab.Get<ButtonFeel>().Pales = false;  // the active one is switched off too
  auto& item = tab.Object().Add<SeasonTabItem>();
  item.myButton = tab;
  item.TabImageBorder = tab.Decoration(SpriteOf(Surface::CellFrame), "Border");
  item.TabImage = tab.Picture().Size(Measure::tab);
  item.TabText = tab.Label();
  item.Widget = CornerWord(tab);
  item.ActiveTabColor = ColorOf(Tone::Accent);
  item.InnactiveTabColor = ColorOf(Tone::Plain);
  tabs.tabs.emplace_back(item);
}

static void AddFactionPanel(SeasonProgressMenu& menu, const Piece& column) {
  menu.SelectedFactionTitleTxt = column.Heading().Aligned(Engine::Anchor::centre);
  menu.SelectedFactionWitchImg = column.Stage().Grow().Picture().Cover();
  // The title grows and so pushes the value to the far end of the card. The menu holds the card as
  // a whole, to switch title and value together.
  const Piece control = column.Card("WorldControl").Padded(Space::usual, Space::gap);
  menu.WorldControlContainer = control;
  control.Text("UI_Season_WorldControl_Title").Toned(Tone::Dim).Grow();
  menu.WorldControlValueTxt = control.Heading();
  menu.BattlePassBtn = column.Button<ActionButton>("BattlePassButton", "UI_Btn_BuyBattlePass", Symbol::Crown);
}

static const Engine::Template seasonProgressMenu(MenuAddresses::SeasonProgressMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<SeasonProgressMenu>();
  const ScreenFrame frame(menu, {});
  menu.titleTxt = frame.TitleText;
  menu.MainCanvas = frame.Object().Add<Engine::CanvasGroup>();
  AddFactionPanel(menu, frame.NextPanel(Measure::sidePanel));

  const Piece page = frame.NextPanel().Spaced(Space::usual);
  const Piece head = page.Row("Factions");
  menu.MenuTabs = head.Object().Add<MenuTabs>();
  menu.MenuTabs->menu = menu;
  // The template is built without knowing the season's factions, so tabs are made for places 0 to
  // 3 in advance. A fifth faction would find no tab unless this number is raised.
  constexpr int mostFactions = 4;
  for (int place = 0; place < mostFactions; ++place) AddFactionTab(head, *menu.MenuTabs);
  head.Spacer();
  menu.RemainingTime = RemainingTime(head);

  const Piece ladder = page.Row("Ladder").Grow().Filling().Spaced(Space::usual);
  // With no width of its own and leave to grow, the column takes whatever the top reward's panel
  // leaves free.
  const Piece tiers = ladder.Column("Tiers").Width(0).Grow().Padded(0, Space::gap);
  tiers.Caption("UI_Title_Rewards");
  // The spacing must be the tierGap that AddTierLink counts with. The builder furnishes the cells
  // alike, so the first tier gets a link too.
  const Piece list = WithScrollHints(tiers.SidewaysList().Spaced(tierGap).Listing(
      [](Engine::GameObject& cell) { FurnishTier(Piece(cell), tierWidth, /*isLinked=*/true); }));
  // One list object fills both fields, as the source of the cells and as the view to scroll.
  menu.TierProgressList = list;
  menu.TierScrollView = list;
  const Piece top = ladder.Panel("TopReward").Padded(Space::gap);
  top.Caption("UI_Season_TopReward_Title").Toned(Tone::Accent).Aligned(Engine::Anchor::centre);
  menu.TopReward = FurnishTier(top.Area("Tier").Grow(), topTierWidth, /*isLinked=*/false);
});

// Widgets of a season that are no part of the ladder, for other screens.

static const Engine::Template currentTierPanel("UI/SeasonCurrentTier", [](Engine::GameObject& root) {
  auto& panel = root.Add<SeasonCurrentTierContainer>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Padded(Space::usual);
  panel.titleTxt = column.Caption();
  const Piece way = column.Row("Way");
  panel.CurrentTier = AddTierNumber(way.Area("Current").Size(Measure::field));
  const Piece bar = Progress(way, Tone::Accent, Measure::thickBar).Grow();
  panel.progressBar = bar;
  // The number is added to the bar's own object and covers it, so it stays in the middle however
  // wide the bar grows between the two tier numbers.
  panel.ProgressTxt = Piece(bar.Object()).Number().Cover();
  panel.NextTier = AddTierNumber(way.Area("Next").Size(Measure::field));
  panel.SkipButton = column.Button<ActionButton>("SkipTierButton", {});
});

static const Engine::Template plainTier("UI/SeasonTierRegularItem", [](Engine::GameObject& root) {
  auto& tier = root.Add<SeasonTierRegularItem>();
  const Piece face = Piece(root).Size(tierWidth).On(Surface::Well);
  // The two halos differ only in tone, so that a free reward that is ready can be told from a paid
  // one.
  tier.FreeReadyVfx = face.Decoration(HaloSprite(Tone::Accent), "FreeReady");
  tier.PaidReadyVfx = face.Decoration(HaloSprite(Tone::Cool), "PaidReady");
  tier.BattlePassTag = PassTag(face);
  tier.ClaimedContainer = ClaimedShade(face);
  tier.selectedBorder = face.Decoration(SpriteOf(Surface::CellFrame), "Selection").Toned(Tone::Accent);
});

static const Engine::Template factionArms("UI/FactionListItem", [](Engine::GameObject& root) {
  auto& entry = root.Add<FactionListItem>();
  const Piece face = Piece(root).Size(Measure::cell).On(Surface::Card).Pressable();
  face.Get<Engine::Button>().Clicked.Subscribe<&FactionListItem::OnFactionClick>(entry);
  // An entry starts as neither selected nor locked: this background, the lock and the border are
  // all hidden until the entry switches them.
  entry.SelectedBg = face.Picture().Cover().Hidden();
  const Piece arms = face.Picture().Cover(Space::small);
  // The same picture is the icon and the normal state, so hiding normalState takes the arms away
  // and leaves room for the lock in the centre.
  entry.Icon = arms;
  entry.normalState = arms;
  entry.lockedState =
      face.Icon(Symbol::Lock, Measure::tab).Toned(Tone::Faint).CentreOn(Engine::Anchor::centre).Hidden();
  entry.selectedBorder = face.Decoration(SpriteOf(Surface::CellFrame), "Selection").Toned(Tone::Accent).Hidden();
});

}  // namespace Game::Theme
