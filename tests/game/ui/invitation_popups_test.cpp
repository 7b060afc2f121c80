/*
 * Lets other players send calls to battle and invitations to a team, and checks which popups they
 * cause, in what order and what is answered. The others speak through Tell, in the text form of
 * the messages, and Pass gives the messages and the menus time to take effect. Says reads the open
 * popup, TapAccept accepts, and a tap at {10, 10} lands beside the popup and declines. Below lies
 * a ScrollingTextPopup, whose coming to the top shows that the invitations are done and that
 * nothing more was closed.
 */
#include "engine/online/rooms/room_client.h"
#include "game/levels/game_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/screens/chat/chat_interface.h"
#include "game/tutorial/guide/ways.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/popups/generic_popup.h"
#include "menu_fixture.h"
#include "social_fixture.h"

namespace Game {
namespace {

class Invitations : public SocialFixture, public Finger {
 protected:
  Invitations() {
    ComeToAScene();
    Await(RoomNetwork().ConnectToRoomService());
    Engine::RoomClient::Main().AddListener(rooms_);
    Menus().Push(UIManager::ScrollingTextPopup);
    Pass();
  }
  // Also used by tests that have destroyed the hub: it loads the scene afresh and runs the hub's
  // initialisation by hand, after which invitations can be shown again.
  void ComeToAScene() {
    Engine::Scenes::Load("UI");
    Pass(0.2);
    Await(Hub().PostAllScenesLoadedInitialize({}));
    Pass();
  }
  void Call(Other& caller, const std::string& room) { caller.Tell(TextOfCall(caller, "Nowhere", room)); }
  // Every call carries calledAt_, which is set when the fixture is built, so a test makes its
  // calls older by lowering that one field.
  std::string TextOfCall(const Other& caller, const std::string& encounter, const std::string& room) const {
    return NetEncounters::Invitation(caller.Id(), caller.Id(), encounter, "Shell", calledAt_, room).Message;
  }
  void InviteToTeam(Other& leader, const std::string& group) {
    // A leader with the id 7 and the group Hers gives "Group_7;Hers;1".
    leader.Tell(Engine::Format("Group_{0};{1};1", leader.Id(), group));
  }

  static std::string Says() { return Engine::Ref(Menus().GetMenu<GenericPopup>())->descriptionTxt->Words(); }
  // Raises the click without a touch on the screen, so two can fall into the same frame.
  static void TapAccept() { Menus().GetMenu<GenericPopup>()->actionButton->ButtonComponent()->Clicked.Raise(); }

  // Who accepts a call asks first whether anybody is there.
  struct NotedRooms final : Engine::IRoomListener {
    // Holds the last room that was asked about; a later question overwrites it.
    std::string Sought;
    void OnPlayersFound(const std::string& room, const std::vector<std::string>&) override { Sought = room; }
  };

