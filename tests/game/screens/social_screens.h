#pragma once

#include "menu_fixture.h"
#include "social_fixture.h"

namespace Game {

// A player before the UI hub, with others on the same server.
class SocialScreens : public SocialFixture, public MenuFinger {
 protected:
  SocialScreens() {
    ShowEmptyHud(hub);
    Pass(0.3);
  }
  void Tap(std::string_view control) {
    ASSERT_TRUE(TapControl(control)) << control;
    Pass(0.6);
  }

  UIManager& hub = *Engine::Scenes::Load("Tests/Hub").Roots().front()->Get<UIManager>();
};

}  // namespace Game
