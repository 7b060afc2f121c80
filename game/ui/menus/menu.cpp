/*
 * Carries a menu through its time on the stack. A push registers its listeners and starts the
 * animation in, becoming the top registers the focused listeners, and a pre-pop starts the
 * animation out. The stack's callback is held from the pre-pop until the animation's end event, or
 * the lack of an animation, hands it back.
 */
#include "game/ui/menus/menu.h"

#include "engine/animation/animation_event.h"
#include "engine/animation/animator.h"
#include "engine/base/type_name.h"
#include "engine/ui/controls/button.h"
#include "game/network/remote/remote_sprite_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

static const Engine::AnimationEventReceiver<&Menu::OnAnimationInDone> menuHasComeIn("OnAnimationInDone");
static const Engine::AnimationEventReceiver<&Menu::prePopComplete> menuHasGoneOut("prePopComplete");

void Menu::OnAdded() {
  MenuName = Engine::ShortTypeName(typeid(*this));
}

// When all menus were hidden in the middle of its way out, the animator has forgotten that, and the stack still waits.
void Menu::OnEnabled() {
  // With no pre-pop pending this does nothing, so an ordinary enabling changes nothing.
  prePopComplete();
}

void Menu::OnPush(const MenuArgument&) {
  PlayUISound(openMenuSnd);
  // A menu pushed again while stacked has its listeners already; ending them first keeps them from
  // doubling.
  if (PushIsComplete) UnregisterBaseListeners();
  RegisterBaseListeners();
  AnimatorComponent = Object().Get<Engine::Animator>();
  BlockInput(false);
  if (menuAnimationIn != MenuAnimationIn::None) TriggerAnimation(ToText(menuAnimationIn));
  PushIsComplete = true;
  OnPushComplete.Raise();
}

void Menu::OnFocusIn() {
  if (UIManager && UIManager->TutorialManager) UIManager->TutorialManager->RefreshActivMenu(MenuName);
  UnregisterFocusedListeners();
  RegisterFocusedListeners();
}

void Menu::OnFocusOut() {
  UnregisterFocusedListeners();
}

void Menu::OnPrePop(std::function<void()> onComplete) {
  UnregisterBaseListeners();
  BlockInput(true);
  onPrePopComplete_ = std::move(onComplete);
  AnimatorComponent = Object().Get<Engine::Animator>();  // some menus replace the push that finds it
  // Without an animation that can start, no end event would come and the stack would wait for
  // good, so the callback runs at once.
  if (menuAnimationOut == MenuAnimationOut::None || !TriggerAnimation(ToText(menuAnimationOut))) prePopComplete();
}

void Menu::prePopComplete() {
  // The member is emptied before the call, because the call runs the pop and whatever is queued
  // behind it. A second end event then finds nothing to call.
  if (const std::function<void()> complete = std::exchange(onPrePopComplete_, nullptr)) complete();
}

void Menu::PopItself() {
  // The pop may have to wait in the queue, so the listeners end now.
  UnregisterBaseListeners();
  Menus().PopWithAllAbove(*this);
}

void Menu::OnPop() {
  PlayUISound(closeMenuSnd);
  // A menu that goes along with others gets no OnPrePop, so its listeners end here.
  UnregisterBaseListeners();
  BlockInput(false);
}

void Menu::OnDestroyed() {
  cancellationTokenSource_.Cancel();
  TaskTokenSource.Cancel();
  UnregisterBaseListeners();
  // Nor is such a menu told that it lost the focus.
  UnregisterFocusedListeners();
  if (auto* remoteSprites = FindRemoteSprites()) remoteSprites->CleanUpContent();
}

void Menu::InputBlockerOnClick() {
  Menus().Pop();
}

void Menu::OnPointerClick(const Engine::PointerEvent&) {
  if (UIManager) UIManager->CloseContextMenus();
}

void Menu::OnTabClicked(const std::string& category) {
  MenuCategory = category;
  if (UIManager && UIManager->TutorialManager) UIManager->TutorialManager->ChangeCategoryRestriction(category);
}

bool Menu::TriggerAnimation(const std::string& trigger) {
  if (!AnimatorComponent || !AnimatorComponent->IsActive() || !AnimatorComponent->HasParameter(trigger)) return false;
  AnimatorComponent->SetTrigger(trigger);
  return true;
}

void Menu::BlockInput(bool blocked) const {
  if (UIManager && UIManager->TopInputBlocker) UIManager->TopInputBlocker->SetActive(blocked);
}

void Popup::OnCreated() {
  KeepVisibleBelow = true;
  BackgroundCloseIsEnable = true;
  ShowVitals = false;
  ShowHardCurrency = false;
  BottomInputBlockerAlpha = 0.65f;
  openMenuSnd = SoundUIData::OPEN_POPUP_SND;
  closeMenuSnd.clear();
}

void CloseButton::OnCreated() {
  if (auto* button = Object().Get<Engine::Button>()) button->Clicked.Subscribe<&CloseButton::CloseCurrentMenu>(*this);
}

void CloseButton::CloseCurrentMenu() {
  Menus().Pop();
}

}  // namespace Game
