/*
 * Puts the player's group through invitations, answers, removals and broken lines, with other
 * players whose games are acted out by hand. A group lives in two places: the backend keeps
 * consents and memberships, while messages such as GroupJoin_ and GroupRemove_ tell the other
 * games of a change. The tests steer both, and often let one fail or lag behind the other. What
 * Net().Groups announces is gathered in Heard objects, and Pass lets the game run on before the
 * outcome is checked.
 */
#include "game/network/client/net_connection.h"
#include "game/network/players/player_manager.h"
#include "game/network/social/group_requests.h"
#include "game/network/social/net_groups.h"
#include "social_fixture.h"

namespace Game {

class Teams : public SocialFixture {
 protected:
  using Ids = std::vector<std::string>;

  void Answer(Other& other, const char* answer, const std::string& groupId) {
    other.Tell(Engine::Format("GroupJoin_{0};{1};{2};1", other.Id(), answer, groupId));
    Pass();
  }
  Other& Recruit(const std::string& name) {
    Other& other = Meet(name);
    TeamUpWith(other);
    return other;
  }
  // The other does what his game would.
  std::string JoinGroupOf(Other& leader) {
    const std::string id = leader.Ask(Backend::CreateGroup{"Theirs"}).Key.Id;
    leader.Tell(Engine::Format("Group_{0};{1};1", leader.Id(), id));
    Pass();
    // Takes the newest invitation, so a test can call this for one leader after another.
    Net().Groups.SendGroupResponse(std::get<0>(invitations_.back()), /*accepted=*/true);
    Pass();
    EXPECT_TRUE(leader.WasTold(Engine::Format("GroupJoin_{0};True;{1};", Me().Id(), id)));
    // The player only announces his yes. It is the leader's game that adds him on the backend, so
    // without this call he would stay outside the group.
    leader.Call("addGroupMember", {{"GroupId", id}, {"MemberId", Me().Id()}});
    Pass(3);
    return id;
  }

  Heard<const GroupInvitation&> invitations_{Net().Groups.OnGroupInviteReceived};
  Heard<GroupRequestError> errors_{Net().Groups.OnGroupRequestError};
  Heard<const Ids&> lists_{Net().Groups.OnGroupInfoRetrieved};
};

TEST_F(Teams, ThoseWhoAreInvitedAndAcceptAreAddedAndListedTogether) {
  Heard added(Net().Groups.OnGroupMemberAdded);
  Other &ada = Recruit("Ada"), &ben = Recruit("Ben");
  EXPECT_TRUE(ada.WasTold(Engine::Format("Group_{0};{1};", Me().Id(), Net().Groups.Group()->Id)));
  EXPECT_TRUE(ada.WasTold("GroupRefresh_" + Me().Id() + ";"));
  EXPECT_EQ(added.Firsts(), Ids({ada.Id(), ben.Id()}));
  EXPECT_TRUE(Net().Groups.IsLeader());

  Pass(4);
  lists_.clear();
  // Recruiting has already caused lists and requests. They are dropped so that the numbers below
  // belong to the two fetches alone: two lists announced, but only one request sent.
  server_.ForgetRequests();
  Net().Groups.FetchGroup(false);
  Net().Groups.FetchGroup(true);  // the directory has both, and answers at once
  Pass();
  EXPECT_EQ(lists_.Firsts(), std::vector(2, Ids({ada.Id(), ben.Id()})));
  EXPECT_EQ(server_.Count("ListGroupMembers"), 1);
  EXPECT_TRUE(errors_.empty());
}

TEST_F(Teams, AreWholeAgainSoonAfterARequestHasFailedAndWhileTheyAreListed) {
  const Ids team{Recruit("Ada").Id()};
  Pass(4);
  server_.Fail("ListGroupMembers");
  Net().Groups.FetchGroup(true);
  Pass(5);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), team);

  // With no delay, what is known of Ada is out of date at once, and her data is then held back.
  // The listing can't be finished, and until it is, the old members have to stay in place.
  PlayerDirectory().PlayerRefreshDelay = 0;
  server_.Hold("GetUserData");
  Net().Groups.FetchGroup(true);
  Pass(2);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), team) << "Who sets out just now calls them.";
}

