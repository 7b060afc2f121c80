/*
 * Builds the page of a community event: poster, words and two buttons at the top, a ladder of
 * milestones below them, and a card with the top reward at the side. CommunityEventPage puts the
 * container on the outer row and passes it to the helpers, which fill its references. Clicks are
 * wired at the end, because the claim button does not exist until the card is furnished. Marks for
 * the different states of a reward are all made here, and the components choose among them.
 */
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/theme.h"
#include "game/screens/contests/community_event_container.h"
#include "game/screens/contests/milestone_item.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/ui/items/slots.h"

namespace Game::Theme {

static constexpr int mostMilestoneMarkers = 8;
static constexpr float eventPosterWidth = 470;

static MilestoneItem& AddMilestoneMarker(const Piece& row) {
  // Zero width with growth gives the markers equal shares of the row, whatever their captions say.
  // The ladder depends on this to line up with its bar.
  const Piece column = row.Column("Milestone").Width(0).Grow().Aligned(Engine::Anchor::bottom).Spaced(Space::tight);
  auto& marker = column.Object().Add<MilestoneItem>();
  marker.RewardLabel = column.Caption();
  const Piece slot = ItemSlot(column);
  marker.RewardItem = slot;
  // The marks for ready, claimed and locked are made together and none is hidden here. Check and
  // lock sit on the same corner, so only one of them should be shown at a time.
  marker.BgReadyToCollect = slot.Decoration(SpriteOf(Surface::CellFrame), "Ready").Toned(Tone::Accent);
  marker.FgClaimed = slot.Decoration(SpriteOf(Surface::CellShade), "Claimed");
  marker.ClaimedIco = Mark(slot, Symbol::Check, Tone::Good).CentreOn(Engine::Anchor::topRight, {5, 5});
  marker.LockedIco = Mark(slot, Symbol::Lock, Tone::Faint).CentreOn(Engine::Anchor::topRight, {5, 5});
  marker.MilestoneScore = column.Label();
  column.Area("Tick").On(BarSprite(Tone::Dim)).Width(3).Height(Space::gap);
  return marker;
}

// Half a marker's room at each end puts the markers over the ends of the bar's equal parts.
static void AddLadder(CommunityEventContainer& page, const Piece& column) {
  const Piece score = column.Row("Score");
  score.Caption("UI_Txt_CommunityScore");
  page.TotalScore = score.Heading();

  // No spacing here, so that the ticks under the markers touch the bar.
  const Piece ladder = column.Column("Ladder").Spaced(Space::none);
  const Piece markers = ladder.Row("Markers").Spaced(Space::none);
  // With eight markers the row has nine shares: eight whole ones and two halves. On a row 900 wide
  // the markers' centres fall at 100, 200 and so on to 800, and the bar's end is at 900. Spacing
  // between the markers would upset this.
  markers.Spacer().Grow(0.5f);
  // Markers are made up front, in order from left to right, so an event can show at most this many
  // milestones.
  for (int place = 0; place < mostMilestoneMarkers; ++place) page.Markers.emplace_back(AddMilestoneMarker(markers));
  markers.Spacer().Grow(0.5f);

  const Piece bar = Progress(ladder, Tone::Accent, Measure::thickBar);
  page.ProgressBar = bar;
  // The disc is a child of the bar, so it stays at the bar's right end whatever the width. Its
  // star is what DotEnd refers to, with the two colours below for before and after completion.
  const Piece end = Piece(bar.Object()).Area("End").On(Surface::RoundButton).Size(Measure::tab);
  end.CentreOn(Engine::Anchor::right, {Space::usual, 0});
  page.DotEnd = end.Icon(Symbol::Star, Measure::badge).CentreOn(Engine::Anchor::centre);
  page.ColorDefault = ColorOf(Tone::Faint);
  page.ColorCompleted = ColorOf(Tone::Accent);
}

static void AddEventTopReward(CommunityEventContainer& page, const Piece& card) {
  page.GachaLabel = card.Heading().Aligned(Engine::Anchor::centre);
  const Piece stage = card.Stage(Rarity::Legendary).Grow();
  const Piece tile = stage.Area("Box").Cover(Space::small);
  FurnishBoxTile(tile.Object().Add<RewardGachaContainer>(), tile);
  page.BundleItem = tile;
  // These marks belong to the stage, not to the tile, so they can change without touching the
  // box's own furnishing.
  page.GachaClaimableBg = stage.Decoration(SpriteOf(Surface::CellFrame), "Ready").Toned(Tone::Accent);
  page.GachaClaimedFg = stage.Decoration(SpriteOf(Surface::CellShade), "Claimed");
  page.GachaClaimedIco = Mark(stage, Symbol::Check, Tone::Good, Measure::button).CentreOn(Engine::Anchor::centre);
  page.GachaLockedIco =
      Mark(stage, Symbol::Lock, Tone::Dark, Measure::pill).Pin(Engine::Anchor::topLeft, {Space::gap, Space::gap});
  page.LastMilestoneValue = stage.Title().Outlined().Pin(Engine::Anchor::bottom, {0, Space::gap});
  page.ClaimButton = card.MainButton<ActionButton>("ClaimMilestoneButton", {});
  page.ClaimButton->ButtonClickSnd = "RewardClaim";
}

Piece CommunityEventPage(const Piece& parent) {
  using Page = CommunityEventContainer;
  const Piece row = parent.Row("CommunityEvent").Grow().Filling().Spaced(Space::margin);
  auto& page = row.Object().Add<Page>();
  const Piece main = row.Column("Event").Width(0).Grow().Spaced(Space::usual);

  const Piece about = main.Row("About").Grow().Filling().Spaced(Space::margin);
  page.BgImage = Poster(about).Width(eventPosterWidth);
  const Piece words = about.Column("Words").Width(0).Grow();
  page.TitleTxt = words.Title().Toned(Tone::Accent);
  page.TimeBox = RemainingTime(words);
  page.DescTxt = words.Prose();
  words.Spacer();
  const Piece buttons = words.Row("Buttons");
  page.BtnLeaderboard = buttons.Button<ActionButton>("LeaderboardButton", {}, Symbol::Trophy).Grow();
  page.BtnGoToObjective = buttons.Button<ActionButton>("EventButton", "UI_Btn_GoToObjective", Symbol::Place).Grow();

  AddLadder(page, main);
  // An empty area without height still counts as a child of the column, so the column's spacing
  // leaves a gap below the ladder.
  main.Area("Foot").Height(Space::none);
  AddEventTopReward(page, row.Panel("TopReward").Width(offerCardWidth));

  page.BtnLeaderboard->ButtonComponent()->Clicked.Subscribe<&Page::ClickGoToLeaderboard>(page);
  page.BtnGoToObjective->ButtonComponent()->Clicked.Subscribe<&Page::ClickGoToObjective>(page);
  page.ClaimButton->ButtonComponent()->Clicked.Subscribe<&Page::ClickClaim>(page);
  return row;
}

}  // namespace Game::Theme
