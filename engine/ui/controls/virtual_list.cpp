/*
 * Shows a long list with few objects. Start keeps the builder and SetCount sizes the content;
 * scrolling, a resized viewport and MoveTo then all lead to Refresh, which works out the indexes
 * in sight, switches off rows that left and calls the builder for those that came. The builder
 * fetches its objects from NewRow, which prefers a switched-off row. OnAdded must have run before,
 * since it finds the scroll view that the rest measures by.
 */
#include "engine/ui/controls/virtual_list.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/base/numbers.h"
#include "engine/scene/scene.h"

namespace Engine {

void VirtualList::OnAdded() {
  UiComponent::OnAdded();
  view_ = Object().Get<ScrollView>();
  view_->Scrolled.Subscribe<&VirtualList::Refresh>(*this);
  view_->DragEnded.Subscribe<&VirtualList::OnDragEnded>(*this);
  view_->Viewport().SizeChanged.Subscribe(*this, [this] { Refresh(); });
}

void VirtualList::Start(int count, Builder builder) {
  builder_ = std::move(builder);
  SetCount(count);
}

GameObject& VirtualList::NewRow(std::string_view templateName) {
  for (const auto& [name, row] : made_) {
    if (name != templateName || !row || row->IsActiveSelf()) continue;
    row->SetActive(true);
    return *row;
  }
  const std::string address = TemplatePrefix + std::string(templateName);
  const std::shared_ptr<Template> from = Catalogue::Find<Template>(address);
  if (!from) throw std::invalid_argument("There is no template for rows called " + address);
  GameObject& row = Instantiate(*from, &view_->Content().Object());
  made_.push_back({std::string(templateName), row});
  return row;
}

void VirtualList::SetCount(int count, bool goesToStart) {
  // With a count of 0 no index is in range, so Refresh switches off all shown rows and NewRow can
  // hand them out again for the new content.
  count_ = 0;
  Refresh();
  Layouts::Update();
  count_ = count;
  view_->IsEndless = count == endless;

  RectTransform& content = view_->Content();
  // Ten rows of 64 with gaps of 8 take 10 * 72 - 8 = 712, as no gap follows the last. The place is
  // read here because SetOffsets below moves the content.
  const float length = std::max(0.f, static_cast<float>(count) * Stride() - Gap), passed = Passed();
  const bool isRow = Direction() == Horizontal;
  content.SetAnchors(isRow ? Anchor::bottomLeft : Anchor::topLeft, isRow ? Anchor::topLeft : Anchor::topRight);
  content.SetOffsets({0, isRow ? 0 : -length}, {isRow ? length : 0, 0});
  MoveTo(0, goesToStart ? 0 : -passed);
}

void VirtualList::MoveTo(int index, float offset) {
  float passed = static_cast<float>(index) * Stride() - offset;
  const float farthest = std::max(0.f, view_->Content().Size()[Direction()] - ViewLength());
  if (count_ != endless) passed = std::clamp(passed, 0.f, farthest);
  view_->StopMovement();
  view_->Content().SetAnchoredPosition(-Along(passed));
  Refresh();
}

GameObject* VirtualList::ShownRow(int index) const {
  return ValueOrNone(shown_, index).Get();
}

void VirtualList::SetSnapTarget(int index) {
  // With rows of 64, a stride of 72 and a view of 300, row 5 goes to 360 - 118 = 242, so that its
  // middle, 392, is in the middle of the view.
  view_->GlideTo(-Along(static_cast<float>(index) * Stride() + (RowLength - ViewLength()) / 2));
}

void VirtualList::OnDragEnded() {
  constexpr float runOnSeconds = 0.2f;
  // The content moves against Along when the list advances, hence the minus: the row is chosen
  // where the list would be after running on.
  if (Snaps) SetSnapTarget(IndexInMiddle(Passed() - glm::dot(view_->Velocity(), Along(runOnSeconds))));
}

Vector2 VirtualList::Along(float distance) const {
  return Direction() == Horizontal ? Vector2(distance, 0) : Vector2(0, -distance);
}

int VirtualList::IndexInMiddle(float passed) const {
  const int index = RoundToInteger((passed + (ViewLength() - RowLength) / 2) / Stride());
  return count_ == endless ? index : std::clamp(index, 0, std::max(0, count_ - 1));
}

void VirtualList::Refresh(Vector2) {
  if (!builder_) return;
  int first = ToInteger(std::floor(Passed() / Stride()));
  int end = ToInteger(std::ceil((Passed() + ViewLength()) / Stride()));
  if (count_ != endless) {
    first = std::max(first, 0);
    end = std::min(end, count_);
  }
  // Rows that left go first, so that the builder can reuse them in the loop below.
  std::erase_if(shown_, [&](const auto& row) {
    const bool hasLeft = row.first < first || row.first >= end;
    if (hasLeft && row.second) row.second->SetActive(false);
    return hasLeft;
  });
  for (int index = first; index < end; ++index) {
    // The entry stays even if the builder gives no row, so it isn't asked again until the index
    // has left the view.
    if (shown_.try_emplace(index).second) Build(index);
  }
  const std::optional<int> snapped = Snaps && count_ != 0 ? std::optional(IndexInMiddle(Passed())) : std::nullopt;
  // The new index is stored before the event, so handlers already read it from SnappedIndex.
  if (std::exchange(snapped_, snapped) != snapped && snapped) SnapChanged.Raise();
}

void VirtualList::Build(int index) {
  GameObject* row = builder_(index);
  if (!row) return;
  shown_[index] = row;
  RectTransform& rectangle = RectTransform::Of(*row);
  const Vector2 start = Along(static_cast<float>(index) * Stride()), end = start + Along(RowLength);
  const bool isRow = Direction() == Horizontal;
  rectangle.SetAnchors(isRow ? Anchor::bottomLeft : Anchor::topLeft, isRow ? Anchor::topLeft : Anchor::topRight);
  rectangle.SetOffsets(glm::min(start, end), glm::max(start, end));
}

}  // namespace Engine
