/*
 * Puts the title and content of its push parameter into the two labels, and leaves both as they
 * are when the argument is of another type.
 */
#include "game/ui/popups/scrolling_text_popup.h"

#include "engine/ui/text/text_label.h"

namespace Game {

void ScrollingTextPopup::OnPush(const MenuArgument& param) {
  Popup::OnPush(param);
  const auto* text = param.As<ScrollingTextPopupPushParam>();
  if (!text) return;
  TitleTxt->SetText(text->Title);
  ContextTxt->SetText(text->Content);
}

}  // namespace Game
