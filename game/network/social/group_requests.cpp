/*
 * Carries out single requests about a group on the backend and, where others are concerned, tells
 * them by group messages after the backend has agreed. The caller fills in the fields and
 * callbacks first and then calls ExecuteRequest. Leaving and removing somebody share
 * MemberRemovalRequest::Remove and differ in whose identifier they pass and whom they tell.
 * OnSuccess follows once the messages have been handed over.
 */
#include "game/network/social/group_requests.h"

#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/network/client/net_connection.h"
#include "game/network/social/group_messages.h"

namespace Game {

void CreateAndInviteRequest::ExecuteRequest() {
  // A group that exists already needs no answer from the backend, so OnSuccess may run before this
  // call returns.
  if (!GroupID.empty()) return SendInvite();
  // The captured pointer keeps the request alive until the answer comes, even if the caller has
  // let go of it. Identifier and key are stored first, because SendInvite and the caller's
  // OnSuccess read them.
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
  MoreAsync::FireAndForgetTask(Disband());
}

Engine::Task<> DisbandGroupRequest::Disband() {
  try {
    co_await connection_.UntilAnswered([this] { return connection_.Ask(Backend::DeleteGroup{GroupID}); });
  } catch (const BackendFailure& failure) {
    // The others are not told of a group that the backend has not deleted.
    co_return OnSharedGroupError(failure.Error);
  }
  NotifyOthers();
}

void DisbandGroupRequest::NotifyOthers() {
  for (const std::string& id : OtherIds) GroupMessages::SendDisbanded(connection_, id);
  if (OnSuccess) OnSuccess(*this);
}

// Calls onRemoved after the backend has taken the member out. The identifier is taken by value,
// since a reference could dangle once the coroutine is suspended.
Engine::Task<> MemberRemovalRequest::Remove(std::string memberId, std::function<void()> onRemoved) {
  const Engine::Json arguments = {{"GroupId", GroupID}, {"MemberId", memberId}, {"Type", Backend::playerEntity}};
  try {
    co_await connection_.AskCloudFunctionOnce("removeGroupMember", arguments);
  } catch (const BackendFailure& failure) {
    // Only an explicit refusal reaches OnRefused, which may be left unset.
    if (failure.Error.Code == Backend::ErrorCode::FunctionRefused && OnRefused) OnRefused();
    co_return;
  }
  onRemoved();
}

void LeaveGroupRequest::ExecuteRequest() {
  MoreAsync::FireAndForgetTask(Remove(PlayerID, [this] {
    // The list was filled in before the request, so it does not depend on what the caller's group
    // looks like by now.
    for (const std::string& id : OtherIds) GroupMessages::SendLeave(connection_, id);
    if (OnSuccess) OnSuccess(*this);
  }));
}

void RemoveAndInformPlayerRequest::ExecuteRequest() {
  MoreAsync::FireAndForgetTask(Remove(TargetPlayerID, [this] { SendRemove(); }));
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
    // Without a match nothing is called, so the caller cannot take silence for an answer that is
    // still to come.
    if (Found && OnSuccess) OnSuccess(Group);
  };
  connection_.Send(Backend::ListGroupMembers{Group.Key.Id}, onListed, &OnSharedGroupError);
}

}  // namespace Game
