#pragma once

#include <deque>

#include "game/ui/menus/menu.h"
#include "game/ui/navigation/screen_params.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
}  // namespace Engine

namespace Game {

// Somebody speaks, line by line, and the player taps to go on. The speaker is that of the first line throughout.
class DialogMenu final : public Menu {
 public:
  Engine::Ref<Engine::Image> NpcImage;
  Engine::Ref<Engine::GameObject> NpcNameContainer;
  Engine::Ref<Engine::TextLabel> NpcNameText, MessageText;
  Engine::Ref<Engine::Button> ClickAnywhere;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void TapAnywhereButton_OnClick();

  // The ends of its animations call these.
  void OnAnimationInDone() override;
  void ShowEnterAnimationComplete() { enterAnimationIsRunning_ = false; }
  void switchMessageAnimationComplete();

 private:
  void OnCreated() override;
  void Begin();
  void ShowLine();
  void Play(const std::string& state);
  void EndDialogue();

  std::deque<DialogMenuPushParams> dialogues_;  // the one that is shown, and those that came meanwhile
  std::vector<const DialogLineData*> lines_;
  size_t curLineIndex_ = 0;
  std::string curImage_;
  bool enterAnimationIsRunning_ = false;
};

}  // namespace Game
