#include "game/ui/popups/chapter_popup.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

void ChapterPopup::OnCreated() {
  BottomInputBlockerAlpha = 0;
  CloseBtn->Clicked.Subscribe<&ChapterPopup::closeBtn_OnClick>(*this);
}

void ChapterPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* data = param.As<ChapterPopupData>();
  if (!data) return;
  data_ = *data;
  TitleTxt->SetText(data_.title);
  SubtitleTxt->SetText(data_.subTitle);
}

void ChapterPopup::closeBtn_OnClick() {
  if (const std::function<void()> callback = data_.callBackAction) callback();
  Menus().Pop();
}

// Also when the card goes with the menus around it: the quest waits for this.
void ChapterPopup::OnPop() {
  Popup::OnPop();
  Event::MenuEventDispatcher::RaiseChapterClosed();
}

}  // namespace Game
