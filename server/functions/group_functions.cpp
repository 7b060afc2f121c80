/*
 * Hands the game's requests to add or remove members on to the server's group operations. Ids are
 * read before an operation is called, so an argument that doesn't fit ends the call before the
 * group is touched.
 */
#include "server/backend/groups.h"
#include "server/functions/cloud_function.h"

namespace Server {

using Engine::Json;

static Json AddGroupMember(Call& call, const CheckedJson& arguments) {
  return {{"MemberId", AddToGroup(call, arguments["GroupId"].Name(), arguments["MemberId"].Name())}};
}
static const CloudFunction addGroupMemberFunction("addGroupMember", &AddGroupMember);

static Json RemoveGroupMember(Call& call, const CheckedJson& arguments) {
  RemoveFromGroup(call, arguments["GroupId"].Name(), arguments["MemberId"].Name());
  return {{"MemberId", arguments["MemberId"].Name()}};
}
static const CloudFunction removeGroupMemberFunction("removeGroupMember", &RemoveGroupMember);

static Json RemoveAllGroupMembers(Call& call, const CheckedJson& arguments) {
  RemoveAllButLeader(call, arguments["GroupId"].Name());
  // A default Json would be null and not an empty object.
  return Json::object();
}
static const CloudFunction removeAllGroupMembersFunction("removeAllGroupMembers", &RemoveAllGroupMembers);

}  // namespace Server
