#pragma once

#include <functional>

#include "engine/async/task.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Image;
class RectTransform;
class TextLabel;
}  // namespace Engine

namespace Game {

class FakePlayerData;

// Asks whether a simulated player may join the party. It is opened with a BattleJoinPushParam.
class BattleJoinPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> body;
  Engine::Ref<Engine::Image> avatar;

  void OnPush(const MenuArgument& param) override;
  void OnAccept();  // nothing, when nobody waits for the answer
  void OnDeline();

 private:
  std::function<void(bool accepts)> callback_;
};

// Slides in from the right to say that somebody has joined or left the party, slides out again and is gone.
class BattleJoinNotification final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> avatar;
  Engine::Ref<Engine::TextLabel> text;
  Engine::Ref<Engine::RectTransform> rect;
  float delayBeforeKill = 2;

  void UpdateLayout(const FakePlayerData& data, bool joined);

 private:
  void SlideOut();
};

}  // namespace Game
