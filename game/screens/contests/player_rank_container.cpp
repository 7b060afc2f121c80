/*
 * Shows the ranking of one board. SetupLeaderBoard sends two requests, one for the player's own
 * entry and one for the list, and a change of the filter repeats the second alone. The answers
 * come through events that are not tied to a request, so the handlers compare the board's name,
 * and for lists the chosen filter, before they show anything. New lists go through ShowEntries
 * into curListData_, from which BuildRow makes the rows.
 */
#include "game/screens/contests/player_rank_container.h"

#include <algorithm>
#include <ranges>

#include "game/core/localization/localization_manager.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/screens/contests/leagues.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

static constexpr int rankingLength = 100;

void LeaderboardPlayerListItem::SetData(const Backend::LeaderboardEntry& entry, const Prize& prize) {
  // Positions count from 0 and bands from 1: position 0 is shown, and looked up, as rank 1.
  const int rank = entry.Position + 1;
  PositionTxt->SetText(Engine::ToText(rank));
  playerNameTxt->SetText(ShownName(entry.DisplayName));
  ScoreTxt->SetText(Engine::ToText(entry.Value));
  const NetManager* net = FindNet();
  MyPlayerBorder->SetActive(net && entry.PlayerId == net->Connection.BackendID());

  // Searched from the last band, so where two bands share a rank the later one gives the icon. A
  // rank outside all bands has no icon.
  const auto bands = prize.Ranks | std::views::reverse;
  const auto band =
      std::ranges::find_if(bands, [rank](const auto& each) { return each.From <= rank && rank <= each.To; });
  LeagueIcon->SetEnabled(band != bands.end());
  if (band != bands.end()) ImageUtil::Show(LeagueIcon, band->LeagueIcon);
}

void PlayerRankContainer::Init() {
  // The menu calls this at each push; a second round would subscribe the handlers again.
  if (std::exchange(isInitialized_, true)) return;
  if (NetManager* net = FindNet()) {
    net->Leaderboards.OnLeaderboardFetched.Subscribe<&PlayerRankContainer::OnLeaderboardFetched>(*this);
    net->Leaderboards.OnFetchLeaderboardAroundPlayer.Subscribe<&PlayerRankContainer::OnFetchLeaderboardAroundPlayer>(
        *this);
  }
  filter->Init(2, /*isLooping=*/true);
  filter->IndexChange.Subscribe<&PlayerRankContainer::FilterOnIndexChange>(*this);
  RankHeaderTxt->SetText(LocalizationManager::Localize("UI_Txt_PlayerRankHeader"));
  PlayerHeaderTxt->SetText(LocalizationManager::Localize("UI_Txt_PlayerNameHeader"));
  ScoreHeaderTxt->SetText(LocalizationManager::Localize("UI_Txt_PlayerScoreHeader"));
}

void PlayerRankContainer::SetupLeaderBoard(std::string boardName, Prize prize) {
  if (boardName != boardName_) {  // what stands there is not of this board, whether or not an answer comes
    ShowEntries({});
    ShowPart(HeaderPlayerItem, false);
    ShowPart(CurLeagueListItem, false);
  }
  // Stored before the requests, since the handlers check answers against this name and build rows
  // with this prize.
  boardName_ = std::move(boardName);
  leaderBoardPrize_ = std::move(prize);
  // The next answer with a single entry is then taken as the player's own, not as a sign that he
  // is alone.
  knowsOwnRank_ = false;
  Net().Leaderboards.FetchLeaderboardAroundPlayer(boardName_, 1);
  refreshBoard();
}

void PlayerRankContainer::FilterOnIndexChange(int index) {
  // Emptied at once, so that rows of the old filter do not stand under the new title while the
  // answer is awaited.
  ShowEntries({});
  showsTopPlayers_ = index == 1;
  refreshBoard();
}

void PlayerRankContainer::refreshBoard() {
  NetManager& net = Net();
  if (showsTopPlayers_) {
    filter->SetTitle(LocalizationManager::Localize("UI_Filter_LeaderboardTopPlayer"));
    net.Leaderboards.FetchLeaderboard(boardName_, 0, rankingLength);
  } else {
    filter->SetTitle(LocalizationManager::Localize("UI_Filter_LeaderboardAroundPlayer"));
    net.Leaderboards.FetchLeaderboardAroundPlayer(boardName_, rankingLength);
  }
}

void PlayerRankContainer::OnLeaderboardFetched(const std::string& board, const Entries& entries) {
  if (board == boardName_ && showsTopPlayers_) ShowEntries(entries);
}

void PlayerRankContainer::OnFetchLeaderboardAroundPlayer(const std::string& board, const Entries& entries) {
  if (board != boardName_) return;
  // Both requests answer through this event, and the size tells them apart: one entry is the
  // player himself, more are the list around him.
  if (entries.size() == 1) {
    ShowPart(HeaderPlayerItem, true);
    HeaderPlayerItem->SetData(entries.front(), leaderBoardPrize_);
    SetupCurPrize(entries.front().Position + 1);
    // The first single entry answers the request for 1 and hides the note. A second one answers
    // the request for 100, so nobody else is ranked and the note appears.
    ShowPart(AloneNote, std::exchange(knowsOwnRank_, true));  // what is asked for next has his neighbours too
  } else if (!showsTopPlayers_) {
    ShowEntries(entries);
  }
}

void PlayerRankContainer::ShowEntries(Entries entries) {
  curListData_ = std::move(entries);
  const auto count = static_cast<int>(curListData_.size());
  ShowPart(AloneNote, count == 1);
  // The row builder is handed over once, at the start. Later calls pass just the count, which
  // works because BuildRow reads the current curListData_; that has to be replaced first.
  if (PlayersRankList->IsStarted()) return PlayersRankList->SetCount(count);
  PlayersRankList->Start(count, [this](int index) { return BuildRow(index); });
}

Engine::GameObject* PlayerRankContainer::BuildRow(int index) const {
  if (index < 0 || index >= std::ssize(curListData_)) return nullptr;
  Engine::GameObject& row = PlayersRankList->NewRow("LeaderboardPlayerListItem");
  row.Get<LeaderboardPlayerListItem>()->SetData(curListData_[static_cast<size_t>(index)], leaderBoardPrize_);
  return &row;
}

// The last league takes all who rank below it too.
void PlayerRankContainer::SetupCurPrize(int rank) const {
  const std::vector<PrizeRank>& bands = leaderBoardPrize_.Ranks;
  if (bands.empty()) return;
  // The last band is known by its address, so the search has to run over the stored bands and not
  // over copies. With bands 1 - 10 and 11 - 50, rank 80 falls into the second.
  const auto band = std::ranges::find_if(
      bands, [&](const PrizeRank& each) { return each.From <= rank && (rank <= each.To || &each == &bands.back()); });
  ShowPart(CurLeagueListItem, true);
  // No band is found for a rank before the first one or in a gap, such as 15 between 1 - 10 and 21
  // - 50; the first band is shown then.
  CurLeagueListItem->SetupPrizeRank(band == bands.end() ? bands.front() : *band);
}

}  // namespace Game