TEST_F(Teams, WhoAcceptsWhileTheLeaderIsAwayJoinsWhenHeIsBack) {
  Other& ada = Meet("Ada");
  Net().Groups.InviteMember(ada.Id());
  Pass();
  const std::string group = Net().Groups.Group()->Id;
  Chat().Disconnect();
  // The consent reaches the backend although the leader's chat is off. It is what lets him take
  // Ada in later, when her GroupJoin_ message has gone out without him.
  ada.Ask(Backend::ConsentToGroup{group});
  Answer(ada, "True", group);
  server_.Fail("ListGroupMembers");  // his game doesn't know his team yet, as after a restart
  Net().Groups.FetchGroup(true);
  server_.Hold("ListMemberships");
  Pass(6);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{ada.Id()});
}

// Who leads the first has been away for so long.
TEST_F(Teams, WhoHasSaidYesToAnotherTeamSinceIsntAnnouncedInTheFirst) {
  Heard accepted(Net().Groups.OnGroupInviteAccepted);
  Other &ada = Recruit("Ada"), &ben = Meet("Ben");
  const std::string group = Net().Groups.Group()->Id;
  Net().Groups.InviteMember(ben.Id());
  Pass();
  ben.Ask(Backend::ConsentToGroup{group});
  // Ben consents to the first group and then to Cyd's. The yes he sends afterwards for the first
  // is outdated, so it may neither add him nor raise OnGroupInviteAccepted, which has heard of Ada
  // alone.
  ben.Ask(Backend::ConsentToGroup{Meet("Cyd").Ask(Backend::CreateGroup{"Hers"}).Key.Id});
  Answer(ben, "True", group);
  EXPECT_EQ(accepted.Firsts(), Ids{ada.Id()});
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{ada.Id()});
}

TEST_F(Teams, NobodyJoinsUninvitedOrAfterDeclining) {
  Other &ada = Meet("Ada"), &stranger = Meet("Stranger");
  Heard declines(Net().Groups.OnGroupInviteDeclined);
  Net().Groups.InviteMember(ada.Id());
  Pass();
  const std::string group = Net().Groups.Group()->Id;
  // Five answers that mustn't add anybody: a stranger's own yes, a stranger speaking for Ada,
  // Ada's yes to another group, her refusal, and a yes after that refusal. The refusal uses up the
  // invitation and is announced once.
  Answer(stranger, "True", group);
  stranger.Tell(Engine::Format("GroupJoin_{0};True;{1};1", ada.Id(), group));
  Answer(ada, "True", "another");
  Answer(ada, "False", group);
  Answer(ada, "True", group);
  EXPECT_EQ(server_.Count("addGroupMember"), 0);
  EXPECT_EQ(declines.Firsts(), Ids{ada.Id()});
}

TEST_F(Teams, AFullGroupTakesNobodyAndItsMadeUpMembersCanLeave) {
  Recruit("Ada");
  // Ada, A, B and C fill the group, so D is turned away with GroupMemberLimitReached. Once B is
  // out there is room again, and NOBODY fails for another reason, with MemberNotAdded. Ada, A and
  // C remain.
  for (const char* id : {"A", "B", "C"}) Net().Groups.AddGroupMember(id, false);
  Net().Groups.AddGroupMember("D", true);
  EXPECT_EQ(errors_.Firsts(), std::vector{GroupRequestError::GroupMemberLimitReached});
  Net().Groups.RemoveGroupMember("B");
  Net().Groups.AddGroupMember("NOBODY", true);
  Pass();
  EXPECT_EQ(errors_.Firsts().back(), GroupRequestError::MemberNotAdded);
  EXPECT_EQ(Net().Groups.GetGroupMembers().size(), 3u);
}

