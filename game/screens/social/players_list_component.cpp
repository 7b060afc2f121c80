/*
 * Lists players from the profile and lets one be chosen. ShowRows filters them for the current
 * mode and sets the size of the virtual list, which calls BuildRow for the rows it needs. The
 * selection is kept as an id apart from the rows, so it survives a rebuild, and the owner hears of
 * changes through events. A search waits for the backend and then filters the same players by its
 * text.
 */
#include "game/screens/social/players_list_component.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/net_accounts.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/social/friends_list_item.h"
#include "game/screens/social/other_players.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

void PlayersListComponent::OnCreated() {
  NetManager* net = FindNet();
  if (!net) return;
  SearchBar->OnSearchSubmit.Subscribe(*this, [this](Text text) {
    const std::string_view wanted = Engine::Trim(text);
    wanted.empty() ? RefreshContent(showFriendOnly_) : Search(Engine::ToLower(wanted));
  });
  net->Accounts.OnSearchSucceeded.Subscribe<&PlayersListComponent::OnSearchSucceeded>(*this);
  net->Accounts.OnSearchFailed.Subscribe<&PlayersListComponent::OnSearchFailed>(*this);
  // The loop runs over a copy, so a fetch that changes the friends can't upset it.
  for (const std::string& id : std::vector(Profile().People.Friends)) PlayerDirectory().FetchPublicUserdata(id);
  PlayerDirectory().OnPlayerFetched.Subscribe(*this, [this](Player) { RefreshRows(); });
  net->Rooms.UpdateFriends();
}

void PlayersListComponent::RefreshContent(bool showFriendOnly) {
  showFriendOnly_ = showFriendOnly;
  shownSearch_.reset();
  SearchBar->ClearInput();
  ShowRows(/*goesToTop=*/true);
  TitleChanged.Raise(showFriendOnly ? "UI_Menu_SocialMenu_Friends" : "UI_Menu_SocialMenu_Players");
}

void PlayersListComponent::RefreshRows() {
  if (PlayersListView->IsStarted()) ShowRows(/*goesToTop=*/false);
}

void PlayersListComponent::buildCurListData() {
  curListData_ = Profile().People.OrderedPlayerData();
  std::erase_if(curListData_, [this](const Player& player) { return !IsListed(*player); });
}

// Players without a name and the player himself are left out. A finished search overrides the
// friends' filter: with "bob" shown, a stranger named "Bobby" is listed, as is one whose id
// contains it.
bool PlayersListComponent::IsListed(const PublicPlayerData& player) const {
  if (player.Name.empty()) return false;
  if (FindNet() && player.BackendID == Net().Connection.BackendID()) return false;
  if (!shownSearch_) return !showFriendOnly_ || OtherPlayers::IsFriend(player);
  const auto fits = [this](Text text) { return Engine::ToLower(text).find(*shownSearch_) != std::string::npos; };
  return fits(player.Name) || fits(player.BackendID);
}

void PlayersListComponent::ShowRows(bool goesToTop) {
  buildCurListData();
  const bool areFriends = showFriendOnly_ && !shownSearch_;
  EmptyLabel->SetText(LocalizationManager::Localize(areFriends ? "UI_no_friends_yet" : "UI_no_player_recently_met"));
  ShowPart(EmptyContainer, curListData_.empty());
  ShowPart(PlayersListView, !curListData_.empty());

  const auto count = static_cast<int>(curListData_.size());
  // Start runs once, with the callback; from then on the new count is what brings the rebuilt data
  // into the list.
  if (PlayersListView->IsStarted()) return PlayersListView->SetCount(count, goesToTop);
  PlayersListView->Start(count, std::bind_front(&PlayersListComponent::BuildRow, this));
}

Engine::GameObject* PlayersListComponent::BuildRow(int index) {
  if (index < 0 || index >= std::ssize(curListData_)) return nullptr;
  const Player& player = curListData_[static_cast<size_t>(index)];
  auto& row = *PlayersListView->NewRow("FriendsListItem").Get<UI::FriendsListItem>();
  // Rows are reused, and one that has a player is already subscribed; a second subscription would
  // report its clicks twice. The check must therefore come before SetData. The handler asks the
  // row for its player at the time of the click, as reuse changes him.
  if (!row.PlayerInstance()) {
    row.buttonComponent->Clicked.Subscribe(*this, [this, &row] { OnRowClicked(row.PlayerInstance()); });
  }
  row.SetData(player);
  row.SetIsSelected(player->BackendID == selectedId_);
  return &row.Object();
}

void PlayersListComponent::OnRowClicked(Player player) {
  // A click on the row that is already selected ends here, so the details aren't set up again.
  if (std::exchange(selectedId_, player->BackendID) == player->BackendID) return;
  ShowSelection();
  PlayerSelected.Raise(player);
}

// Updates the rows on display; others get their state in BuildRow.
void PlayersListComponent::ShowSelection() const {
  for (const auto& [index, object] : PlayersListView->ShownRows()) {
    auto* row = object ? object->Get<UI::FriendsListItem>() : nullptr;
    if (row) row->SetIsSelected(row->PlayerInstance()->BackendID == selectedId_);
  }
}

void PlayersListComponent::ClearListSelection() {
  selectedId_.clear();
  ShowSelection();
  ListSelectionCleared.Raise();
}

// Needs an up-to-date curListData_, so RefreshRows goes first. If the selected player is no longer
// listed, his id is cleared and none is raised, which also keeps the end iterator from being
// dereferenced.
void PlayersListComponent::ReselectCurrentListItem() {
  const auto selected = std::ranges::find(curListData_, selectedId_, &PublicPlayerData::BackendID);
  if (selected == curListData_.end()) selectedId_.clear();
  PlayerSelected.Raise(selectedId_.empty() ? nullptr : *selected);
}

void PlayersListComponent::Search(std::string text) {
  lastSearch_ = std::move(text);
  searchWait_.Begin(&ShowNetworkError);
  Net().Accounts.GetAccountInfo(lastSearch_, /*searchById=*/false);
}

// An answer counts if a search is waiting and the text is the last one sent. After "ann" and then
// "bob", the answer for "ann" is ignored and the wait goes on.
bool PlayersListComponent::EndSearch(Text text) {
  if (!searchWait_.IsWaiting() || text != lastSearch_) return false;
  searchWait_.End();
  return true;
}

void PlayersListComponent::OnSearchSucceeded(Text text) {
  if (!EndSearch(text)) return;
  // Set before ShowRows, whose filter reads it. The answer brings just the text, so the rows are
  // those of the profile's players who fit it.
  shownSearch_ = text;
  ClearListSelection();
  ShowRows(/*goesToTop=*/true);
  TitleChanged.Raise("UI_Menu_SocialMenu_Found");
  Net().Rooms.UpdateFriends();
}

void PlayersListComponent::OnSearchFailed(Text text) {
  if (!EndSearch(text)) return;
  ClearListSelection();
  RefreshContent(showFriendOnly_);
  Menus().Push(UIManager::GenericPopup,
               GenericPopupData{.title = LocalizationManager::Localize("UI_Title_SearchPlayer_Failed"),
                                .dialogText = LocalizationManager::LocalizeWithVar("UI_SearchPlayer_Failed", text)});
}

}  // namespace Game
