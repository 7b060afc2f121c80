#include "content/theme/button_feel.h"

#include "engine/animation/tweens.h"
#include "engine/sound/sound.h"
#include "engine/ui/graphics/image.h"

namespace Game::Theme {

void ButtonFeel::OnCreated() {
  button_ = Object().Get<Engine::Button>();
  button_->Clicked.Subscribe<&ButtonFeel::OnClicked>(*this);
  button_->InteractableChanged.Subscribe<&ButtonFeel::ShowInteractable>(*this);
  if (!button_->IsInteractable()) ShowInteractable();
}

void ButtonFeel::OnDisabled() {
  isHeld_ = false;
  Squeeze(false);
  LightUp(false);
}

void ButtonFeel::OnPointerDown(const Engine::PointerEvent&) {
  isHeld_ = button_->IsUsable();
  Squeeze(isHeld_);
}

void ButtonFeel::OnPointerUp(const Engine::PointerEvent&) {
  isHeld_ = false;
  Squeeze(false);
}

void ButtonFeel::OnPointerEnter(const Engine::PointerEvent& event) {
  LightUp(event.Pointer == Engine::PointerEvent::mouse && button_->IsUsable());
  Squeeze(isHeld_);
}

void ButtonFeel::OnPointerExit(const Engine::PointerEvent&) {
  LightUp(false);
  Squeeze(false);
}

void ButtonFeel::OnClicked() {
  Engine::Sound::Post(Sound, Object());
}

void ButtonFeel::ShowInteractable() {
  const bool isOn = button_->IsInteractable();
  auto* group = Object().Get<Engine::CanvasGroup>();
  (group ? *group : Object().Add<Engine::CanvasGroup>()).Alpha = isOn ? 1 : DisabledFace ? 0.8f : 0.5f;
  if (DisabledFace) Object().Get<Engine::Image>()->OverrideSprite = isOn ? nullptr : DisabledFace;
  if (!isOn) LightUp(false);
}

void ButtonFeel::Squeeze(bool squeezed) {
  if (!Gives || std::exchange(isSqueezed_, squeezed) == squeezed) return;
  constexpr float giving = 10, most = 0.1f;  // wide buttons give no more units than narrow ones
  const float scale = squeezed ? 1 - std::min(most, giving / std::max(button_->Rectangle().Width(), 1.f)) : 1;
  Engine::Transform& transform = Object().Transform;
  Engine::Tweens::Kill(*this);
  Engine::Tweens::Value(
      *this, [&transform] { return transform.LocalScale().x; },
      [&transform](float now) { transform.SetLocalScale({now, now, 1}); }, scale,
      {.Seconds = squeezed ? 0.06f : 0.22f,
       .Ease = squeezed ? Engine::Ease::OutQuad : Engine::Ease::OutBack,
       .IgnoresTimeScale = true});
}

// The game may have tinted the face meanwhile: then its colour stays.
void ButtonFeel::LightUp(bool lit) {
  constexpr Engine::Color plain, brighter{1.12f, 1.12f, 1.12f, 1};
  auto* face = Object().Get<Engine::Image>();
  if (face && face->Color == (lit ? plain : brighter)) face->Color = lit ? brighter : plain;
}

}  // namespace Game::Theme
