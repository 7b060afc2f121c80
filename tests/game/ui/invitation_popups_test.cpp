#include "game/network/rooms/net_encounters.h"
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
  static std::string Says() { return Engine::Ref(Menus().GetMenu<GenericPopup>())->descriptionTxt->Words(); }

  Other& ada_ = Meet("<b>Ada");
};

TEST_F(Invitations, ATapBesideOneDeclinesItAndClosesOnlyThePopup) {
  ada_.Tell(Engine::Format("Group_{0};{1};AdasGroup", ada_.Id(), Me().Id()));
  Pass();
  EXPECT_EQ(Says(), "<b>Ada has invited you to join their team!");
  Tap({10, 10});
  Pass();
  ASSERT_EQ(ada_.Told.size(), 1);
  EXPECT_NE(ada_.Told[0].find("False"), std::string::npos) << ada_.Told[0];
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

TEST_F(Invitations, TwoTapsOnACallToBattleCloseOneMenu) {
  Net().Encounters.OnInviteReceived.Raise(ada_.Id());
  Pass();
  EXPECT_EQ(Says(), "<b>Ada is calling you to join a battle!");
  const Engine::Button& accept = *Menus().GetMenu<GenericPopup>()->actionButton->ButtonComponent();
  accept.Clicked.Raise();
  accept.Clicked.Raise();
  Pass();
  EXPECT_TRUE(Menus().IsTopMenu("ScrollingTextPopup"));
}

}  // namespace
}  // namespace Game
