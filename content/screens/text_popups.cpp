/*
 * Registers the template of a wide popup for long texts, with a title, a scrolling list of fixed
 * height that holds the text, and a close button.
 */
#include "content/theme/theme.h"
#include "game/ui/popups/scrolling_text_popup.h"

namespace Game::Theme {

static const Engine::Template scrollingTextPopup(MenuAddresses::ScrollingTextPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ScrollingTextPopup>();
  const PopupFrame frame(popup, {}, Measure::widePopup);
  popup.TitleTxt = frame.TitleText;
  popup.ContextTxt = frame.List().Height(Measure::popupList).Prose();
  frame.CloseButton();
});

}  // namespace Game::Theme
