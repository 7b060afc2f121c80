#pragma once

#include "engine/animation/ease.h"
#include "game/ui/menus/menu.h"

namespace Engine {
class Button;
class CanvasGroup;
}  // namespace Engine

namespace Game {

class RewardsList;

// A popup that presents something step by step, in place of sliding in: its body unfolds, its content fades in, its
// cells pop up, and then its button comes.
class UnfoldingPopup : public Popup {
 public:
  Engine::Ref<Engine::GameObject> MainContainerTransform;
  Engine::Ref<Engine::CanvasGroup> ContentCanvasGroup;
  Engine::Ref<Engine::CanvasGroup> ConfirmGroup;  // around the button; it comes to rest at the anchored height 0
  Engine::Ref<Engine::Button> ConfirmButton;
  Engine::Ref<Engine::Button> OutsideButton;  // all around the body
  Engine::EaseOrCurve PopupOpenCurve = Engine::Ease::OutBack;

 protected:
  static constexpr float stepSeconds = 0.25f;

  void Unfold();
  virtual void OnContentShown() = 0;
  void CountOut(RewardsList& list);

 private:
  void ShowConfirmButton();

  Engine::Ref<RewardsList> counting_;
};

}  // namespace Game
