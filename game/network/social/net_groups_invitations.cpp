// Invitations to a group, and what the other members' games say.
#include "game/core/async/more_async.h"
#include "game/network/client/timestamp_text.h"
#include "game/network/social/group_messages.h"
#include "game/network/social/group_requests.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player_profile_component.h"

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
  Profile().People.NoteInvitation(request.InvitedPlayerID, request.GroupID);
  FetchGroup(/*force=*/true);
}

void NetGroups::SendGroupResponse(const GroupInvitation& invitation, bool accepted) {
  if (!accepted) return GroupMessages::SendAnswer(connection_, invitation.Inviter, accepted, invitation.GroupId);
  connection_.Send(
      Backend::ConsentToGroup{invitation.GroupId},
      [=, this](Backend::Done) { GiveUpGroup([=, this] { EnterGroupOf(invitation); }); },
      [=, this](const Backend::Error& error) {
        if (error.Code == Backend::ErrorCode::ConnectionError) return OnGroupInviteReceived.Raise(invitation);
        const bool isJoiningThePlayer = error.Code == Backend::ErrorCode::NotAllowed;
        if (isJoiningThePlayer || IsGroupMember(invitation.Inviter)) return;
        OnGroupInviteExpired.Raise(invitation.Inviter);
      });
}

void NetGroups::GiveUpGroup(std::function<void()> onGivenUp) {
  if (!group_) return onGivenUp();
  isLeader_ ? Disband(onGivenUp) : Leave(onGivenUp);
}

// It is the inviter who adds the player on the backend. The group is listed when there has been time for that.
void NetGroups::EnterGroupOf(const GroupInvitation& invitation) {
  SetGroup(GroupInfo{invitation.GroupId});
  MoreAsync::FireAndForgetTask(DelayedForceFetchGroup());
  GroupMessages::SendAnswer(connection_, invitation.Inviter, /*accepted=*/true, invitation.GroupId);
}

// What the player sends comes back to him. He has done what follows from it already, and may be in the next group.
// Anybody can say all of it, as often as he likes. A member is believed at once, but for everybody the backend is asked
// only now and then: a game that asks and tells at each message loses its own line.
void NetGroups::HandleGroupMessage(const std::string& sender, const GroupMessages::Message& message) {
  using enum GroupMessages::Message::Kind;
  if (sender == connection_.BackendID() && message.Is != Refresh) return;
  switch (message.Is) {
    case Invitation:
      return OnGroupInviteReceived.Raise({sender, message.GroupId});
    case Answer:
      return HandleGroupResponse(sender, message.GroupId, message.IsAccepted);
    case Removal:
      return HandleGroupRemove(sender, message.GroupId);
    case Leave:
      return HandleGroupLeave(sender);
    case Disbanded:
      return HandleGroupDisband(sender);
    case Refresh:
      return FetchGroupSoon();
  }
}

// Nobody joins uninvited. An answer may have waited for the inviter, and reach his game before it knows its group.
void NetGroups::HandleGroupResponse(const std::string& sender, const std::string& groupId, bool accepted) {
  if (group_ && !IsInGroup(groupId)) return;
  if (!Profile().People.TakeInvitation(sender, groupId)) return;
  if (!group_) SetGroup(GroupInfo{groupId});
  if (!accepted) return OnGroupInviteDeclined.Raise(sender);
  AddGroupMember(sender, /*isRealPlayer=*/true);
}

void NetGroups::HandleGroupRemove(const std::string& sender, const std::string& groupId) {
  if (!IsInGroup(groupId)) return;
  if (!IsGroupMember(sender)) return FetchGroupSoon();
  OnRemovedFromTeam.Raise(sender);
  LoseGroup();
}

void NetGroups::HandleGroupLeave(const std::string& sender) {
  if (!IsGroupMember(sender)) return FetchGroupSoon();
  SendRefreshGroup();
  group_->RemoveMembers(sender);
  OnGroupInfoRetrieved.Raise(group_->GetIds());
  FetchGroupSoon();
}

void NetGroups::HandleGroupDisband(const std::string& sender) {
  IsGroupMember(sender) ? LoseGroup() : FetchGroupSoon();
}

void NetGroups::LoseGroup() {
  SetGroup(std::nullopt);
  OnGroupInfoRetrieved.Raise({});
  FetchGroupSoon();
}

}  // namespace Game
