#pragma once

#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/online/backend/records.h"

namespace Game {

// The group that the player is in, which the screens call a team.
struct GroupInfo {
  static constexpr int UpdateInterval = 30;  // minutes after which the members are listed again
  static constexpr int MaxMembers = 4;       // besides the player

  struct Member {
    std::string Id;
    bool IsRealPlayer = true;  // else the backend knows nothing of him
  };

  std::string Id;
  Engine::DateTime LastUpdate{};           // by the device's local clock
  std::vector<Member> Members{};           // the others
  Engine::Backend::EntityKey EntityKey{};  // known to the player who made the group

  bool NeedUpdate() const;
  bool ReachedMemberLimit() const { return Members.size() >= MaxMembers; }
  const Member* FindMember(const std::string& id) const;
  bool IsMember(const std::string& id) const { return FindMember(id) != nullptr; }
  std::vector<std::string> GetIds() const;
  // Both answer whether they have changed anything.
  bool AddMembers(const std::string& id, bool isRealPlayer);
  bool RemoveMembers(const std::string& id);
};

struct GroupInvitation {
  std::string Inviter;
  std::string GroupId;
};

}  // namespace Game
