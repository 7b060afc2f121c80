// The beginning and the end of a season, and its two popups.
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/marker_target.h"
#include "content/theme/theme.h"
#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/seasons/season_end_menu.h"
#include "game/screens/seasons/season_popups.h"
#include "game/screens/seasons/season_start_menu.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {

// Both the start and the end of the season use these two sizes, which keeps their posters and side
// panels alike.
static constexpr float seasonSidePanel = 420;
static constexpr float seasonPosterHeight = 442;

// Returns the whole column, which the start menu keeps as VipMessageContainer, so line, title,
// rows and button can be hidden in one go. The button calls back into menu, so the menu component
// must exist before this runs.
static Piece PassOffer(SeasonStartMenu& menu, const Piece& column) {
  const Piece offer = column.Column("Pass");
  offer.Line();
  offer.Caption("UI_Season_Pass_Title");
  // One row with a star is made for each key, so another advantage needs just another key in this
  // list.
  for (const char* key : {"UI_Season_Pass_Line1", "UI_Season_Pass_Line2", "UI_Season_Pass_Line3"}) {
    const Piece line = offer.Row();
    line.Icon(Symbol::Star).Toned(Tone::Accent);
    line.Text(key);
  }
  const Piece button = offer.Button("BattlePassButton", "UI_Btn_BuyBattlePass", Symbol::Crown);
  button.Get<Engine::Button>().Clicked.Subscribe<&SeasonStartMenu::vipBtn_OnClick>(menu);
  return offer;
}

static const Engine::Template seasonStartMenu(MenuAddresses::SeasonStartMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<SeasonStartMenu>();
  const ScreenFrame frame(menu, "UI_HUD_Season");
  const Piece poster = frame.NextPanel();
  menu.SeasonBgImg = Poster(poster).Height(seasonPosterHeight);
  menu.titleTxt = poster.Title().Toned(Tone::Accent).Aligned(Engine::Anchor::centre);
  menu.descriptionTxt = poster.Message();

  const Piece side = frame.NextPanel(seasonSidePanel).Spaced(Space::usual);
  menu.RemainingTime = RemainingTime(side);
  side.Caption("UI_Season_Highlights_Title");
  // Grow(0) and the fixed height keep the list as tall as one cell. The free height goes to the
  // spacer below the pass offer instead, which pushes the start button to the bottom of the panel.
  menu.RewardSlots = RewardRow(side.SidewaysList("Rewards").Grow(0).Height(Measure::cell));
  menu.VipMessageContainer = PassOffer(menu, side);
  side.Spacer();
  // MarkerTarget hands back the button's piece, so the click below is subscribed on the button
  // itself.
  const Piece start = MarkerTarget(side.MainButton("StartSeasonButton", "UI_Btn_StartSeason", Symbol::Flag));
  start.Get<Engine::Button>().Clicked.Subscribe<&SeasonStartMenu::startBtn_OnClick>(menu);
});

static const Engine::Template seasonEndMenu(MenuAddresses::SeasonEndMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<SeasonEndMenu>();
  const ScreenFrame frame(menu, {});
  menu.titleTxt = frame.TitleText;
  const Piece poster = frame.NextPanel();
  menu.SeasonBgImg = Poster(poster).Height(seasonPosterHeight);
  poster.Title("UI_Title_SeasonEnds").Toned(Tone::Accent).Aligned(Engine::Anchor::centre);
  poster.Message("UI_Txt_SeasonEnds");

  const Piece side = frame.NextPanel(seasonSidePanel).Spaced(Space::usual);
  // The winner starts hidden, but the area around it is always there and takes the free height. So
  // the rewards and the claim button don't move when the winner appears.
  const Piece winner = side.Area("Place").Grow().Column("Winner").Cover().Hidden();
  menu.WinnerContainer = winner;
  winner.Caption("UI_Season_Winner_Title").Aligned(Engine::Anchor::centre);
  menu.WinningFactionTxt = winner.Title().Aligned(Engine::Anchor::centre);
  menu.WinningFactionImg = winner.Stage().Grow().Picture().Cover(Space::margin);
  side.Caption("UI_Title_SeasonEndReward");
  menu.RewardSlots = RewardRow(side.SidewaysList("Rewards").Grow(0).Height(Measure::cell));
  menu.ClaimBtn = MarkerTarget(side.MainButton<ActionButton>("ClaimButton", "UI_Btn_ClaimReward"));
});

static void BuildFactionEntry(Engine::GameObject& root) {
  auto& entry = root.Add<SeasonFactionListItem>();
  // Entries have no width of their own and all grow, so they share the row equally, be it two
  // factions or three.
  const Piece card = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Padded(Space::usual).Width(0).Grow();
  entry.FactionNameTxt = card.Title().Aligned(Engine::Anchor::centre);
  entry.FactionImg = card.Stage().Grow().Picture().Cover(Space::gap);
  entry.FactionDescriptionTxt = card.Message().Height(Measure::button);
  entry.ConfirmButton = card.MainButton<ActionButton>("ConfirmButton", "UI_Btn_Confirm");
}

static const Engine::Template seasonFactionPopup(MenuAddresses::SeasonFactionPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<SeasonFactionPopup>();
  // The frame itself is a temporary. What the popup keeps is the content piece, into which the
  // entries go.
  popup.factionListContainer = ScreenFrame(popup, "UI_Txt_ChooseSide").Content();
  // The entry's template belongs to this popup and has no menu address; it is built by
  // BuildFactionEntry whenever an entry is made.
  popup.FactionTemplate = Engine::Template::Unlisted("Faction", &BuildFactionEntry);
});

static const Engine::Template seasonBundlePopup(MenuAddresses::SeasonBundleInfoPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<SeasonBundleInfoPopup>();
  const Piece row = BesideACard(popup);
  // The stage has the width of a shop card, and the preview column takes the rest of the row.
  const Piece stage = row.Stage(Rarity::Legendary).Width(offerCardWidth);
  popup.FrontImg = PublishedPicture(stage).Cover(Space::gap);
  popup.BundlePreview = BundlePreview(row.Column("Preview").Width(0).Grow());
});

}  // namespace Game::Theme
