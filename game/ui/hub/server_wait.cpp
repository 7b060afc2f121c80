/*
 * Shows the hub's sign of waiting and takes it away again, with an optional time limit. Begin
 * starts a timer tied to this object, and End or a new wait kills it. The hub is looked up at each
 * step, since it may go or change during a wait.
 */
#include "game/ui/hub/server_wait.h"

#include <utility>

#include "engine/animation/tweens.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace Game {

void ServerWait::BeginWithoutLimit() {
  isWaiting_ = true;
  if (UIManager* hub = FindHub()) hub->ShowServerWait();
  // The timer of an earlier wait would otherwise end this one too soon. Begin relies on it as
  // well: its patience starts afresh.
  Engine::Tweens::Kill(*this);
}

void ServerWait::Begin(std::function<void()> onGivenUp) {
  BeginWithoutLimit();
  Engine::Tweens::After(*this, patienceSeconds, [this, onGivenUp = std::move(onGivenUp)] {
    const std::function<void()> tell = onGivenUp;  // the end takes this timer along
    // Ends the wait before telling, so the callback finds the sign gone and may begin a new wait.
    End();
    tell();
  });
}

void ServerWait::End() {
  // A reply that comes after the timer has given up ends here without effect.
  if (!std::exchange(isWaiting_, false)) return;
  Engine::Tweens::Kill(*this);
  if (UIManager* hub = FindHub(); hub && hub->ServerWaitContainer) hub->HideServerWait();
}

static void ShowServerFailure(std::string_view titleKey, std::string_view textKey) {
  if (!FindHub()) return;  // a wait may give up between two scenes
  Menus().Push(UIManager::GenericPopup, GenericPopupData{.title = LocalizationManager::Localize(titleKey),
                                                         .dialogText = LocalizationManager::Localize(textKey)});
}

void ShowNetworkError() {
  ShowServerFailure("UI_Error_Network_Title", "UI_Error_Network_Disconnected");
}

void ShowPurchaseFailed() {
  ShowServerFailure("UI_Title_PurchaseFailed", "UI_Store_CouldNotBeCompleted");
}

}  // namespace Game
