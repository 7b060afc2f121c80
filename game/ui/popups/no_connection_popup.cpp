/*
 * Fills the notice with translated texts and, once confirmed, hides it and runs the callback that
 * Setup stored last.
 */
#include "game/ui/popups/no_connection_popup.h"

#include "game/core/localization/localization_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void NoConnectionPopup::OnCreated() {
  Popup::OnCreated();
  ConfirmButton->ButtonComponent()->Clicked.Subscribe<&NoConnectionPopup::OnConfirm>(*this);
}

void NoConnectionPopup::Setup(std::function<void()> callBackConfirm) {
  callBackConfirm_ = std::move(callBackConfirm);
  TitleTxt->SetText(LocalizationManager::Localize("UI_Title_NoConnection"));
  DescriptionTxt->SetText(LocalizationManager::Localize("UI_Txt_NoConnection"));
  ConfirmButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_OK"));
}

void NoConnectionPopup::OnConfirm() {
  // Hidden before the callback runs, so that a notice which the callback shows again isn't hidden
  // right after.
  UIManager->HideNoConnection();
  if (const std::function<void()> callback = callBackConfirm_) callback();  // which may set the next one
}

}  // namespace Game
