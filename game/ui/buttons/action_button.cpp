/*
 * Adds a corner word, a highlight, pressed colours and a disabled look to the common button.
 * Pointer events change the colour scheme first and then go on to ButtonBehaviour, which does the
 * squeezing.
 */
#include "game/ui/buttons/action_button.h"

#include "game/core/localization/localization_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void ButtonWidget::SetStringID(std::string key) {
  stringID_ = std::move(key);
  TagTxt->SetText(LocalizationManager::Localize(stringID_));
}

void ActionButton::OnCreated() {
  // The corner word starts hidden, so a screen has to show it after creation.
  HideWidget();
  ButtonBehaviour::OnCreated();
}

void ActionButton::ShowWidget() {
  ShowPart(Widget, true);
}

void ActionButton::HideWidget() {
  ShowPart(Widget, false);
}

void ActionButton::SetIsHighlight(bool highlight) {
  isHighlight_ = highlight;
  TintPart(ButtonLabel, highlight ? highlightColor : regularColor);
}

void ActionButton::SetIsEnable(bool enable) {
  ButtonBehaviour::SetIsEnable(enable);
  auto* group = Object().Get<Engine::CanvasGroup>();
  // Without a canvas group only the base's state changes, and the backgrounds stay as they are.
  if (!group) return;
  ShowPart(DisableBg, !enable);
  // The alpha is overwritten, so a background that was half transparent comes back opaque.
  if (MainBg) MainBg->Color.a = enable ? 1 : 0;
  // The whole group pales only if no background can show the state.
  if (!DisableBg && !MainBg) group->Alpha = enable ? 1 : 0.5f;
  group->IsInteractable = group->TakesRaycasts = enable;
}

void ActionButton::OnPointerDown(const Engine::PointerEvent& event) {
  ShowPressed(true);
  ButtonBehaviour::OnPointerDown(event);
}

void ActionButton::OnPointerUp(const Engine::PointerEvent& event) {
  ShowPressed(false);
  ButtonBehaviour::OnPointerUp(event);
}

void ActionButton::OnPointerExit(const Engine::PointerEvent& event) {
  ShowPressed(false);
  ButtonBehaviour::OnPointerExit(event);
}

void ActionButton::ShowPressed(bool pressed) const {
  if (ColorManager) ColorManager->ApplyColorScheme(pressed ? 1 : 0);
}

}  // namespace Game
