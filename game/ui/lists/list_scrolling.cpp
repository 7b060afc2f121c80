/*
 * Serves lists that scroll: it fades signs at the edges behind which content is hidden, moves a
 * long list to its selected row, and works out where the content must stand to bring a child or
 * row into view. The indicator refreshes at the start, on each scroll, and when its view is
 * switched on or off.
 */
#include "game/ui/lists/list_scrolling.h"

#include <algorithm>
#include <utility>

namespace Game {

void ListScrollIndicator::OnStarted() {
  ScrollRect->Scrolled.Subscribe<&ListScrollIndicator::Refresh>(*this);
  Refresh();
}

// A view that is switched off tells nothing.
void ListScrollIndicator::OnLateFrame() {
  // The exchange stores the present state and returns that of the last frame, so the signs refresh
  // just when it changes.
  if (std::exchange(wasEnabled_, ScrollRect->IsEnabled()) != ScrollRect->IsEnabled()) Refresh();
}

void ListScrollIndicator::Refresh(Engine::Vector2) {
  const Engine::Vector2 position = ScrollRect->Content().AnchoredPosition();
  // For content 1000 wide in a view of 400, the excess is 600. At position x = -50, 50 are hidden
  // on the left and 550 on the right; with a threshold of 100 the left sign has alpha 0.5 and the
  // right one 1.
  const Engine::Vector2 excess = ScrollRect->Content().Size() - ScrollRect->Viewport().Size();
  Fade(LeftIndicator, -position.x);
  Fade(RightIndicator, excess.x + position.x);
  Fade(TopIndicator, position.y);
  Fade(BottomIndicator, excess.y - position.y);
}

void ListScrollIndicator::Fade(const Engine::Ref<Engine::CanvasGroup>& indicator, float hiddenLength) const {
  if (!indicator) return;
  // The lower bound of 1 prevents a division by zero.
  const float share = hiddenLength / static_cast<float>(std::max(Treshold, 1));
  indicator->Alpha = ScrollRect->IsEnabled() ? std::clamp(share, 0.f, 1.f) : 0;
  // A sign that has faded out must not catch taps meant for what lies under it.
  indicator->TakesRaycasts = indicator->Alpha > 0;
}

void ListManager::SelectItem(int index) {
  // The list moves only if the index differs from the one held.
  if (std::exchange(SelectedItem, index) != index) LoopList->MoveTo(index);
}

Engine::Vector2 ScrollRectExtensions::GetSnapToPositionToBringChildIntoView(const Engine::ScrollView& scrollView,
                                                                            const Engine::GameObject& child) {
  // Positions are read below, so pending layout changes have to be applied first.
  Engine::Layouts::Update();
  return -Engine::Vector2(scrollView.Content().Object().Transform.LocalPosition() + child.Transform.LocalPosition());
}

void ScrollRectExtensions::JumpToRow(Engine::ScrollView& scrollView, int index, float placeInView) {
  Engine::Layouts::Update();
  // Otherwise movement left from a swipe could carry the list on from its new place.
  scrollView.StopMovement();
  Engine::RectTransform& content = scrollView.Content();
  const auto& rows = content.Object().Children();
  if (index < 0 || index >= std::ssize(rows)) return;
  const auto placeOf = [&](int row) { return rows[static_cast<size_t>(row)]->Transform.LocalPosition().x; };
  // The row's middle, measured from the left edge of the first row, whose width stands for that of
  // the others. With rows 100 wide and no gaps, row 5 has its middle at 550.
  const float middle = placeOf(index) - placeOf(0) + Engine::RectTransform::Of(*rows.front()).Width() / 2;
  const float viewWidth = scrollView.Viewport().Width();
  // In a view of 400 with placeInView 0.5, that row gives 550 - 200 = 350. Row 0 would give -150,
  // which becomes 0; the upper bound keeps the end of the content from leaving the view's edge.
  const float passed = std::clamp(middle - placeInView * viewWidth, 0.f, std::max(0.f, content.Width() - viewWidth));
  content.SetAnchoredPosition({-passed, content.AnchoredPosition().y});
}

}  // namespace Game
