/*
 * Keeps groups, their members and the consents that players give before they are added. A player
 * consents to a group, then one of its members calls AddToGroup, which uses the consent up.
 * Whoever changes an existing group's members first passes EnterGroupAs, which locks the group and
 * checks his right. Each new member gets a higher place than all before him, and the lowest place
 * in a group marks its leader. A group ends with its last member.
 */
#include "server/backend/groups.h"

#include "engine/base/text.h"
#include "server/backend/accounts.h"
#include "server/backend/operation.h"

namespace Server {

static constexpr int mostGroupMembers = 5;  // with the leader
static constexpr int mostGroupsOfPlayer = 16;

enum class GroupRight { Member, Leader };

// Holds the group still for the rest of the call.
static void EnterGroupAs(Call& call, const std::string& groupId, GroupRight right) {
  // Locked before the membership is read, so neither the right found here nor the number of
  // members changes before the call ends.
  call.Database.Lock("group " + groupId);
  const auto member = call.Database.Find("SELECT is_admin FROM group_members WHERE group_id = $1 AND player = $2",
                                         groupId, call.Player);
  if (!member) throw Refusal(ErrorCode::NotAllowed, "The player is in no such group.");
  if (right == GroupRight::Leader && member->Number(0) == 0) {
    throw Refusal(ErrorCode::NotAllowed, "Only the leader of the group may do this.");
  }
}

static void InsertMember(Call& call, const std::string& groupId, const std::string& player, GroupRight right) {
  // The lock is on the player, as the caller's lock holds only one group. Two groups that add him
  // at the same time could otherwise both count 15 and bring him to 17.
  call.Database.Lock("groups of " + player);
  // Counted before the insert, hence "at least": with 15 groups he may enter a 16th, with 16 he is
  // refused.
  if (call.Database.Number("SELECT COUNT(*) FROM group_members WHERE player = $1", player) >= mostGroupsOfPlayer) {
    throw Refusal(ErrorCode::LimitExceeded, "The player is in too many groups.");
  }
  // The place is one above the highest in the whole table, not just in this group. So the same
  // column orders the members of a group and also the groups of a player by when he joined.
  const auto added = call.Database.Find(R"(INSERT INTO group_members
                                           VALUES ($1, $2, $3, (SELECT COALESCE(MAX(place), 0) + 1 FROM group_members))
                                           ON CONFLICT DO NOTHING RETURNING player)",
                                        groupId, player, right == GroupRight::Leader);
  if (!added) throw Refusal(ErrorCode::InvalidRequest, "The player is in the group already.");
}

// Checks no right, so the caller must have done it.
static void EndGroup(Call& call, const std::string& groupId) {
  call.Database.Run("DELETE FROM group_members WHERE group_id = $1", groupId);
  call.Database.Run("DELETE FROM player_groups WHERE id = $1", groupId);
}

// Asks whether one more fits, besides those who are expected. With 3 members and 1 expected, 4 is
// below 5 and passes; with 2 expected it is refused. No members means no group, since an empty one
// is ended.
static void CheckPlaceInGroup(Call& call, const std::string& groupId, int64_t expected = 0) {
  const int64_t members = call.Database.Number("SELECT COUNT(*) FROM group_members WHERE group_id = $1", groupId);
  if (members == 0) throw Refusal(ErrorCode::NotFound, "There is no such group.");
  if (members + expected >= mostGroupMembers) throw Refusal(ErrorCode::LimitExceeded, "The group is full.");
}

// Testers put their groups together by hand.
static void TakeConsent(Call& call, const std::string& groupId, const std::string& player) {
  // Found and deleted in one statement, so a consent serves for one joining. Where cheats are
  // allowed, a missing one is no hindrance.
  const auto consent = call.Database.Find(
      "DELETE FROM group_consents WHERE player = $1 AND group_id = $2 RETURNING player", player, groupId);
  if (!consent && !call.Documents.AllowsCheats) throw Refusal(ErrorCode::NotAllowed, "The player hasn't consented.");
}

std::string AddToGroup(Call& call, const std::string& groupId, const std::string& playerId) {
  // The group's lock comes before the count, or two members could each fill the last place. If a
  // later step refuses, the consent that was taken is back, as the whole transaction is undone.
  EnterGroupAs(call, groupId, GroupRight::Member);
  CheckPlaceInGroup(call, groupId);
  std::string player = AccountOf(call, playerId).PlayerId;
  TakeConsent(call, groupId, player);
  InsertMember(call, groupId, player, GroupRight::Member);
  return player;
}

// Whoever has been in it longest leads it: its founder, until he leaves.
void RemoveFromGroup(Call& call, const std::string& groupId, const std::string& playerId) {
  // Raised to the stored form first. A player who gives his own id in lower case would otherwise
  // count as somebody else, and need to be the leader to leave.
  const std::string player = Engine::ToUpper(playerId);
  EnterGroupAs(call, groupId, player == call.Player ? GroupRight::Member : GroupRight::Leader);
  if (!call.Database.Find("DELETE FROM group_members WHERE group_id = $1 AND player = $2 RETURNING player", groupId,
                          player)) {
    throw Refusal(ErrorCode::NotFound, "The player isn't in the group.");
  }
  // Runs after each removal. Of the places 3, 5 and 9, when 3 leaves, 5 becomes leader; when 9
  // leaves, 3 is only marked again. With nobody left no row is changed, and the group ends.
  const auto leader = call.Database.Find(R"(UPDATE group_members SET is_admin = 1 WHERE group_id = $1
                                            AND place = (SELECT MIN(place) FROM group_members WHERE group_id = $1)
                                            RETURNING player)",
                                         groupId);
  if (!leader) EndGroup(call, groupId);
}

