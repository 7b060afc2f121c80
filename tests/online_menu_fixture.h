#pragma once

#include "menu_fixture.h"
#include "online_fixture.h"

namespace Game {

// A new player who is logged in to the real server, before the UI hub with an empty HUD.
class OnlineMenuFixture : public OnlineFixture, public MenuFinger {
 protected:
  using OnlineFixture::Settle;

  void SetUp() override { LogInToHub(); }  // who arranges the server first, overrides this
  void LogInToHub() {
    LogIn();
    hub = Engine::Scenes::Load("Tests/Hub").Roots().front()->Get<UIManager>();
    ShowEmptyHud(*hub);
  }
  static void AwaitTop(std::string_view address) {
    RunUntil([=] { return Menus().IsTopKey(address); });
    Shown<Menu>();
  }
  // Sits through a reveal and confirms the popups of rewards, until that menu is on top again.
  static void TakeRewardsDownTo(std::string_view address) {
    RunUntil([=] { return TapControl("ConfirmButton"), Menus().IsTopKey(address); });
    Settle();
  }
  bool IsWaitingForServer() const { return hub->ServerWaitContainer->IsActiveSelf(); }

  Engine::Ref<UIManager> hub;
};

}  // namespace Game
