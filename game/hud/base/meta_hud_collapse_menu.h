/*
 * Folds a group of buttons in and out and tells listeners when it closes. One flag drives the
 * button's badge, the input and the animation together.
 */
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/ui/buttons/action_button.h"

namespace Game {

// The buttons of the base's HUD that are folded away.
class MetaHudCollapseMenu final : public Engine::Component {
 public:
  Engine::Ref<Engine::Animator> CollapseAnimator;
  Engine::Ref<Engine::CanvasGroup> ContentCanvasGroup;
  Engine::Ref<ActionButton> btn_collapseMenu;
  Engine::Event<> Closed;

  bool IsOpen() const { return isOpen_; }

  void TriggerOpenCloseCollapseMenu() {
    // The flag turns before Closed is raised, so a listener that asks IsOpen gets false.
    isOpen_ = !isOpen_;
    isOpen_ ? btn_collapseMenu->HideWidget() : Closed.Raise();
    ContentCanvasGroup->IsInteractable = ContentCanvasGroup->TakesRaycasts = isOpen_;
    CollapseAnimator->Play(isOpen_ ? "OpenCollapseMenu" : "CloseCollapseMenu");
  }

 private:
  bool isOpen_ = false;
};

}  // namespace Game
