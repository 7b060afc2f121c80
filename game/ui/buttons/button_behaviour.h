#pragma once

#include <memory>
#include <string>

#include "engine/animation/ease.h"
#include "engine/ui/controls/button.h"

namespace Game {

struct GenericPopupData;

// Squeezes an object, and lets it go again.
class ButtonBounce final : public Engine::Component {
 public:
  enum class States { Pressed, Released, Bounce };

  Engine::Ref<Engine::GameObject> target;
  Engine::EaseOrCurve PressCurve = Engine::usualEase, ReleaseCurve = Engine::usualEase;
  float PressDuration = 0.11f, ReleaseDuration = 0.11f, BounceDuration = 0.11f;

  void GotoState(States state);
};

// What every button of the game does: it gives under the finger and sounds. An override calls its base.
class ButtonBehaviour : public Engine::Component,
                        public Engine::IPressHandler,
                        public Engine::IHoverHandler,
                        public Engine::IClickHandler {
 public:
  std::string ButtonClickSnd = "SelectItem";
  std::shared_ptr<GenericPopupData> data;  // for a screen to attach

  Engine::Button* ButtonComponent();  // that of its object; may be none
  virtual bool IsEnable() const { return isEnable_; }
  virtual void SetIsEnable(bool enable);  // one that is held stays squeezed: see ForceRelease
  void ForceRelease();

  void CloseMenu();
  void CloseChat();

  virtual void button_onClick();
  void OnPointerDown(const Engine::PointerEvent&) override;
  void OnPointerUp(const Engine::PointerEvent&) override;
  void OnPointerEnter(const Engine::PointerEvent&) override;
  void OnPointerExit(const Engine::PointerEvent&) override;
  void OnPointerClick(const Engine::PointerEvent&) override {}  // the click comes through the button

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

  Engine::Ref<Game::ButtonBounce> ButtonBounce;  // may be none
  bool buttonIsDown = false;

 private:
  void Squeeze(bool squeezed);

  Engine::Ref<Engine::Button> buttonComponent_;
  bool isEnable_ = true;
};

}  // namespace Game
