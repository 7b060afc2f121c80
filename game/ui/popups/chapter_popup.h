#pragma once

#include "game/ui/menus/menu.h"

namespace Engine {
class Button;
class TextLabel;
}  // namespace Engine

namespace Game {

struct ChapterPopupData {
  std::string title = {};
  std::string subTitle = {};
  std::function<void()> callBackAction = {};
};

// The title of a chapter that the story opens.
class ChapterPopup final : public Popup {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, SubtitleTxt;
  Engine::Ref<Engine::Button> CloseBtn;

  void OnPush(const MenuArgument& param) override;
  void OnPop() override;
  void closeBtn_OnClick();

 private:
  void OnCreated() override;

  ChapterPopupData data_;
};

}  // namespace Game