  NotedRooms rooms_;
  // The name contains markup, and the expected texts show that it must appear as it was typed.
  Other& ada_ = Meet("<b>Ada");
  double calledAt_ = ServerClock::GetServerTimestamp();
};

TEST_F(Invitations, ATapBesideOneDeclinesItAndClosesOnlyThePopup) {
  InviteToTeam(ada_, "Hers");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has invited you to join their team!");
  EXPECT_FALSE(Ways::OutOfMenu()) << "no marker asks him to decline";
  Tap({10, 10});
  Pass();
  // Exactly one answer goes back to her, and it says no.
  ASSERT_EQ(ada_.Told.size(), 1);
  EXPECT_NE(ada_.Told[0].find("False"), std::string::npos) << ada_.Told[0];
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

TEST_F(Invitations, WaitUntilThePlayerHasSaidWhatHeIsWriting) {
  ChatWindow().ShowChatPanel();
  ChatWindow().InputField->Focus();
  ChatWindow().InputField->SetText("On my w");
  Call(ada_, "Adas");
  Pass();
  EXPECT_FALSE(Menus().GetMenu<GenericPopup>()) << "his Enter would accept it";
  ChatWindow().SendBtn_OnClick();
  Pass();
  EXPECT_TRUE(Menus().GetMenu<GenericPopup>());
}

TEST_F(Invitations, TwoTapsOnACallToBattleCloseOneMenu) {
  Call(ada_, "Adas");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  TapAccept();
  // Comes before the first tap has taken effect. It must not also close the notice that follows,
  // which the next Says still finds.
  TapAccept();
  Pass();
  EXPECT_EQ(Says(), "You can no longer join this battle.");
  Tap({10, 10});
  Pass();
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

TEST_F(Invitations, AFriendsComeFirstAndNoStrangersTakesItsAnswer) {
  Profile().People.AddFriend(ada_.Id());
  // Nine calls wait and the first is on show. Ada's call doesn't replace it, but once it is
  // declined hers comes before those of strangers 2 to 9.
  for (int number = 1; number <= 9; ++number) Call(Meet(Engine::Format("Stranger {0}", number)), "His");
  Pass();
  EXPECT_EQ(Says(), "Stranger 1 is calling you to join a battle!");
  Call(ada_, "Adas");
  InviteToTeam(Meet("Stranger"), "His");
  Pass();
  Tap({10, 10});
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  // The group is really created, since the last step joins it; elsewhere a mere name will do
  // because nobody accepts.
  const std::string adasGroup = ada_.Ask(Backend::CreateGroup{"Hers"}).Key.Id;
  InviteToTeam(ada_, adasGroup);
  Pass();
  TapAccept();
  Pass();
  EXPECT_EQ(rooms_.Sought, "Adas");
  EXPECT_EQ(Says(), "You can no longer join this battle.");
  Tap({10, 10});
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has invited you to join their team!");
  TapAccept();
  Pass();
  EXPECT_EQ(Net().Groups.Group()->Id, adasGroup);
}

TEST_F(Invitations, IntoATeamEndWhenWhoHasSentThemJoinsThePlayers) {
  Call(Meet("Ben"), "His");
  Pass();
  InviteToTeam(ada_, "Hers");
  // Her invitation is still waiting behind Ben's call. Once she is in the team it has lost its
  // point, so the next popup tells of her joining and none follows.
  TeamUpWith(ada_);
  Tap({10, 10});
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has joined the team!");
  Tap({10, 10});
  Pass();
  EXPECT_FALSE(Menus().GetMenu<GenericPopup>());
}

// Both strangers keep asking in every pass, and each popup is declined as soon as it is seen. The
// list of what was heard thus shows how long a refusal lasts.
TEST_F(Invitations, ANoGivesPeaceFromAStrangerAndForAWhileFromAllOthers) {
  Other &stranger = Meet("Stranger"), &next = Meet("Next");
  std::vector<std::string> heard;
  for (int minute = 0; minute < 5; ++minute) {
    for (int second = 0; second < 60; ++second) {
      Call(stranger, "His");
      InviteToTeam(stranger, "His");
      if (minute > 0) Call(next, "His");
      Pass();
      if (!Menus().GetMenu<GenericPopup>()) continue;
      // Notes the minute and the first four letters of the text. "0: Stra" and "1: Next" mean that
      // the stranger was silenced for the rest of the five minutes, and that Next, who starts in
      // minute 1, was heard in that minute and then no more.
      heard.push_back(Engine::Format("{0}: {1}", minute, Says().substr(0, 4)));
      Tap({10, 10});
    }
  }
  EXPECT_EQ(heard, std::vector<std::string>({"0: Stra", "1: Next"}));
}

TEST_F(Invitations, ThoseThatComeBetweenTwoScenesAreShownInTheNext) {
  Engine::Destroy(Hub().Object());
  Pass();
  Call(ada_, "Adas");
  Pass();
  ComeToAScene();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  // The popup goes down with the hub while it is still unanswered, so the invitation has to
  // survive and be shown again.
  Engine::Destroy(Hub().Object());
  Pass();
  ComeToAScene();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!") << "He hasn't answered.";
}

TEST_F(Invitations, ACallThatHasWaitedForHimTooLongIsNotShown) {
  // 1000 * 60 * 5 = 300,000 milliseconds, so the call looks five minutes old on arrival.
  calledAt_ -= 1000 * 60 * 5;
  Call(ada_, "Adas");
  Pass();
  EXPECT_FALSE(Menus().GetMenu<GenericPopup>());
}

TEST_F(Invitations, NobodyIsKeptFromHisOwnFightByWhomHeHasRefused) {
  Other& stranger = Meet("Stranger");
  Call(stranger, "His");
  Pass();
  Tap({10, 10});
  Pass();
  // The invitation is read back from the text of a call, marked as a way back and handed straight
  // to the encounters. Though it names the refused stranger it must be shown, while his ordinary
  // call right after it stays silent: the room sought is "Ours", not "Another".
  NetEncounters::Invitation wayBack(stranger.Id(), TextOfCall(stranger, "OldMill", "Ours"));
  wayBack.IsWayBack = true;
  Net().Encounters.HandleInvite(wayBack);
  Call(stranger, "Another");
  Pass();
  TapAccept();
  Pass();
  EXPECT_EQ(rooms_.Sought, "Ours");
}

TEST_F(Invitations, OnlyThoseOfFriendsInterruptAFightAndOnlyThoseToATeamOutlastIt) {
  // The presence of a GameManager is what makes this a fight; destroying it below ends the fight.
  auto& level = Net().Object().Add<GameManager>();
  Call(Meet("Caller"), "His");
  InviteToTeam(Meet("Leader"), "His");
  Pass();
  EXPECT_FALSE(Menus().GetMenu<GenericPopup>());
  Profile().People.AddFriend(ada_.Id());
  Call(ada_, "Adas");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  Tap({10, 10});
  // The fight goes on for a long while before it ends. The leader's invitation to a team is shown
  // afterwards, but the caller's is gone, as the last wait confirms.
  Pass(180);
  Engine::Destroy(level);
  Pass();
  EXPECT_EQ(Says(), "Leader has invited you to join their team!");
  Tap({10, 10});
  Pass(180);
  EXPECT_FALSE(Menus().GetMenu<GenericPopup>());
}

TEST_F(Invitations, NameWhoHadNoNameWhenHeWasMet) {
  Other& bo = Meet("Bo", /*hasChosenIt=*/false);
  bo.Ask(Backend::UpdateUserData{{{"Level", "1"}}, Backend::Permission::Public});
  // Puts a record without a name into the directory. The name chosen afterwards must still reach
  // the popup, so that record alone can't be relied on.
  PlayerDirectory().FetchPublicUserdata(bo.Id());
  Pass();
  ASSERT_NE(PlayerDirectory().GetPlayerData(bo.Id()), nullptr);
  bo.Ask(Backend::SetDisplayName{"Bo"});
  InviteToTeam(bo, "His");
  Pass();
  EXPECT_EQ(Says(), "Bo has invited you to join their team!");
}

TEST_F(Invitations, AFloodOfThemIsOnePopupAfterTheOther) {
  for (int message = 0; message < 40; ++message) {
    // The room is the number of the message, 0 to 39, so seeking "39" shows that a newer call from
    // the same player replaces the older ones.
    Call(ada_, Engine::ToText(message));
    InviteToTeam(ada_, "Hers");
  }
  Pass();
  // Nothing is queued in the menu stack: what waits is held back until the open popup has been
  // answered.
  EXPECT_EQ(Menus().GetActionCount(), 0);
  TapAccept();
  for (const char* text : {"You can no longer join this battle.", "<b>Ada has invited you to join their team!"}) {
    Pass();
    EXPECT_EQ(rooms_.Sought, "39") << "what she has said last";
    EXPECT_EQ(Says(), text);
    Tap({10, 10});
  }
  Pass();
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
  // One answer for forty invitations to the same team.
  EXPECT_EQ(ada_.Told.size(), 1);
}

}  // namespace
}  // namespace Game
