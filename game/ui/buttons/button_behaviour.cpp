/*
 * Gives buttons their squeeze, their sound and their enabled state. On creation the behaviour
 * looks for a bounce and an engine button on its object and listens to the button's clicks.
 * Pointer events only drive the squeeze, while clicks arrive by way of the engine button.
 */
#include "game/ui/buttons/button_behaviour.h"

#include "engine/animation/tweens.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void ButtonBounce::GotoState(States state) {
  if (!target) return;
  const auto scale = [this](float to, float seconds, const Engine::EaseOrCurve& curve) {
    // Ignoring the time scale keeps buttons moving while the game is slowed or paused.
    Engine::Tweens::Scale(*target, to, {.Seconds = seconds, .Ease = curve, .IgnoresTimeScale = true});
  };
  switch (state) {
    case States::Pressed:
      return scale(0.87f, PressDuration, PressCurve);
    case States::Released:
      return scale(1, ReleaseDuration, ReleaseCurve);
    case States::Bounce:
      // The bounce jumps to 1.2 and only its way back to 1 is tweened, with the release curve.
      target->Transform.SetLocalScale({1.2f, 1.2f, 1});
      return scale(1, BounceDuration, ReleaseCurve);
  }
}

void ButtonBehaviour::OnCreated() {
  ButtonBounce = Object().Get<Game::ButtonBounce>();
  if (ButtonComponent()) ButtonComponent()->Clicked.Subscribe<&ButtonBehaviour::button_onClick>(*this);
}

void ButtonBehaviour::OnDestroyed() {
  if (buttonComponent_) buttonComponent_->Clicked.Clear();
}

Engine::Button* ButtonBehaviour::ButtonComponent() {
  // Looked up on first use and then kept, so SetIsEnable doesn't depend on OnCreated having run.
  if (!buttonComponent_) buttonComponent_ = Object().Get<Engine::Button>();
  return buttonComponent_.Get();
}

void ButtonBehaviour::SetIsEnable(bool enable) {
  isEnable_ = enable;
  if (ButtonComponent()) ButtonComponent()->SetInteractable(enable);
}

void ButtonBehaviour::ForceRelease() {
  // A button disabled while it is held needs this, because OnPointerUp does nothing once it is
  // disabled.
  Squeeze(false);
}

void ButtonBehaviour::CloseMenu() {
  Menus().CancelAndPop();
}

void ButtonBehaviour::CloseChat() {
  const UIManager* hub = FindHub();
  if (hub && hub->ChatInterface) hub->ChatInterface->HideChatPanel();
}

void ButtonBehaviour::button_onClick() {
  PlayUISound(ButtonClickSnd);
  // Without a hub the click still sounds.
  if (UIManager* hub = FindHub()) hub->ClearTargetAction();
}

void ButtonBehaviour::OnPointerDown(const Engine::PointerEvent&) {
  // A screen may also have switched off the button itself.
  if (!IsEnable() || (buttonComponent_ && !buttonComponent_->IsUsable())) return;
  buttonIsDown = true;
  Squeeze(true);
}

void ButtonBehaviour::OnPointerUp(const Engine::PointerEvent&) {
  if (!IsEnable()) return;
  buttonIsDown = false;
  Squeeze(false);
}

void ButtonBehaviour::OnPointerEnter(const Engine::PointerEvent&) {
  // Leaving keeps buttonIsDown set, so a finger that slides back on squeezes the button again,
  // while a pointer that merely passes over does not.
  if (IsEnable() && buttonIsDown) Squeeze(true);
}

void ButtonBehaviour::OnPointerExit(const Engine::PointerEvent&) {
  if (IsEnable() && buttonIsDown) Squeeze(false);
}

void ButtonBehaviour::Squeeze(bool squeezed) {
  using States = Game::ButtonBounce::States;
  if (ButtonBounce) ButtonBounce->GotoState(squeezed ? States::Pressed : States::Released);
}

}  // namespace Game
