/*
 * Builds the leaderboard menu, along with the row template and the league medals that go with it.
 * Tabs at the top choose an event; below them one column tells of the event and the player's
 * league, and another switches between the ranking and the leagues with tabs of its own. The
 * player's own row and league are furnished by the same functions as the rows in the lists, so
 * they look alike and change together. The main content and the note for no leaderboards both
 * start hidden, so the menu has to show one of them.
 */
#include "game/screens/contests/leaderboard_menu.h"

#include "content/screens/contests/contest_pieces.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/screens/contests/leagues.h"
#include "game/screens/contests/player_rank_container.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {

// The column widths serve both the ranking's rows and the headings above them, which is what keeps
// the two in line.
static constexpr float rankRowHeight = 52, rankColumnWidth = 72, scoreColumnWidth = 120, contestPanelWidth = 400;

static SharedSprite LeagueMedal(Rarity rarity, Symbol symbol) {
  using Engine::Shape;
  // The table of colours starts at Common, so Common itself gives index 0. A rarity that comes
  // before Common would give a negative index and must not be passed.
  const Palette::RarityColors& colors = Palette::rarities[static_cast<int>(rarity) - static_cast<int>(Rarity::Common)];
  Shape sign{.Top = Palette::cream, .Symbol = static_cast<char32_t>(symbol)};
  // The symbol takes the middle 60 percent of the medal, from 0.2 to 0.8 each way, which leaves
  // room for the ring.
  sign.Part = Engine::Rect::Around(Engine::Anchor::centre, {0.6f, 0.6f});
  return Engine::ShapeSprite::Of({{colors.Ground.Bottom, colors.Ground.Top, Shape::round, 3, colors.Border}, sign},
                                 Engine::Vector2(Measure::costCell));
}

// Makes a league's sign from its name. "2d/Leagues/Warden", for instance, gives a crown on the
// legendary colours. Names must match exactly, and an unknown one gives an empty sprite. A new
// league needs an entry here.
static const Engine::AssetFamily<Engine::Sprite> leagueSigns("2d/Leagues/", [](std::string_view name) {
  const std::tuple<std::string_view, Rarity, Symbol> leagues[] = {{"Lookout", Rarity::Uncommon, Symbol::Eye},
                                                                  {"Sentry", Rarity::Rare, Symbol::Armour},
                                                                  {"Warden", Rarity::Legendary, Symbol::Crown}};
  for (const auto& [league, rarity, symbol] : leagues) {
    if (league == name) return LeagueMedal(rarity, symbol);
  }
  return SharedSprite();
});

// Furnishes a row of the ranking. It takes a piece instead of making one, so it serves both the
// template for list rows and the player's own row, which is an area in the column.
static LeaderboardPlayerListItem& FurnishRankRow(const Piece& row) {
  auto& item = row.Object().Add<LeaderboardPlayerListItem>();
  row.Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::usual, 0).Height(rankRowHeight);
  item.MyPlayerBorder = row.Decoration(SpriteOf(Surface::CellFrame), "Own").Toned(Tone::Accent);
  item.PositionTxt = row.Heading().Width(rankColumnWidth);
  item.LeagueIcon = row.Picture().Size(Measure::tab);
  // The name takes whatever width is left, so a long one cannot push the score out of its column.
  item.playerNameTxt = row.Label().Verbatim().Width(0).Grow();
  item.ScoreTxt = row.Heading().Toned(Tone::Accent).Width(scoreColumnWidth).Aligned(Engine::Anchor::right);
  return item;
}

static const Engine::Template rankRow("UI/LeaderboardPlayerListItem",
                                      [](Engine::GameObject& root) { FurnishRankRow(Piece(root)); });

static LeagueListItem& FurnishLeagueRow(const Piece& row) {
  auto& league = row.Object().Add<LeagueListItem>();
  row.Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::usual, Space::gap).Spaced(Space::usual);
  league.LeagueIcon = row.Picture().Size(Measure::costCell);
  const Piece words = row.Column("Words").Width(0).Grow().Spaced(Space::tight);
  league.LeagueTypeTxt = words.Heading();
  const Piece ranks = words.Row("Ranks");
  ranks.Caption("UI_Txt_PlayerRankHeader");
  league.LeagueRangeTxt = ranks.Text();
  const Piece prize = row.Area("Prize").On(CellSprite(Rarity::Legendary)).Size(Measure::cell);
  FurnishBoxTile(league, prize);
  league.BundleItem = BoxTile(prize).Cover();
  return league;
}

