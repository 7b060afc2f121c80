/*
 * Lists the members of the player's group and shows which of them are in the same room. A fetch
 * leads to OnGroupInfoRetrieved, which stores the ids and gives the list their count; the list
 * then asks for its rows by index, and each row fills itself from its id. Players who enter or
 * leave the room only cause the rows to be drawn again, without a new fetch.
 */
#include "game/hud/team/hud_team.h"

#include <algorithm>

#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/social/net_groups.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/worldmap/players/player_label.h"

namespace Game {

// Without a room network nobody counts as here, so all rows are pale.
static bool IsHere(const std::string& playerId) {
  const RoomNetworkAsync* rooms = FindRoomNetwork();
  return rooms && std::ranges::count(rooms->GetRoomPlayers(), playerId, &Engine::RoomPlayer::UserId) > 0;
}

void HudTeamMemberListItem::SetData(const std::string& playerId) {
  constexpr float paleness = 0.35f;
  // This comes before the early return, because a refresh after someone enters or leaves brings
  // the same id with a new presence.
  portrait->Color.a = IsHere(playerId) ? 1 : paleness;
  // The exchange gives back the former id, so name and portrait are looked up only when the row
  // passes to another member.
  if (std::exchange(backendID_, playerId) == playerId) return;
  playerInstance_ = NetGroups::GetGroupMemberPlayerInstance(playerId);
  nameTxt->SetText(playerInstance_ ? playerInstance_->Name : "");
  ImageUtil::Show(portrait, playerInstance_ ? PlayerLabel::PortraitOf(*playerInstance_) : DefaultPortrait);
}

void HudTeamMemberListItem::OnPointerClick(const Engine::PointerEvent&) {
  const UIManager* hub = FindHub();
  if (!playerInstance_ || !hub || !hub->PlayerContextMenuContainer) return;
  hub->PlayerContextMenuContainer->OpenForTeamMember(playerInstance_, Object());
}

// Subscribes at creation, before OnStarted asks for the group, so that the answer finds its
// listener.
void HudTeamMemberContainer::OnCreated() {
  TeamList->OnItemData.Subscribe(*this, [this](const ListEventData& row) {
    const std::string& member = teamMembersId_.at(static_cast<size_t>(row.ItemIndex));
    row.Cell->Name = member;
    row.Cell->Get<HudTeamMemberListItem>()->SetData(member);
  });
  NetManager* net = FindNet();
  if (!net) return;
  net->Groups.OnGroupMemberRemoved.Subscribe(*this, [](const std::string&) { RefreshContent(); });
  net->Groups.OnGroupInfoRetrieved.Subscribe<&HudTeamMemberContainer::OnGroupInfoRetrieved>(*this);
  const auto showWhoIsHere = [this](const std::string&) { TeamList->RefreshCells(); };
  net->Rooms.PlayerEnteredRoom.Subscribe(*this, showWhoIsHere);
  net->Rooms.PlayerLeftRoom.Subscribe(*this, showWhoIsHere);
}

void HudTeamMemberContainer::RefreshContent() {
  if (NetManager* net = FindNet()) net->Groups.FetchGroup(/*force=*/false);
}

void HudTeamMemberContainer::OnGroupInfoRetrieved(const std::vector<std::string>& members) {
  // The ids must be in place before the count changes, since the row callback looks them up by
  // index and at() throws beyond the end.
  teamMembersId_ = members;
  TeamList->SetTotalCount(static_cast<int>(members.size()));
}

}  // namespace Game
