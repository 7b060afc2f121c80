/*
 * Changes a button's look on two signals, the mouse and the button's interactable state. Both end
 * in LightUp, which swaps the face between two fixed colours, while ShowInteractable also sets the
 * opacity or the sprite.
 */
#include "content/theme/button_feel.h"

#include "engine/ui/graphics/image.h"

namespace Game::Theme {

void ButtonFeel::OnCreated() {
  button_ = Object().Get<Engine::Button>();
  button_->InteractableChanged.Subscribe<&ButtonFeel::ShowInteractable>(*this);
  // The event reports changes alone, so a button that starts switched off needs this first call.
  if (!button_->IsInteractable()) ShowInteractable();
}

void ButtonFeel::OnPointerEnter(const Engine::PointerEvent& event) {
  LightUp(event.Pointer == Engine::PointerEvent::mouse && button_->IsUsable());
}

void ButtonFeel::ShowInteractable() {
  constexpr float legible = 0.68f;
  const bool isOn = button_->IsInteractable();
  if (!isOn) LightUp(false);
  if (!Pales) return;
  // A DisabledFace shows the state by itself, so opacity then stays at 1 instead of falling to
  // 0.68.
  auto* group = Object().Get<Engine::CanvasGroup>();
  (group ? *group : Object().Add<Engine::CanvasGroup>()).Alpha = isOn || DisabledFace ? 1 : legible;
  if (DisabledFace) Object().Get<Engine::Image>()->OverrideSprite = isOn ? nullptr : DisabledFace;
}

// The game may have tinted the face meanwhile: then its colour stays.
void ButtonFeel::LightUp(bool lit) {
  constexpr Engine::Color plain, brighter{1.12f, 1.12f, 1.12f, 1};
  auto* face = Object().Get<Engine::Image>();
  if (face && face->Color == (lit ? plain : brighter)) face->Color = lit ? brighter : plain;
}

}  // namespace Game::Theme