static PlayerRankContainer& AddRanking(const Piece& parent) {
  const Piece column = parent.Column("Ranking").Grow();
  auto& ranking = column.Object().Add<PlayerRankContainer>();
  const Piece head = column.Row("Head").Padded(Space::usual, 0);
  // Spans two columns of the rows below, the position and the league icon, plus the gap between
  // them, so the next heading starts above the names.
  ranking.RankHeaderTxt = head.Caption().Width(rankColumnWidth + Space::gap + Measure::tab);
  ranking.PlayerHeaderTxt = head.Caption().Grow();
  ranking.ScoreHeaderTxt = head.Caption().Width(scoreColumnWidth).Aligned(Engine::Anchor::right);
  // Stands outside the list and above the line, so the player's own rank stays in view while the
  // list scrolls.
  ranking.HeaderPlayerItem = FurnishRankRow(column.Area("Own"));
  column.Line();
  // The list is told the height that FurnishRankRow gives a row. Both take it from rankRowHeight;
  // a different figure in either place would put the rows out of step with the list.
  ranking.PlayersRankList = column.LongList(rankRowHeight, "Players");
  ranking.AloneNote = EmptyNote(column, "2d/Offers/HuntersChest", "UI_Txt_AloneInRanking");
  ranking.filter = Selector(column);
  return ranking;
}

static const Engine::Template leaderboardMenu(MenuAddresses::LeaderboardMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<LeaderboardMenu>();
  const Piece page = ScreenFrame(menu, "UI_Menu_Leaderboard").NextPanel().Spaced(Space::usual);
  const Tabs events(page, menu);
  using enum TabsType;
  // Five tabs are made in advance, so the menu has room for five events at most. Their fixed width
  // keeps them the same size when fewer are shown.
  for (const TabsType type : {LeaderboardTab1, LeaderboardTab2, LeaderboardTab3, LeaderboardTab4, LeaderboardTab5}) {
    events.PictureTab(type).Grow(0).Width(238);
  }
  menu.MenuTabs = events;
  menu.EmptyContent = EmptyNote(page, "2d/Quests/Weekly", "UI_Txt_NoLeaderboards");

  const Piece main = page.Row("Event").Grow().Filling().Spaced(Space::margin).Hidden();
  menu.MainContent = main;
  const Piece about = main.Column("About").Width(contestPanelWidth);
  // Allows for the frame's border, so that the picture inside it is 16 by 9. If the border were 4,
  // a width of 400 would leave 392 for the picture, which makes it 220.5 high and the poster
  // 228.5.
  menu.EventImage = Poster(about).Height(PosterHeight(contestPanelWidth));
  const Piece title = about.Row("Title");
  menu.TopTitletxt = title.Heading().Toned(Tone::Accent).Grow();
  menu.RemainingTime = RemainingTime(title);
  menu.PrizeTxt = about.Prose();
  about.Spacer();
  about.Caption("UI_Txt_YourLeague");
  // Kept as a reference because the ranking that needs it is made further down; it is handed over
  // once that exists.
  LeagueListItem& ownLeague = FurnishLeagueRow(about.Area("OwnLeague"));

  const Piece lists = main.Column("Lists").Width(0).Grow();
  const Tabs views(lists);
  views.Tab(LeaderboardPlayerRankTab, "UI_PlayerRankTab", Symbol::People).Grow();
  views.Tab(LeaderboardLeagueTab, "UI_PlayerLeagueTab", Symbol::Trophy).Grow();
  menu.TopTabsContainer = views;
  menu.PlayerRankContainer = AddRanking(lists);
  menu.PlayerRankContainer->CurLeagueListItem = ownLeague;

  const Piece leagues = lists.List("Leagues").Listing([](Engine::GameObject& row) { FurnishLeagueRow(Piece(row)); });
  // The component sits on the list itself, so hiding one hides the other. It starts hidden while
  // the ranking does not, which makes the ranking the first view.
  menu.LeagueContainer = leagues.Hidden().Object().Add<LeagueContainer>();
  menu.LeagueContainer->LeagueList = leagues;
});

}  // namespace Game::Theme
