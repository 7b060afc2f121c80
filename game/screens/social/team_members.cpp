/*
 * Shows the places of the team and reports which member was tapped. The container keeps the ids of
 * the last group answer, and the list calls FillSlot for its cells, which turns an id into a
 * player or clears the place. Joins and departures don't edit the ids but cause a new request,
 * whose answer replaces them.
 */
#include "game/screens/social/team_members.h"

#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/net_groups.h"
#include "game/screens/social/player_context_menu.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/worldmap/players/player_label.h"

namespace Game {

void TeamMemberListItem::SetData(const std::string& playerId) {
  // The lookup may find none for an id of the team; the place then looks untaken until a fetched
  // player brings RefreshCells.
  Show(NetGroups::GetGroupMemberPlayerInstance(playerId));
}

void TeamMemberListItem::Show(std::shared_ptr<PublicPlayerData> player) {
  playerInstance_ = std::move(player);
  if (playerInstance_) ImageUtil::Show(portrait, PlayerLabel::PortraitOf(*playerInstance_));
  ShowPart(taken, playerInstance_ != nullptr);
  buttonBehavior->SetIsEnable(playerInstance_ != nullptr);
}

void TeamMemberListItem::OnPointerClick(const Engine::PointerEvent&) {
  auto* contextMenu = FindPlayerContextMenu();
  if (playerInstance_ && contextMenu) contextMenu->OpenInSocialMenu(playerInstance_, Object());
}

void TeamMemberContainer::OnCreated() {
  TeamList->OnItemData.Subscribe<&TeamMemberContainer::FillSlot>(*this);
  TeamList->OnItemTap.Subscribe(*this, [this](const ListEventData& slot) {
    if (const auto member = slot.Cell->Get<TeamMemberListItem>()->PlayerInstance()) MemberSelected.Raise(member);
  });
  NetManager* net = FindNet();
  if (!net) return;
  net->Groups.OnGroupInfoRetrieved.Subscribe<&TeamMemberContainer::OnGroupInfoRetrieved>(*this);
  PlayerDirectory().OnPlayerFetched.Subscribe(*this, [this](const auto&) { TeamList->RefreshCells(); });
  net->Groups.OnGroupMemberAdded.Subscribe(*this, [](const std::string&) { RefreshContent(); });
  net->Groups.OnGroupMemberRemoved.Subscribe(*this, [](const std::string&) { RefreshContent(); });
}

// The places show even if the backend never answers.
void TeamMemberContainer::Setup() {
  TeamList->SetTotalCount(NetGroups::MaxGroupMembers);
  RefreshContent();
}

void TeamMemberContainer::RefreshContent() {
  if (NetManager* net = FindNet()) net->Groups.FetchGroup(/*force=*/false);
}

void TeamMemberContainer::OnGroupInfoRetrieved(const std::vector<std::string>& ids) {
  teamMembersId_ = ids;
  // The count is the same as before; it is set again so that the cells are filled from the new
  // ids, which must be stored first.
  TeamList->SetTotalCount(NetGroups::MaxGroupMembers);
}

void TeamMemberContainer::FillSlot(const ListEventData& slot) const {
  auto& item = *slot.Cell->Get<TeamMemberListItem>();
  const auto place = static_cast<size_t>(slot.ItemIndex);
  // With two ids, places 0 and 1 are filled and those from 2 on are emptied, as a reused cell may
  // still hold a former member.
  if (place >= teamMembersId_.size()) return item.SetEmpty();
  slot.Cell->Name = teamMembersId_[place];
  item.SetData(teamMembersId_[place]);
}

}  // namespace Game
