#include "game/network/social/group_requests.h"

#include "game/core/log/slog.h"
#include "game/network/client/net_connection.h"
#include "game/network/social/group_messages.h"

namespace Game {

void CreateAndInviteRequest::ExecuteRequest() {
  if (!GroupID.empty()) return SendInvite();
  const auto onCreated = [this, kept = shared_from_this()](const Backend::Group& group) {
    GroupID = group.Key.Id;
    EntityKey = group.Key;
    SendInvite();
  };
  connection_.Send(Backend::CreateGroup{GroupName}, onCreated, &OnSharedGroupError);
}

void CreateAndInviteRequest::SendInvite() {
  SLog::Log(LogCat::Friends, "Sending group invite to {0}", InvitedPlayerID);
  GroupMessages::SendInvitation(connection_, InvitedPlayerID, GroupID);
  if (OnSuccess) OnSuccess(*this);
}

void DisbandGroupRequest::ExecuteRequest() {
  connection_.Send(
      Backend::DeleteGroup{GroupID}, [this, kept = shared_from_this()](Backend::Done) { NotifyOthers(); },
      &OnSharedGroupError);
}

void DisbandGroupRequest::NotifyOthers() {
  for (const std::string& id : OtherIds) GroupMessages::SendDisbanded(connection_, id);
  if (OnSuccess) OnSuccess(*this);
}

void MemberRemovalRequest::Remove(const std::string& memberId, std::function<void()> onRemoved) {
  connection_.StartCloudFunctionRequest(
      "removeGroupMember", {{"GroupId", GroupID}, {"MemberId", memberId}, {"Type", Backend::playerEntity}},
      [onRemoved, kept = shared_from_this()](const auto&) { onRemoved(); },
      [onRefused = OnRefused](const Backend::Error& error) {
        if (error.Code == Backend::ErrorCode::FunctionRefused && onRefused) onRefused();
      });
}

void LeaveGroupRequest::ExecuteRequest() {
  Remove(PlayerID, [this] {
    for (const std::string& id : OtherIds) GroupMessages::SendLeave(connection_, id);
    if (OnSuccess) OnSuccess(*this);
  });
}

void RemoveAndInformPlayerRequest::ExecuteRequest() {
  Remove(TargetPlayerID, [this] { SendRemove(); });
}

void RemoveAndInformPlayerRequest::SendRemove() {
  SLog::Log(LogCat::Friends, "Sending kick to {0}", TargetPlayerID);
  GroupMessages::SendRemoval(connection_, TargetPlayerID, GroupID);
  if (OnSuccess) OnSuccess(*this);
}

GroupRequest::GroupRequest(NetConnection& connection, Backend::Group group)
    : GroupRequestChain(connection), Group(std::move(group)), PlayerID(connection.BackendID()) {}

void GroupRequest::ExecuteRequest() {
  const auto onListed = [this, kept = shared_from_this()](const std::vector<Backend::GroupRole>& roles) {
    for (const Backend::GroupRole& role : roles) {
      for (const Backend::GroupMember& member : role.Members) Found = Found || member.Key.Id == PlayerID;
    }
    if (Found && OnSuccess) OnSuccess(Group);
  };
  connection_.Send(Backend::ListGroupMembers{Group.Key.Id}, onListed, &OnSharedGroupError);
}

}  // namespace Game