void RemoveAllButLeader(Call& call, const std::string& groupId) {
  EnterGroupAs(call, groupId, GroupRight::Leader);
  call.Database.Run("DELETE FROM group_members WHERE group_id = $1 AND is_admin = 0", groupId);
}

// Whoever leads the group to which he has said yes may be away, and would still add him after days.
static Backend::Group CreateGroup(Call& call, const Backend::CreateGroup& request) {
  CheckName(request.GroupName, "The group's name");
  const std::string id = call.NewId();
  call.Database.Run("DELETE FROM group_consents WHERE player = $1", call.Player);
  call.Database.Run("INSERT INTO player_groups VALUES ($1, $2)", id, request.GroupName);
  // Needs no lock on the group, whose id is new. If the player is in too many groups already, the
  // refusal also undoes the group's row and brings his consent back.
  InsertMember(call, id, call.Player, GroupRight::Leader);
  return {{id, Backend::groupEntity}, request.GroupName};
}
static const Operation createGroupOperation(&CreateGroup);

// Who has the yes gives up the group that he is in, so he must not get it for one that can't take him: because others
// have just had theirs for its last places, or because one of its members is giving it up for the player's own. Who is
// in none loses nothing: he isn't kept out by somebody who says yes again and again, and never comes.
static Backend::Done ConsentToGroup(Call& call, const Backend::ConsentToGroup& request) {
  constexpr std::chrono::milliseconds timeToJoin = std::chrono::seconds(30);
  // A consent given at 100000 ms holds its place while now is below 130000. After that it only
  // stops counting here: AddToGroup accepts it still.
  const int64_t now = call.Milliseconds(), isJoiningSince = now - timeToJoin.count();
  // One lock for the consents of all groups, because the checks below look at two groups at once.
  // Without it, two players could both see the last place free, or each consent to the other's
  // group.
  call.Database.Lock("consents");
  // Counts the fresh consents of others who are in some group now. With 3 members and 2 of these,
  // 3 + 2 reaches 5 and the player is refused. His own is left out, so asking again doesn't count
  // against him.
  CheckPlaceInGroup(call, request.GroupId,
                    call.Database.Number(R"(SELECT COUNT(*) FROM group_consents
                                            WHERE group_id = $1 AND player <> $2 AND given_at > $3
                                            AND EXISTS (SELECT * FROM group_members WHERE player = $2))",
                                         request.GroupId, call.Player, isJoiningSince));
  // Here "own" is a group of the player and "other" a membership in the group he asks for. If he
  // is in G1 and someone of G2 consented to G1 ten seconds ago, his consent to G2 is refused.
  if (call.Database.Find(R"(SELECT consent.player FROM group_consents AS consent
                            JOIN group_members AS own ON own.group_id = consent.group_id AND own.player = $1
                            JOIN group_members AS other ON other.player = consent.player AND other.group_id = $2
                            WHERE consent.given_at > $3)",
                         call.Player, request.GroupId, isJoiningSince)) {
    throw Refusal(ErrorCode::NotAllowed, "One of that group is joining the player's own.");
  }
  // A player has one consent at most: a new one replaces the group and starts the time again.
  call.Database.Run(R"(INSERT INTO group_consents VALUES ($1, $2, $3)
                       ON CONFLICT (player) DO UPDATE SET group_id = $2, given_at = $3)",
                    call.Player, request.GroupId, now);
  return {};
}
static const Operation consentToGroupOperation(&ConsentToGroup);

// Who asks again, as his line broke, has his answer too.
static Backend::Done DeleteGroup(Call& call, const Backend::DeleteGroup& request) {
  // Must come before EnterGroupAs, which would refuse a group that is gone because it has no
  // members.
  if (!call.Database.Find("SELECT id FROM player_groups WHERE id = $1", request.GroupId)) return {};
  EnterGroupAs(call, request.GroupId, GroupRight::Leader);
  EndGroup(call, request.GroupId);
  return {};
}
static const Operation deleteGroupOperation(&DeleteGroup);

// The oldest first, which is the one that the game takes.
static std::vector<Backend::Group> ListMemberships(Call& call, const Backend::ListMemberships&) {
  std::vector<Backend::Group> groups;
  for (const Row& row : call.Database.Run(
           "SELECT id, name FROM player_groups JOIN group_members ON id = group_id WHERE player = $1 ORDER BY place",
           call.Player)) {
    groups.push_back({{row.Text(0), Backend::groupEntity}, row.Text(1)});
  }
  return groups;
}
static const Operation listMembershipsOperation(&ListMemberships);

static std::vector<Backend::GroupRole> ListGroupMembers(Call& call, const Backend::ListGroupMembers& request) {
  EnterGroupAs(call, request.GroupId, GroupRight::Member);
  // The order matters: the loop below puts leaders at index 0 and the others at 1.
  std::vector<Backend::GroupRole> roles{{.RoleId = "admins"}, {.RoleId = "members"}};
  for (const Row& row : call.Database.Run(
           "SELECT player, is_admin FROM group_members WHERE group_id = $1 ORDER BY place", request.GroupId)) {
    Backend::GroupMember& member = roles[row.Number(1) != 0 ? 0 : 1].Members.emplace_back();
    member.Key = {row.Text(0), Backend::playerEntity};
    member.Lineage[Backend::masterPlayerEntity] = {row.Text(0), Backend::masterPlayerEntity};
  }
  // Only after the loop, as erasing a role sooner would shift those indices. A leader who is alone
  // gives just "admins".
  std::erase_if(roles, [](const Backend::GroupRole& role) { return role.Members.empty(); });
  return roles;
}
static const Operation listGroupMembersOperation(&ListGroupMembers);

}  // namespace Server
