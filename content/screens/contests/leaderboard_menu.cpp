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

static constexpr float rankRowHeight = 52, rankColumnWidth = 72, scoreColumnWidth = 120, contestPanelWidth = 400;

static SharedSprite LeagueMedal(Rarity rarity, Symbol symbol) {
  using Engine::Shape;
  const Palette::RarityColors& colors = Palette::rarities[static_cast<int>(rarity) - static_cast<int>(Rarity::Common)];
  Shape sign{.Top = Palette::cream, .Symbol = static_cast<char32_t>(symbol)};
  sign.Part = Engine::Rect::Around(Engine::Anchor::centre, {0.6f, 0.6f});
  return Engine::ShapeSprite::Of({{colors.Ground.Bottom, colors.Ground.Top, Shape::round, 3, colors.Border}, sign},
                                 Engine::Vector2(Measure::costCell));
}

static const Engine::AssetFamily<Engine::Sprite> leagueSigns("2d/Leagues/", [](std::string_view name) {
  const std::tuple<std::string_view, Rarity, Symbol> leagues[] = {{"Lookout", Rarity::Uncommon, Symbol::Eye},
                                                                  {"Sentry", Rarity::Rare, Symbol::Armour},
                                                                  {"Warden", Rarity::Legendary, Symbol::Crown}};
  for (const auto& [league, rarity, symbol] : leagues) {
    if (league == name) return LeagueMedal(rarity, symbol);
  }
  return SharedSprite();
});

static LeaderboardPlayerListItem& FurnishRankRow(const Piece& row) {
  auto& item = row.Object().Add<LeaderboardPlayerListItem>();
  row.Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::usual, 0).Height(rankRowHeight);
  item.myPlayerBorder = row.Decoration(SpriteOf(Surface::CellFrame), "Own").Toned(Tone::Accent);
  item.positionTxt = row.Heading().Width(rankColumnWidth);
  item.leagueIcon = row.Picture().Size(Measure::tab);
  item.playerNameTxt = row.Label().Verbatim().Width(0).Grow();
  item.scoreTxt = row.Heading().Toned(Tone::Accent).Width(scoreColumnWidth).Aligned(Engine::Anchor::right);
  return item;
}

static const Engine::Template rankRow("UI/LeaderboardPlayerListItem",
                                      [](Engine::GameObject& root) { FurnishRankRow(Piece(root)); });

static LeagueListItem& FurnishLeagueRow(const Piece& row) {
  auto& league = row.Object().Add<LeagueListItem>();
  row.Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::usual, Space::gap).Spaced(Space::usual);
  league.leagueIcon = row.Picture().Size(Measure::costCell);
  const Piece words = row.Column("Words").Width(0).Grow().Spaced(Space::tight);
  league.leagueTypeTxt = words.Heading();
  const Piece ranks = words.Row("Ranks");
  ranks.Caption("UI_Txt_PlayerRankHeader");
  league.leagueRangeTxt = ranks.Text();
  const Piece prize = row.Area("Prize").On(CellSprite(Rarity::Legendary)).Size(Measure::cell);
  FurnishBoxTile(league, prize);
  league.BundleItem = BoxTile(prize).Cover();
  return league;
}

static PlayerRankContainer& AddRanking(const Piece& parent) {
  const Piece column = parent.Column("Ranking").Grow();
  auto& ranking = column.Object().Add<PlayerRankContainer>();
  const Piece head = column.Row("Head").Padded(Space::usual, 0);
  ranking.rankHeaderTxt = head.Caption().Width(rankColumnWidth + Space::gap + Measure::tab);
  ranking.playerHeaderTxt = head.Caption().Grow();
  ranking.scoreHeaderTxt = head.Caption().Width(scoreColumnWidth).Aligned(Engine::Anchor::right);
  ranking.headerPlayerItem = FurnishRankRow(column.Area("Own"));
  column.Line();
  ranking.playersRankList = column.LongList(rankRowHeight, "Players");
  ranking.filter = Selector(column);
  return ranking;
}

static const Engine::Template leaderboardMenu(MenuAddresses::LeaderboardMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<LeaderboardMenu>();
  const Piece page = ScreenFrame(menu, "UI_Menu_Leaderboard").NextPanel().Spaced(Space::usual);
  const Tabs events(page, menu);
  using enum TabsType;
  for (const TabsType type : {LeaderboardTab1, LeaderboardTab2, LeaderboardTab3, LeaderboardTab4, LeaderboardTab5}) {
    events.PictureTab(type).Grow(0).Width(238);
  }
  menu.menuTabs = events;
  menu.emptyContent = EmptyNote(page, Symbol::Trophy, "UI_Txt_NoLeaderboards");

  const Piece main = page.Row("Event").Grow().Filling().Spaced(Space::margin).Hidden();
  menu.mainContent = main;
  const Piece about = main.Column("About").Width(contestPanelWidth);
  menu.eventImage = Poster(about).Height(PosterHeight(contestPanelWidth));
  const Piece title = about.Row("Title");
  menu.topTitletxt = title.Heading().Toned(Tone::Accent).Grow();
  menu.remainingTime = RemainingTime(title);
  menu.prizeTxt = about.Prose();
  about.Spacer();
  about.Caption("UI_Txt_YourLeague");
  LeagueListItem& ownLeague = FurnishLeagueRow(about.Area("OwnLeague"));

  const Piece lists = main.Column("Lists").Width(0).Grow();
  const Tabs views(lists);
  views.Tab(LeaderboardPlayerRankTab, "UI_PlayerRankTab", Symbol::People).Grow();
  views.Tab(LeaderboardLeagueTab, "UI_PlayerLeagueTab", Symbol::Trophy).Grow();
  menu.topTabsContainer = views;
  menu.playerRankContainer = AddRanking(lists);
  menu.playerRankContainer->curLeagueListItem = ownLeague;

  const Piece leagues = lists.List("Leagues").Listing([](Engine::GameObject& row) { FurnishLeagueRow(Piece(row)); });
  menu.leagueContainer = leagues.Hidden().Object().Add<LeagueContainer>();
  menu.leagueContainer->leagueList = leagues;
});

}  // namespace Game::Theme
