/*
 * Searches and changes the list of the group's other members, and tells when that list has grown
 * old.
 */
#include "game/network/social/group_info.h"

#include <algorithm>

#include "engine/base/find.h"

namespace Game {

bool GroupInfo::NeedUpdate() const {
  // Listed at 12:00, the members are due again just after 12:30, not at 12:30 itself.
  return Engine::DeviceClock::Local() > LastUpdate + std::chrono::minutes(UpdateInterval);
}

const GroupInfo::Member* GroupInfo::FindMember(const std::string& id) const {
  return Engine::FirstOrNone(Members, id, &Member::Id);
}

std::vector<std::string> GroupInfo::GetIds() const {
  std::vector<std::string> ids;
  for (const Member& member : Members) ids.push_back(member.Id);
  return ids;
}

// The member limit is not checked here; NetGroups::AddGroupMember does so before it asks the
// backend.
bool GroupInfo::AddMembers(const std::string& id, bool isRealPlayer) {
  if (IsMember(id)) return false;
  Members.push_back({id, isRealPlayer});
  return true;
}

bool GroupInfo::RemoveMembers(const std::string& id) {
  return std::erase_if(Members, [&](const Member& member) { return member.Id == id; }) > 0;
}

}  // namespace Game