TEST_F(Teams, ARemovalThatIsRefusedIsToldToNobodyElse) {
  Other& ada = Recruit("Ada");
  Heard removed(Net().Groups.OnGroupMemberRemoved);
  // Spoils only the first removal. Ada may hear nothing of it, since she is still a member; the
  // same call then succeeds and she is told.
  server_.AnswerWith("removeGroupMember", {.ScriptError = "No"});
  Net().Groups.RemoveGroupMember(ada.Id());
  Pass(0.5);
  EXPECT_EQ(errors_.Firsts(), std::vector{GroupRequestError::MemberNotRemoved});
  EXPECT_FALSE(ada.WasTold("GroupRemove_"));

  Net().Groups.RemoveGroupMember(ada.Id());
  Pass(0.5);
  EXPECT_EQ(removed.Firsts(), Ids{ada.Id()});
  EXPECT_TRUE(ada.WasTold("GroupRemove_" + Me().Id()));
}

TEST_F(Teams, WhoHasLeftWithoutAWordIsOutOnceHisRemovalIsRefused) {
  Other& ada = Recruit("Ada");
  Pass(4);
  // Ada takes herself out on the backend and sends no message, so the player's game still lists
  // her. Its own removal request is then refused, yet the list has to end up empty.
  ada.Call("removeGroupMember", {{"GroupId", Net().Groups.Group()->Id}, {"MemberId", ada.Id()}});
  Net().Groups.RemoveGroupMember(ada.Id());
  Pass(5);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids());
}

TEST_F(Teams, AcceptingGivesUpThePresentGroupAsLeaderOrAsMember) {
  Other &ada = Recruit("Ada"), &ben = Meet("Ben"), &cyd = Meet("Cyd");
  Pass(4);
  // The player leads Ada's team here, so accepting disbands it. When he joins Cyd he is a plain
  // member of Ben's group and only leaves it. Either way one membership is left on the backend.
  JoinGroupOf(ben);
  EXPECT_TRUE(ada.WasTold("GroupDisbanded_" + Me().Id()));
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{ben.Id()});
  EXPECT_FALSE(Net().Groups.IsLeader());

  JoinGroupOf(cyd);
  EXPECT_TRUE(ben.WasTold("GroupLeave_" + Me().Id()));
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{cyd.Id()});
  EXPECT_EQ(Me().Ask(Backend::ListMemberships{}).size(), 1u);
  EXPECT_TRUE(errors_.empty());
}

TEST_F(Teams, ALineThatBreaksWhileSomebodyIsTakenInLeavesHimInTheTeam) {
  Other& ada = Meet("Ada");
  server_.Swallow("addGroupMember");
  TeamUpWith(ada);
  // The line breaks while addGroupMember is still without an answer. The game has to find out for
  // itself how things stand, and show no error for it.
  server_.BreakLines(Engine::OnlineService::Backend);
  Pass(10);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{ada.Id()});
  EXPECT_TRUE(ada.WasTold("GroupRefresh_"));
  EXPECT_TRUE(errors_.empty());
}

TEST_F(Teams, WhoLosesHisLineWhileHeChangesTeamsArrivesInTheOther) {
  Recruit("Ada");
  Pass(4);
  // The step that is cut off depends on the player's role. In the first round he leads Ada's team,
  // which has to be deleted; in the second he is a member of Ben's and has to be removed from it.
  for (const auto& [step, leader] : {std::pair("DeleteGroup", "Ben"), {"removeGroupMember", "Cyd"}}) {
    Other& other = Meet(leader);
    const std::string group = other.Ask(Backend::CreateGroup{leader}).Key.Id;
    server_.Swallow(step);
    Net().Groups.SendGroupResponse({other.Id(), group}, /*accepted=*/true);
    Pass(0.5);
    server_.BreakLines(Engine::OnlineService::Backend);
    Pass(8);
    EXPECT_TRUE(other.WasTold(Engine::Format("GroupJoin_{0};True;{1};", Me().Id(), group))) << step;
    other.Call("addGroupMember", {{"GroupId", group}, {"MemberId", Me().Id()}});
    Pass(4);
    EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{other.Id()}) << step;
  }
}

