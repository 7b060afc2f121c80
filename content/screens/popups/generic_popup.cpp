/*
 * Builds the general popup with a title, a message and two alternative buttons, one plain and one
 * with a price.
 */
#include "game/ui/popups/generic_popup.h"

#include "content/theme/theme.h"

namespace Game::Theme {

static const Engine::Template genericPopup(MenuAddresses::GenericPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<GenericPopup>();
  const PopupFrame frame(popup, {});
  popup.TitleContainer = frame.Header;
  popup.titleTxt = frame.TitleText;
  popup.descriptionTxt = frame.Column().Padded(Space::small).Message().Verbatim();  // it may name other players
  popup.actionButton = OnEnter(frame.MainButton<ActionButton>("ActionButton", "UI_Btn_OK"));
  // It starts hidden, so the plain button, which also answers Enter, is the default.
  popup.currencyButton = frame.MainButton<CurrencyButton>("CurrencyButton", {}).Hidden();
  frame.CloseButton();
});

}  // namespace Game::Theme
