// Invitations to a group, and what the other members' games say.
#include "game/core/async/more_async.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/social/group_messages.h"
#include "game/network/social/group_requests.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

void NetGroups::InviteMember(const std::string& memberId) {
  const auto request = std::make_shared<CreateAndInviteRequest>(connection_);
  request->GroupName = GroupName() + "_" + TimestampText(ServerClock::GetServerTimestamp());
  request->InvitedPlayerID = memberId;
  request->GroupID = group_ ? group_->Id : "";
  request->OnSuccess = std::bind_front(&NetGroups::OnInviteSuccess, this);
  request->ExecuteRequest();
}

void NetGroups::OnInviteSuccess(const CreateAndInviteRequest& request) {
  if (!IsInGroup(request.GroupID)) SetGroup(GroupInfo{.Id = request.GroupID, .EntityKey = request.EntityKey});
  invitedPlayers_[request.InvitedPlayerID] = request.GroupID;
  FetchGroup(/*force=*/true);
}

void NetGroups::SendGroupResponse(bool accepted) {
  if (invitedGroup_.empty()) return;
  if (!accepted || !group_) return CompleteGroupResponse(accepted);
  const auto onGivenUp = [this] {
    SetGroup(std::nullopt);
    if (!invitedGroup_.empty()) CompleteGroupResponse(/*accepted=*/true);
  };
  isLeader_ ? Disband(onGivenUp) : Leave(onGivenUp);
}

// It is the inviter who adds the player on the backend, which must have his consent by then. The group is listed when
// there has been time for that.
void NetGroups::CompleteGroupResponse(bool accepted) {
  const std::string inviter = std::exchange(invitedGroup_, ""), groupId = std::exchange(invitedGroupID_, "");
  if (!accepted) return GroupMessages::SendAnswer(connection_, inviter, /*accepted=*/false, groupId);
  SetGroup(GroupInfo{groupId});
  const auto onConsented = [=, this](Backend::Done) {
    MoreAsync::FireAndForgetTask(DelayedForceFetchGroup());
    GroupMessages::SendAnswer(connection_, inviter, /*accepted=*/true, groupId);
  };
  connection_.Send(Backend::ConsentToGroup{groupId}, onConsented, SharedGroupError());
}

// What the player sends comes back to him. He has done what follows from it already, and may be in the next group.
void NetGroups::HandleGroupMessage(const std::string& sender, const GroupMessages::Message& message) {
  using enum GroupMessages::Message::Kind;
  if (sender == connection_.BackendID() && message.Is != Refresh) return;
  switch (message.Is) {
    case Invitation:
      return HandleGroupInvite(sender, message.GroupId);
    case Answer:
      return HandleGroupResponse(sender, message.GroupId, message.IsAccepted);
    case Removal:
      return HandleGroupRemove(sender, message.GroupId);
    case Leave:
      return HandleGroupLeave(sender);
    case Disbanded:
      return HandleGroupDisband();
    case Refresh:
      return MoreAsync::FireAndForgetTask(DelayedForceFetchGroup());
  }
}

void NetGroups::HandleGroupInvite(const std::string& sender, const std::string& groupId) {
  invitedGroup_ = sender;
  invitedGroupID_ = groupId;
  OnGroupInviteReceived.Raise(sender);
}

void NetGroups::HandleGroupResponse(const std::string& sender, const std::string& groupId, bool accepted) {
  if (!IsInGroup(groupId) || invitedPlayers_.ValueOr(sender, "") != groupId) return;
  invitedPlayers_.Remove(sender);
  if (!accepted) return OnGroupInviteDeclined.Raise(sender);
  AddGroupMember(sender, /*isRealPlayer=*/true);
  OnGroupInviteAccepted.Raise(sender);
}

void NetGroups::HandleGroupRemove(const std::string& sender, const std::string& groupId) {
  if (!IsInGroup(groupId)) return;
  OnRemovedFromTeam.Raise(sender);
  ForgetGroupAndFetch();
}

// A stranger who made this game write to the whole group again and again would cost it its line to the chat.
void NetGroups::HandleGroupLeave(const std::string& sender) {
  if (IsGroupMember(sender)) SendRefreshGroup();
  FetchGroup(/*force=*/true);
}

}  // namespace Game
