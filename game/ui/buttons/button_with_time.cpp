/*
 * Keeps the label, the countdown and the enabled look of a timed button. The countdown text comes
 * ready from the caller; the seconds only decide whether the timer shows and where the label sits.
 * SetInteractable also passes the state on to the button and the behaviour on the same object, if
 * there are any.
 */
#include "game/ui/buttons/button_with_time.h"

#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void ButtonWithTime::OnCreated() {
  if (ColorManager) ColorManager->ApplyColorScheme(0);
}

void ButtonWithTime::SetText(std::string text) {
  text_ = std::move(text);
  buttonLabel->SetText(text_);
}

void ButtonWithTime::SetBuildTime(std::string countdown) {
  buildTime_ = std::move(countdown);
  timeLabel->SetText(buildTime_);
}

void ButtonWithTime::SetTimeSeconds(int seconds) {
  constexpr float lift = 20;
  timeSeconds_ = seconds;
  ShowPart(timerContainer, seconds > 0);
  Engine::RectTransform& label = buttonLabel->Rectangle();
  // With 90 seconds the label moves to 20 to make room for the timer, with 0 it returns to 0. Its
  // x is kept.
  label.SetAnchoredPosition({label.AnchoredPosition().x, seconds > 0 ? lift : 0});
}

void ButtonWithTime::SetInteractable(bool interactable) {
  isInteractable_ = interactable;
  if (auto* button = Object().Get<Engine::Button>()) button->SetInteractable(interactable);
  if (auto* behaviour = Object().Get<ButtonBehaviour>()) behaviour->SetIsEnable(interactable);
  if (ColorManager) ColorManager->ApplyColorScheme(interactable ? 0 : 1);
  if (Bg) Bg->Sprite = interactable ? BgActive : BgInactive;
}

}  // namespace Game
