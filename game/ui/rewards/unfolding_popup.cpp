/*
 * Drives the steps of a popup that unfolds. Unfold starts the body's scaling, whose end starts the
 * fade of the content, whose end calls OnContentShown. From there CountOut can run the list's
 * animation, and the end of that brings the button.
 */
#include "game/ui/rewards/unfolding_popup.h"

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/ui_tweens.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game {

// It may be pushed again at any of its steps.
void UnfoldingPopup::Unfold() {
  // Tweens left from an earlier push would go on changing the values that are reset below.
  Engine::Tweens::Kill(*MainContainerTransform);
  Engine::Tweens::Kill(*ContentCanvasGroup);
  Engine::Tweens::Kill(*ConfirmGroup);
  ConfirmGroup->Alpha = 0;
  ContentCanvasGroup->Alpha = 0;
  MainContainerTransform->Transform.SetLocalScale({1, 0, 1});

  const auto showContent = [this] {
    Engine::UiTweens::Fade(
        *ContentCanvasGroup, 1,
        {.Seconds = stepSeconds, .Ease = Engine::Ease::OutQuart, .OnComplete = [this] { OnContentShown(); }});
  };
  Engine::Tweens::Scale(*MainContainerTransform, 1.f,
                        {.Seconds = 0.35f, .Ease = PopupOpenCurve, .OnComplete = showContent});
}

void UnfoldingPopup::CountOut(RewardsList& list) {
  if (list.ChildCount() == 0) return ShowConfirmButton();
  // Subscribes only when the list differs from the last one; otherwise a second push would bring
  // the button twice.
  if (std::exchange(counting_, list) != &list) list.AnimComplete.Subscribe<&UnfoldingPopup::ShowConfirmButton>(*this);
  list.AnimateList();
}

void UnfoldingPopup::ShowConfirmButton() {
  const Engine::TweenOptions arrival{.Seconds = stepSeconds, .Ease = Engine::Ease::OutQuart};
  Engine::RectTransform& place = ConfirmGroup->Rectangle();
  // From rest at 0 the button jumps to -200, then moves back to 0 while it fades in.
  place.SetAnchoredPosition(place.AnchoredPosition() - Engine::Vector2(0, 200));
  Engine::UiTweens::MoveY(place, 0, arrival);
  Engine::UiTweens::Fade(*ConfirmGroup, 1, arrival);
}

}  // namespace Game
