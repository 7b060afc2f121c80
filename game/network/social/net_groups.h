#pragma once

#include "game/network/client/net_area.h"
#include "game/network/social/group_info.h"

namespace Game {

struct CreateAndInviteRequest;
struct PublicPlayerData;
namespace GroupMessages {
struct Message;
}

GAME_ENUM(GroupRequestError, GroupMemberLimitReached, MemberNotAdded, MemberNotRemoved, UnknownError)

// The player's group, and his friends on the backend. Every operation answers by the events.
class NetGroups : public NetArea {
 public:
  explicit NetGroups(NetConnection& connection) : NetArea(connection) {}

  using Ids = std::vector<std::string>;
  static constexpr int MaxGroupMembers = GroupInfo::MaxMembers;

  const std::optional<GroupInfo>& Group() const { return group_; }
  bool IsLeader() const { return isLeader_; }
  std::string GroupName() const { return "Group_" + connection_.BackendID(); }
  Ids GetGroupMembers() const { return group_ ? group_->GetIds() : Ids(); }
  bool IsGroupMember(const std::string& id) const { return group_ && group_->IsMember(id); }
  bool IsGroupMemberLimitReached() const { return group_ && group_->ReachedMemberLimit(); }
  static std::shared_ptr<PublicPlayerData> GetGroupMemberPlayerInstance(const std::string& id);

  Engine::Event<GroupRequestError> OnGroupRequestError;
  Engine::Event<const Ids&> OnGroupInfoRetrieved;  // the others, whose records are in the directory by then
  void FetchGroup(bool force);                     // unless forced, a list that is fresh will do

  // Each of the events below comes with the other player.
  Engine::Event<const std::string&> OnGroupInviteAccepted;  // and he is in the group
  Engine::Event<const std::string&> OnGroupInviteDeclined;
  void InviteMember(const std::string& memberId);  // makes a group if there is none

  Engine::Event<const GroupInvitation&> OnGroupInviteReceived;
  Engine::Event<const std::string&> OnGroupInviteExpired;  // the player has accepted, but there is no place for him
  // Accepting gives up the present group, once the backend has agreed that the other can take him.
  void SendGroupResponse(const GroupInvitation& invitation, bool accepted);

  Engine::Event<const std::string&> OnGroupMemberAdded;
  Engine::Event<const std::string&> OnGroupMemberRemoved;
  Engine::Event<const std::string&> OnRemovedFromTeam;
  void AddGroupMember(const std::string& memberId, bool isRealPlayer);
  void RemoveGroupMember(const std::string& memberId);
  void RemoveAllGroupMembers();  // on the backend alone
  void LeaveGroup();
  void DisbandGroup();  // for the leader
  void SendRefreshGroup() const;

  void AddFriend(const std::string& id);
  void GetFriends();

  void ListenToTheDirectory();
  void HandleGroupMessage(const std::string& sender, const GroupMessages::Message& message);

 private:
  void ListGroupMembers();
  void OnGroupMembersListed(const std::vector<Backend::GroupRole>& roles);
  void OnMemberDataArrived(const std::string& id, bool isFetched);
  void FetchGroupSoon();
  Engine::Task<> DelayedForceFetchGroup();
  void SetGroup(std::optional<GroupInfo> group);
  void ForgetGroupAndFetch();
  ErrorCallback SharedGroupError();

  Engine::Task<> BringIn(std::string memberId);
  void OnMemberAdded(const std::string& id);
  void OnRemovalRefused();
  void OnRemoveGroupMember(std::string id);
  void Leave(std::function<void()> onLeft);
  void Disband(std::function<void()> onDisbanded);
  void OnInviteSuccess(const CreateAndInviteRequest& request);
  void GiveUpGroup(std::function<void()> onGivenUp);
  void EnterGroupOf(const GroupInvitation& invitation);

  void HandleGroupResponse(const std::string& sender, const std::string& groupId, bool accepted);
  void HandleGroupRemove(const std::string& sender, const std::string& groupId);
  void HandleGroupLeave(const std::string& sender);
  void HandleGroupDisband(const std::string& sender);
  void LoseGroup();
  bool IsInGroup(const std::string& groupId) const { return group_ && group_->Id == groupId; }

  std::optional<GroupInfo> group_;
  bool isLeader_ = false;
  bool isFetchDue_ = false;
  Ids playersToFetch_;
};

}  // namespace Game
