#pragma once

#include "engine/ui/controls/scroll_view.h"

namespace Engine {

// Makes pages of the children of a scroll view's content: side by side, each as large as the view, which comes to
// rest on one of them. The scroll view on its object must be there first.
class ScrollSnap final : public UiComponent {
 public:
  int PageCount() const { return static_cast<int>(view_->Content().Object().Children().size()); }
  void AddPage(GameObject& page);
  void RemovePage(int index);  // destroys it
  void RemoveAllPages();
  void Refresh();  // after the content's children were changed in another way

  int Page() const { return page_; }
  void GoToPage(int index);

 private:
  void OnAdded() override;
  void OnDragEnded();
  Vector2 PositionOf(int page) const { return {-view_->Viewport().Width() * static_cast<float>(page), 0}; }

  Ref<ScrollView> view_;
  int page_ = 0;
};

}  // namespace Engine
