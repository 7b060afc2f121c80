/*
 * Lays pages out in a row inside a scroll view's content and makes the view glide to one of them.
 * A change in the pages or in the viewport's size leads to Refresh, which sizes the content,
 * places the pages and glides to the current page again. The end of a drag picks the page from the
 * position and the speed.
 */
#include "engine/ui/controls/scroll_snap.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace Engine {

void ScrollSnap::OnAdded() {
  UiComponent::OnAdded();
  view_ = Object().Get<ScrollView>();
  view_->ScrollsHorizontally = true;
  view_->ScrollsVertically = false;
  view_->DragEnded.Subscribe<&ScrollSnap::OnDragEnded>(*this);
  view_->Viewport().SizeChanged.Subscribe<&ScrollSnap::Refresh>(*this);
}

void ScrollSnap::AddPage(GameObject& page) {
  page.SetParent(&view_->Content().Object(), GameObject::Keep::LocalPlacement);
  Refresh();
}

void ScrollSnap::RemovePage(int index) {
  if (index < 0 || index >= PageCount()) return;
  DestroyNow(*view_->Content().Object().Children()[index]);
  Refresh();
}

// Goes backwards, so that a removal doesn't shift the indices still to come.
void ScrollSnap::RemoveAllPages() {
  for (int index = PageCount() - 1; index >= 0; --index) RemovePage(index);
}

void ScrollSnap::Refresh() {
  const Vector2 size = view_->Viewport().Size();
  view_->Content().SetSize({size.x * static_cast<float>(PageCount()), size.y});
  for (int index = 0; index < PageCount(); ++index) {
    RectTransform& page = RectTransform::Of(*view_->Content().Object().Children()[index]);
    // The content moves left to show a later page, so the page's corner is the opposite of that
    // position. At a width of 300, page 2 starts at 600 and is seen with the content at -600.
    const Vector2 corner = -PositionOf(index);
    page.SetAnchors(Anchor::bottomLeft, Anchor::bottomLeft);
    page.SetOffsets(corner, corner + size);
  }
  GoToPage(page_);
}

void ScrollSnap::GoToPage(int index) {
  // The inner maximum keeps the upper bound at 0 when there are no pages, as clamp needs bounds in
  // order.
  index = std::clamp(index, 0, std::max(0, PageCount() - 1));
  view_->GlideTo(PositionOf(index));
  page_ = index;
}

void ScrollSnap::OnDragEnded() {
  constexpr float runOnSeconds = 0.25f;
  const float width = view_->Viewport().Width(), passed = -view_->Content().AnchoredPosition().x;
  // At a width of 300, with 340 passed and a velocity of -1000, the run-on of 250 is cut to 150.
  // 490 / 300 is about 1.63, which rounds to page 2.
  const float runOn = std::clamp(-view_->Velocity().x * runOnSeconds, -width / 2, width / 2);  // a flick turns one page
  GoToPage(RoundToInteger((passed + runOn) / width));
}

}  // namespace Engine
