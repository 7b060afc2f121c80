#include "game/network/social/group_requests.h"

#include "game/core/log/slog.h"
#include "game/network/client/net_connection.h"
#include "game/network/social/group_messages.h"

namespace Game {

std::function<void(const Backend::Error&)> GroupRequestChain::AskingAgain(std::function<void()> onDone,
                                                                          std::function<void()> onRefused) {
  return [=, this, kept = shared_from_this()](const Backend::Error& error) {
    if (BackendFailure(error).IsLineLost()) {
      wasLineLost_ = true;
      connection_.EnterErrorState();
      return ExecuteRequest();
    }
    if (error.Code == Backend::ErrorCode::InternalError) return;
    if (wasLineLost_) return onDone();
    if (onRefused) onRefused();
  };
}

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
  const auto onDeleted = [this, kept = shared_from_this()] { NotifyOthers(); };
  connection_.Send(Backend::DeleteGroup{GroupID}, [=](Backend::Done) { onDeleted(); }, AskingAgain(onDeleted, {}));
}

void DisbandGroupRequest::NotifyOthers() {
  for (const std::string& id : OtherIds) GroupMessages::SendDisbanded(connection_, id);
  if (OnSuccess) OnSuccess(*this);
}

void MemberRemovalRequest::Remove(const std::string& memberId, std::function<void()> onRemoved) {
  connection_.StartCloudFunctionRequest(
      "removeGroupMember", {{"GroupId", GroupID}, {"MemberId", memberId}, {"Type", Backend::playerEntity}},
      [onRemoved, kept = shared_from_this()](const auto&) { onRemoved(); }, AskingAgain(onRemoved, OnRefused));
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
