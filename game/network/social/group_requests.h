#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/online/backend/records.h"
#include "game/network/client/request_chain.h"

// What is done to a group on the backend, and then told to the players whom it concerns.
namespace Game {

class NetConnection;

// Whatever asks the backend about a group.
struct GroupRequestChain : RequestChain {
  explicit GroupRequestChain(NetConnection& connection) : connection_(connection) {}

 protected:
  NetConnection& connection_;
};

// Makes the group first, if there is none.
struct CreateAndInviteRequest : GroupRequestChain {
  using GroupRequestChain::GroupRequestChain;

  std::string GroupName;
  std::string InvitedPlayerID;
  std::string GroupID;
  Engine::Backend::EntityKey EntityKey;
  std::function<void(CreateAndInviteRequest&)> OnSuccess;

  void ExecuteRequest() override;

 private:
  void SendInvite();
};

struct DisbandGroupRequest : GroupRequestChain {
  using GroupRequestChain::GroupRequestChain;

  std::string GroupID;
  std::vector<std::string> OtherIds;
  std::function<void(DisbandGroupRequest&)> OnSuccess;

  void ExecuteRequest() override;

 private:
  Engine::Task<> Disband();
  void NotifyOthers();
};

// Takes one player out of a group.
struct MemberRemovalRequest : GroupRequestChain {
  using GroupRequestChain::GroupRequestChain;

  std::string GroupID;
  std::function<void()> OnRefused;  // the backend has said no

 protected:
  Engine::Task<> Remove(std::string memberId, std::function<void()> onRemoved);
};

struct LeaveGroupRequest : MemberRemovalRequest {
  using MemberRemovalRequest::MemberRemovalRequest;

  std::string PlayerID;
  std::vector<std::string> OtherIds;
  std::function<void(LeaveGroupRequest&)> OnSuccess;

  void ExecuteRequest() override;
};

struct RemoveAndInformPlayerRequest : MemberRemovalRequest {
  using MemberRemovalRequest::MemberRemovalRequest;

  std::string TargetPlayerID;
  std::function<void(RemoveAndInformPlayerRequest&)> OnSuccess;

  void ExecuteRequest() override;

 private:
  void SendRemove();
};

// Succeeds when the player is in that group.
struct GroupRequest : GroupRequestChain {
  GroupRequest(NetConnection& connection, Engine::Backend::Group group);

  Engine::Backend::Group Group;
  std::string PlayerID;
  bool Found = false;
  std::function<void(const Engine::Backend::Group&)> OnSuccess;

  void ExecuteRequest() override;
};

}  // namespace Game
