/*
 * Shows whether the backend can be reached, and gives the title back its tap area when the player
 * confirms. Enabling it starts the waiting state, each frame compares the connection with
 * isWaiting_, and OkButton leads to Close once the waiting is over.
 */
#include "game/screens/start/disconnect_popup.h"

#include "engine/animation/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"

namespace Game {

void DisconnectPopup::OnCreated() {
  OkButton->Clicked.Subscribe<&DisconnectPopup::Close>(*this);
}

void DisconnectPopup::OnEnabled() {
  ShowWaiting(true);
  TapToStartContainer->SetActive(false);
}

void DisconnectPopup::OnFrame() {
  const NetManager* net = FindNet();
  const bool isBack = net && net->Connection.Connected() && net->Connection.ConnectedToBackend();
  // The two flags are equal just when the display is outdated: back while it still says waiting,
  // or lost again after a return. So the texts are set only on a change.
  if (isBack == isWaiting_) ShowWaiting(!isBack);
}

void DisconnectPopup::ShowWaiting(bool waiting) {
  isWaiting_ = waiting;
  TitleTxt->SetText(LocalizationManager::Localize(waiting ? "UI_Title_NoConnection" : "UI_Title_Reconnected"));
  DescriptionTxt->SetText(LocalizationManager::Localize(waiting ? "UI_Txt_NoConnection" : "UI_Txt_Reconnected"));
  LoadingAnimation->SetActive(waiting);
  OkButton->SetInteractable(!waiting);
}

void DisconnectPopup::Close() {
  Object().SetActive(false);
  TapToStartContainer->SetActive(true);
  for (const auto& animator : {titleAnimator, tapAnimator}) {
    if (animator) animator->SetBool("WithDelay", false);
  }
}

}  // namespace Game