TEST_F(Teams, WhoAcceptsAnInvitationThatIsTooOldKeepsHisOwnTeam) {
  const Ids team{Recruit("Ada").Id()};
  Pass(4);
  Heard expired(Net().Groups.OnGroupInviteExpired);
  // The consent is refused as NotFound. The player's own group may be given up only after a
  // consent has succeeded, or he would be left with no team at all.
  server_.Fail("ConsentToGroup", 1, Backend::ErrorCode::NotFound);
  Net().Groups.SendGroupResponse({"BEN", "Gone"}, /*accepted=*/true);
  Pass(5);
  EXPECT_EQ(expired.Firsts(), Ids{"BEN"});
  EXPECT_EQ(Net().Groups.GetGroupMembers(), team);
  EXPECT_EQ(Me().Ask(Backend::ListMemberships{}).size(), 1u);
}

TEST_F(Teams, WhoseInviterJoinsHimInsteadIsToldOnlyThat) {
  Other& ada = Meet("Ada");
  Heard accepted(Net().Groups.OnGroupInviteAccepted);
  Heard expired(Net().Groups.OnGroupInviteExpired);
  // Both invite each other and both accept. Ada then deletes her group and joins his, so his
  // second yes goes to a group that no longer exists. As she is in his team by then, no expiry is
  // announced.
  const std::string hers = ada.Ask(Backend::CreateGroup{"Hers"}).Key.Id;
  Net().Groups.InviteMember(ada.Id());
  Pass();
  const std::string own = Net().Groups.Group()->Id;
  ada.Ask(Backend::ConsentToGroup{own});
  Net().Groups.SendGroupResponse({ada.Id(), hers}, /*accepted=*/true);
  Pass();
  ada.Ask(Backend::DeleteGroup{hers});
  Answer(ada, "True", own);
  Net().Groups.SendGroupResponse({ada.Id(), hers}, /*accepted=*/true);
  Pass(4);
  EXPECT_EQ(Net().Groups.GetGroupMembers(), Ids{ada.Id()});
  EXPECT_EQ(accepted.size(), 1u);
  EXPECT_TRUE(expired.empty());
}

TEST_F(Teams, ThePlayerLearnsOfHisRemovalFromHisOwnGroupOnly) {
  Other& ada = Meet("Ada");
  const std::string group = JoinGroupOf(ada);
  Heard removals(Net().Groups.OnRemovedFromTeam);
  ada.Call("removeGroupMember", {{"GroupId", group}, {"MemberId", Me().Id()}});
  for (const std::string& named : {std::string("another"), group}) {
    // Runs before each message, so the second round shows that the message naming another group
    // has changed nothing. Only the one naming his own group takes him out.
    EXPECT_TRUE(Net().Groups.Group());
    ada.Tell(Engine::Format("GroupRemove_{0};{1};1", ada.Id(), named));
    Pass();
  }
  EXPECT_EQ(removals.Firsts(), Ids{ada.Id()});
  EXPECT_FALSE(Net().Groups.Group());
  EXPECT_EQ(lists_.Firsts().back(), Ids());
}

TEST_F(Teams, ARequestFindsThePlayerInHisOwnGroupOnly) {
  Ids found;
  // Each request starts from a group that its founder has just created. The player is no member of
  // Ada's, so her request mustn't report success.
  for (TestPlayer* founder : std::initializer_list<TestPlayer*>{&Me(), &Meet("Ada")}) {
    const auto request =
        std::make_shared<GroupRequest>(Net().Connection, founder->Ask(Backend::CreateGroup{founder->Id()}));
    request->OnSuccess = [&](const Backend::Group& group) { found.push_back(group.Name); };
    request->ExecuteRequest();
  }
  Pass();
  EXPECT_EQ(found, Ids{Me().Id()});
}

TEST_F(Teams, OnlyAMembersLeaveIsPassedOn) {
  Other &ada = Recruit("Ada"), &stranger = Meet("Stranger");
  // Recruiting has sent Ada a GroupRefresh_ already, which would satisfy the check below. The
  // stranger goes first for the same reason: WasTold looks at all that has been told since.
  ada.Told.clear();
  for (Other* sender : {&stranger, &ada}) {
    sender->Tell("GroupLeave_" + sender->Id() + ";1");
    Pass(0.5);
    EXPECT_EQ(ada.WasTold("GroupRefresh_"), sender == &ada);
  }
}

}  // namespace Game
