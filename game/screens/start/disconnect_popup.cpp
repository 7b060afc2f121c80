#include "game/screens/start/disconnect_popup.h"

#include "engine/animation/animator.h"
#include "engine/ui/controls/button.h"
#include "game/network/net_manager.h"

namespace Game {

void DisconnectPopup::OnCreated() {
  OkButton->Clicked.Subscribe<&DisconnectPopup::Close>(*this);
}

void DisconnectPopup::OnEnabled() {
  isDisconnected_ = false;
  ShowWaiting(true);
  TapToStartContainer->SetActive(false);
}

void DisconnectPopup::OnFrame() {
  const NetManager* net = FindNet();
  if (!net || net->IsDisconnected() == isDisconnected_) return;
  isDisconnected_ = net->IsDisconnected();
  ShowWaiting(isDisconnected_);
}

void DisconnectPopup::ShowWaiting(bool waiting) {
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
