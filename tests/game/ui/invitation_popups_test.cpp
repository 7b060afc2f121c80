#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/social/net_groups.h"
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
    Engine::Scenes::Load("UI");
    Pass(0.2);
    Await(Hub().PostAllScenesLoadedInitialize({}));
    Menus().Push(UIManager::ScrollingTextPopup);
    Pass();
  }
  void Call(Other& caller, const std::string& room) {
    caller.Tell(Engine::Format("Invite_{0};Nowhere;Shell;1;{1}", caller.Id(), room));
  }
  void InviteToTeam(Other& leader, const std::string& group) {
    leader.Tell(Engine::Format("Group_{0};{1};1", leader.Id(), group));
  }

  static std::string Says() { return Engine::Ref(Menus().GetMenu<GenericPopup>())->descriptionTxt->Words(); }
  static void TapAccept() { Menus().GetMenu<GenericPopup>()->actionButton->ButtonComponent()->Clicked.Raise(); }

  Other& ada_ = Meet("<b>Ada");
};

TEST_F(Invitations, ATapBesideOneDeclinesItAndClosesOnlyThePopup) {
  InviteToTeam(ada_, "Hers");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has invited you to join their team!");
  EXPECT_FALSE(Ways::OutOfMenu()) << "no marker asks him to decline";
  Tap({10, 10});
  Pass();
  ASSERT_EQ(ada_.Told.size(), 1);
  EXPECT_NE(ada_.Told[0].find("False"), std::string::npos) << ada_.Told[0];
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

TEST_F(Invitations, TwoTapsOnACallToBattleCloseOneMenu) {
  Call(ada_, "Adas");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  TapAccept();
  TapAccept();
  Pass();
  EXPECT_EQ(Says(), "You can no longer join this battle.");
  Tap({10, 10});
  Pass();
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

TEST_F(Invitations, AStrangersNeverTakesTheAnswerOfAFriends) {
  Other& stranger = Meet("Stranger");
  Call(ada_, "Adas");
  Pass();
  Call(stranger, "His");
  InviteToTeam(stranger, "His");
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  TapAccept();
  EXPECT_EQ(Net().Rooms.TargetGameRoomName(), "Adas");

  const std::string adasGroup = ada_.Ask(Backend::CreateGroup{"Hers"}).Key.Id;
  InviteToTeam(ada_, adasGroup);
  for (const char* beginning : {"You can no longer join", "Stranger is calling", "Stranger has invited"}) {
    Pass();
    EXPECT_TRUE(Says().starts_with(beginning)) << Says();
    Tap({10, 10});
  }
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has invited you to join their team!");
  TapAccept();
  Pass();
  EXPECT_TRUE(stranger.WasTold(Engine::Format("GroupJoin_{0};False;His", Me().Id())));
  EXPECT_EQ(Net().Groups.Group()->Id, adasGroup);
}

TEST_F(Invitations, NameWhoHadNoNameWhenHeWasMet) {
  Other& bo = Meet("Bo", /*hasChosenIt=*/false);
  bo.Ask(Backend::UpdateUserData{{{"Level", "1"}}, Backend::Permission::Public});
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
    Call(ada_, Engine::ToText(message));
    InviteToTeam(ada_, "Hers");
  }
  Pass();
  EXPECT_EQ(Menus().GetActionCount(), 0);
  TapAccept();
  EXPECT_EQ(Net().Rooms.TargetGameRoomName(), "39");  // what she has said last
  for (const char* text : {"You can no longer join this battle.", "<b>Ada has invited you to join their team!"}) {
    Pass();
    EXPECT_EQ(Says(), text);
    Tap({10, 10});
  }
  Pass();
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
  EXPECT_EQ(ada_.Told.size(), 1);
}

}  // namespace
}  // namespace Game
