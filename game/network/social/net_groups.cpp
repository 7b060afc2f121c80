// Who is in the group, and how that is changed.
#include "game/network/social/net_groups.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/json/json_token_extentions.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/group_messages.h"
#include "game/network/social/group_requests.h"

namespace Game {

std::shared_ptr<PublicPlayerData> NetGroups::GetGroupMemberPlayerInstance(const std::string& id) {
  return PlayerDirectory().GetPlayerData(id);
}

// Replaces or drops the group together with all that belonged to the old one. With the waiting
// list emptied, player data that arrives late finds nothing to erase in OnMemberDataArrived, which
// then leaves the group alone.
void NetGroups::SetGroup(std::optional<GroupInfo> group) {
  group_ = std::move(group);
  isLeader_ = false;
  playersToFetch_.clear();
}

void NetGroups::ForgetGroupAndFetch() {
  // Dropping the group first makes FetchGroup ask for the player's memberships instead of listing
  // the members of the old group.
  SetGroup(std::nullopt);
  FetchGroup(/*force=*/true);
}

// The backend still knows the group. Who sets out without it leaves his friends behind.
NetArea::ErrorCallback NetGroups::SharedGroupError() {
  return [this](const Backend::Error& error) {
    Engine::Log::Error("NetManager: A request about the group has failed: {0}", error.Report());
    SetGroup(std::nullopt);
    FetchGroupSoon();
    OnGroupRequestError.Raise(GroupRequestError::UnknownError);
  };
}

// Takes one of three ways: a known group is listed again if that is forced or due, a known and
// recent one is answered at once from memory, and without a group the backend is asked for
// memberships. Each successful way ends in OnGroupInfoRetrieved, with an empty list if there is no
// group.
void NetGroups::FetchGroup(bool force) {
  if (group_ && (force || group_->NeedUpdate())) return ListGroupMembers();
  if (group_) return OnGroupInfoRetrieved.Raise(group_->GetIds());
  const auto onAnswer = [this](const std::vector<Backend::Group>& memberships) {
    if (memberships.empty()) return OnGroupInfoRetrieved.Raise({});
    // A group that was set while the question was on its way is kept. Otherwise the first
    // membership counts, and any further ones are ignored.
    if (!group_) SetGroup(GroupInfo{memberships.front().Key.Id});
    ListGroupMembers();
  };
  connection_.Send(Backend::ListMemberships{}, onAnswer, SharedGroupError());
}

// One fetch does for all who ask for it meanwhile.
void NetGroups::FetchGroupSoon() {
  if (!std::exchange(isFetchDue_, true)) MoreAsync::FireAndForgetTask(DelayedForceFetchGroup());
}

Engine::Task<> NetGroups::DelayedForceFetchGroup() {
  co_await Engine::Seconds{3};
  // Cleared before the fetch, so that an error caused by this very fetch can arrange the next one.
  isFetchDue_ = false;
  FetchGroup(/*force=*/true);
}

// The player may be in another group, or in none, when the answer comes.
void NetGroups::ListGroupMembers() {
  // A copy, to compare with the group that the player is in when the answer comes. Failures are
  // held to the same test, lest an error about an old group drop the new one.
  const std::string id = group_->Id;
  if (id.empty()) return;
  connection_.Send(
      Backend::ListGroupMembers{id},
      [this, id](const std::vector<Backend::GroupRole>& roles) {
        if (IsInGroup(id)) OnGroupMembersListed(roles);
      },
      [this, id](const Backend::Error& error) {
        if (IsInGroup(id)) SharedGroupError()(error);
      });
}

static NetGroups::Ids PlayersInRole(const std::vector<Backend::GroupRole>& roles, std::string_view roleId) {
  NetGroups::Ids ids;
  for (const Backend::GroupRole& role : roles) {
    if (role.RoleId != roleId) continue;
    for (const Backend::GroupMember& member : role.Members) {
      // The lineage leads to the player's master account, whose identifier is the one compared
      // with BackendID. Members without such an account are left out.
      if (const auto* account = member.Lineage.Find(Backend::masterPlayerEntity)) ids.push_back(account->Id);
    }
  }
  return ids;
}

// All are noted before the first is asked for, since the directory may answer at once. Whoever is known as a member
// stays one meanwhile: he is to be called when the player sets out just now.
void NetGroups::OnGroupMembersListed(const std::vector<Backend::GroupRole>& roles) {
  Ids others = PlayersInRole(roles, "admins");
  // Erasing the player from the admins also tells whether he was one. With A as admin and B and C
  // as members, A becomes leader with the others B and C, while B is no leader and has the others
  // A and C.
  isLeader_ = std::erase(others, connection_.BackendID()) > 0;
  for (const std::string& id : PlayersInRole(roles, "members")) {
    if (id != connection_.BackendID()) others.push_back(id);
  }
  // Only those who are gone are removed here; newcomers enter the list in OnMemberDataArrived,
  // once their data has come.
  std::erase_if(group_->Members, [&](const auto& member) { return std::ranges::count(others, member.Id) == 0; });
  group_->LastUpdate = Engine::DeviceClock::Local();
  playersToFetch_ = others;
  if (others.empty()) return OnGroupInfoRetrieved.Raise({});
  // Goes through the local list, since an immediate answer takes entries out of playersToFetch_
  // during the loop.
  for (const std::string& id : others) PlayerDirectory().FetchPublicUserdata(id);
}

// Success and failure lead to the same method, because a player whose data cannot be had must
// leave the waiting list too. Otherwise OnGroupInfoRetrieved would not be raised for the rest.
void NetGroups::ListenToTheDirectory() {
  PlayerManager& directory = PlayerDirectory();
  directory.OnPlayerFetched.Subscribe(*this,
                                      [this](const auto& player) { OnMemberDataArrived(player->BackendID, true); });
  directory.OnPlayerFetchFailed.Subscribe(
      *this, [this](const std::string& id) { OnMemberDataArrived(id, /*isFetched=*/false); });
}

void NetGroups::OnMemberDataArrived(const std::string& id, bool isFetched) {
  // The directory also reports players who were fetched for other reasons; whoever is not waited
  // for is ignored. Past this line there is a group, since SetGroup empties the list.
  if (std::erase(playersToFetch_, id) == 0) return;
  if (isFetched) group_->AddMembers(id, /*isRealPlayer=*/true);
  // One event for the whole listing: with B and C awaited, B's arrival is silent and C's raises
  // it.
  if (playersToFetch_.empty()) OnGroupInfoRetrieved.Raise(group_->GetIds());
}

void NetGroups::AddGroupMember(const std::string& memberId, bool isRealPlayer) {
  if (!group_) return OnGroupRequestError.Raise(GroupRequestError::MemberNotAdded);
  if (group_->ReachedMemberLimit()) return OnGroupRequestError.Raise(GroupRequestError::GroupMemberLimitReached);
  if (!isRealPlayer) {
    // The backend knows nothing of such a member, so he is added at once, without a request or an
    // event.
    group_->AddMembers(memberId, /*isRealPlayer=*/false);
    return;
  }
  MoreAsync::FireAndForgetTask(BringIn(memberId));
}

// He has given up his own group for this one, or has found yet another since: only the backend knows.
Engine::Task<> NetGroups::BringIn(std::string memberId) {
  // Copied before the wait, during which the player may change his group or lose it.
  const std::string groupId = group_->Id;
  const Engine::Json arguments = {{"GroupId", groupId}, {"MemberId", memberId}, {"Type", Backend::playerEntity}};
  Backend::FunctionResult answer;
  try {
    answer = co_await connection_.AskCloudFunctionOnce("addGroupMember", arguments);
  } catch (const BackendFailure& failure) {
    // A refusal concerns just this member and leaves the group as it is. Any other failure puts
    // the group itself in doubt, so it is dropped and fetched anew.
    if (failure.Error.Code != Backend::ErrorCode::FunctionRefused) co_return SharedGroupError()(failure.Error);
    co_return OnGroupRequestError.Raise(GroupRequestError::MemberNotAdded);
  }
  if (!IsInGroup(groupId)) co_return;
  // The function may name the member in its answer; if it does not, the identifier that was asked
  // for is used.
  OnMemberAdded(JsonTokenExtentions::SafeGetString(answer.Result, "MemberId", memberId));
  // Asks the list instead of relying on the call above, so the acceptance is also told when he was
  // in the list already.
  if (IsGroupMember(memberId)) OnGroupInviteAccepted.Raise(memberId);
}

// Needs a group, which BringIn has just checked. An empty identifier or one that is already listed
// counts as not added, and nobody is told to refresh.
void NetGroups::OnMemberAdded(const std::string& id) {
  if (id.empty() || !group_->AddMembers(id, /*isRealPlayer=*/true)) {
    return OnGroupRequestError.Raise(GroupRequestError::MemberNotAdded);
  }
  // He is in the list by now, so the message to refresh is meant for him as well.
  SendRefreshGroup();
  PlayerDirectory().FetchPublicUserdata(id);
  OnGroupMemberAdded.Raise(id);
}

void NetGroups::SendRefreshGroup() const {
  for (const std::string& id : GetGroupMembers()) {
    if (!id.empty()) GroupMessages::SendRefresh(connection_, id);
  }
}

void NetGroups::RemoveGroupMember(const std::string& memberId) {
  const GroupInfo::Member* member = group_ ? group_->FindMember(memberId) : nullptr;
  // Without a group this ends in the error MemberNotRemoved, and a member unknown to the backend
  // is taken out locally. A real player who is not in the list, perhaps because his data has yet
  // to arrive, still goes to the backend.
  if (!group_ || (member && !member->IsRealPlayer)) return OnRemoveGroupMember(memberId);

  const auto request = std::make_shared<RemoveAndInformPlayerRequest>(connection_);
  request->GroupID = group_->Id;
  request->TargetPlayerID = memberId;
  // The local list changes only after the backend has agreed and the player has been told.
  request->OnSuccess = [this, memberId](auto&) { OnRemoveGroupMember(memberId); };
  request->OnRefused = [this] { OnRemovalRefused(); };
  request->ExecuteRequest();
}

// Most likely he is gone already, and his game ended before it could say so.
void NetGroups::OnRemovalRefused() {
  // The member stays listed until this fetch shows who is really in the group.
  FetchGroupSoon();
  OnGroupRequestError.Raise(GroupRequestError::MemberNotRemoved);
}

// The identifier is taken by value, because a reference might belong to the very entry that is
// being erased.
void NetGroups::OnRemoveGroupMember(std::string id) {
  if (!group_ || !group_->RemoveMembers(id)) return OnGroupRequestError.Raise(GroupRequestError::MemberNotRemoved);
  OnGroupMemberRemoved.Raise(id);
}

void NetGroups::RemoveAllGroupMembers() {
  if (!group_) return;
  connection_.StartCloudFunctionRequest(
      "removeAllGroupMembers", {{"GroupId", group_->Id}},
      [this](const auto&) { OnGroupInfoRetrieved.Raise(GetGroupMembers()); }, SharedGroupError());
}

void NetGroups::LeaveGroup() {
  if (group_) Leave([this] { ForgetGroupAndFetch(); });
}

// Needs a group; the caller checks. The callback runs after the backend has let the player go and
// the others have been told, so it may drop the group.
void NetGroups::Leave(std::function<void()> onLeft) {
  const auto request = std::make_shared<LeaveGroupRequest>(connection_);
  request->GroupID = group_->Id;
  request->PlayerID = connection_.BackendID();
  // Collected now, since the group may have changed by the time the others are told.
  request->OtherIds = group_->GetIds();
  request->OnSuccess = [onLeft](auto&) { onLeft(); };
  request->OnRefused = [this] { OnRemovalRefused(); };
  request->ExecuteRequest();
}

void NetGroups::DisbandGroup() {
  // OnGroupMembersListed sets isLeader_ from the admins and SetGroup clears it, so nothing happens
  // between a change of group and its listing.
  if (group_ && isLeader_) Disband([this] { ForgetGroupAndFetch(); });
}

void NetGroups::Disband(std::function<void()> onDisbanded) {
  const auto request = std::make_shared<DisbandGroupRequest>(connection_);
  request->GroupID = group_->Id;
  request->OtherIds = group_->GetIds();
  // Afterwards the group is forgotten and the memberships are asked for, as the player may belong
  // to another one.
  request->OnSuccess = [onDisbanded](auto&) { onDisbanded(); };
  request->ExecuteRequest();
}

void NetGroups::AddFriend(const std::string& id) {
  connection_.Send(Backend::AddFriend{id}, {}, SharedGroupError());
}

void NetGroups::GetFriends() {
  connection_.Send(Backend::GetFriends{}, {}, SharedGroupError());
}

}  // namespace Game
