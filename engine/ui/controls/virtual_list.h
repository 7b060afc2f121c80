#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_view.h"

namespace Engine {

// A list of any length that has objects only for the rows in sight, and uses them again as they leave it.
// It runs in the direction of the scroll view on its object, which must be there first.
class VirtualList final : public UiComponent {
 public:
  static constexpr int endless = -1;  // in both directions: indexes may be below 0

  float RowLength = 64;
  float Gap = 0;
  std::string TemplatePrefix;  // before the names that NewRow is given

  // The builder fills a row from NewRow and answers it, or none.
  using Builder = std::function<GameObject*(int index)>;
  void Start(int count, Builder builder);
  bool IsStarted() const { return builder_ != nullptr; }
  GameObject& NewRow(std::string_view templateName);  // throws std::invalid_argument for an unknown one

  int Count() const { return count_; }
  void SetCount(int count, bool goesToStart = true);  // all rows are built anew
  void MoveTo(int index, float offset = 0);           // so that the row stands that far from the start of the view

  GameObject* ShownRow(int index) const;
  const std::map<int, Ref<GameObject>>& ShownRows() const { return shown_; }  // none where the builder had none
  ScrollView& Scroller() const { return *view_; }
  bool IsDragging() const { return view_->IsDragging(); }

  // One that snaps comes to rest with a row in its middle.
  bool Snaps = false;
  std::optional<int> SnappedIndex() const { return snapped_; }  // the row that is nearest to the middle
  void SetSnapTarget(int index);
  Event<> SnapChanged;

 private:
  struct MadeRow {
    std::string TemplateName;
    Ref<GameObject> Object;
  };

  void OnAdded() override;
  void OnDragEnded();
  void Refresh(Vector2 = {});
  void Build(int index);
  Axis Direction() const { return view_->ScrollsHorizontally ? Horizontal : Vertical; }
  Vector2 Along(float distance) const;  // towards later rows
  float Stride() const { return RowLength + Gap; }
  float Passed() const { return -glm::dot(view_->Content().AnchoredPosition(), Along(1)); }
  float ViewLength() const { return view_->Viewport().Size()[Direction()]; }
  int IndexInMiddle(float passed) const;

  Ref<ScrollView> view_;
  Builder builder_;
  int count_ = 0;
  std::map<int, Ref<GameObject>> shown_;
  std::vector<MadeRow> made_;
  std::optional<int> snapped_;
};

}  // namespace Engine
