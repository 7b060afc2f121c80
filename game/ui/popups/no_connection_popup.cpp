#include "game/ui/popups/no_connection_popup.h"

#include "engine/ui/controls/button.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void NoConnectionPopup::OnCreated() {
  Popup::OnCreated();
  ConfirmButton->Clicked.Subscribe<&NoConnectionPopup::OnConfirm>(*this);
}

void NoConnectionPopup::OnConfirm() {
  UIManager->HideNoConnection();
  if (const std::function<void()> callback = callBackConfirm_) callback();  // which may set the next one
}

}  // namespace Game
