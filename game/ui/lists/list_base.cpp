/*
 * Matches the cells below content to the rows by index, and tells the screen through events which
 * cell to fill and which row was tapped, selected or deselected. SetTotalCount reuses cells, adds
 * missing ones from the template and hides the rest, while RefreshCells destroys the rest. Taps
 * and SetSelectedIndexes both go through Select and Deselect, which change the selection before
 * they raise their event, so listeners see the new state.
 */
#include "game/ui/lists/list_base.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/buttons/button_behaviour.h"

namespace Game {

// Whoever fills a cell may set the count again, so the loops ask for everything anew.
void ListBase::SetTotalCount(int count) {
  // A count of -1 leaves the cells as they look, though no index is in range any more. Other
  // negative counts hide them all, as 0 does.
  constexpr int leavesCells = -1;
  totalCount_ = count;
  if (count != leavesCells) {
    for (int index = std::max(count, 0); index < CellCount(); ++index) CellAt(index).SetActive(false);
  }
  selectedIndexes_.clear();
  if (!CellTemplate) return;
  for (int index = 0; index < totalCount_; ++index) Fill(index);
}

void ListBase::Fill(int index) {
  // Rows are filled from 0 upwards, so one new cell is enough to reach the index.
  if (index >= CellCount()) AddCell(index);
  AskForData(index);
  // Looked up again, since the listener may have lowered the count; then the row is gone and its
  // cell is not shown.
  if (Engine::GameObject* cell = GetItemByDataIndex(index)) cell->SetActive(true);
}

void ListBase::AskForData(int index) {
  CellAt(index).Name = Engine::Format("Item_{0}", index);  // not what it showed before
  Tell(OnItemData, index);
}

void ListBase::AddCell(int index) {
  Engine::GameObject& cell = Engine::Instantiate(*CellTemplate, &*content);
  if (auto* button = cell.Get<Engine::Button>()) {
    button->Clicked.Clear();  // its own click too: a selection has the list's sound
    // The captured index stays right because RefreshCells removes cells from the end.
    button->Clicked.Subscribe(*this, [this, index] { Tap(index); });
  }
}

void ListBase::RefreshCells() {
  if (!IsActive()) return;
  for (int index = 0; GetItemByDataIndex(index); ++index) AskForData(index);
  // Goes backwards, so that the indexes still to be visited don't shift as cells vanish.
  for (int index = CellCount() - 1; index >= std::max(totalCount_, 0); --index) Engine::DestroyNow(CellAt(index));
}

Engine::GameObject* ListBase::GetItemByDataIndex(int index) const {
  return IsIndexOutOfRange(index) || index >= CellCount() ? nullptr : &CellAt(index);
}

std::vector<Engine::GameObject*> ListBase::GetAllItem() const {
  std::vector<Engine::GameObject*> cells;
  for (int index = 0; Engine::GameObject* cell = GetItemByDataIndex(index); ++index) cells.push_back(cell);
  return cells;
}

int ListBase::SelectedIndex() const {
  return selectedIndexes_.empty() ? INVALID_INDEX : selectedIndexes_.front();
}

void ListBase::SetSelectedIndexes(std::vector<int> indexes) {
  while (!selectedIndexes_.empty()) Deselect(selectedIndexes_.begin());
  // The cut comes before negative indexes are skipped: with room for one, {-1, 4} becomes {-1} and
  // selects nothing.
  indexes.resize(std::min(indexes.size(), static_cast<size_t>(std::max(MaxSelectableItems, 0))));
  for (const int index : indexes) {
    if (index >= 0) Select(index);
  }
}

void ListBase::Tap(int index) {
  // Raised for every tap, even one that leaves the selection as it was.
  Tell(OnItemTap, index);
  if (MaxSelectableItems < 1) return;
  if (const auto place = std::ranges::find(selectedIndexes_, index); place != selectedIndexes_.end()) {
    if (DeselectWhenSelected) Deselect(place);
    return;
  }
  if (std::ssize(selectedIndexes_) >= MaxSelectableItems) {
    if (!DeselectOldest) return;
    // With room for two and rows 3 and 5 selected, a tap on 8 drops 3 and leaves 5 and 8.
    Deselect(selectedIndexes_.begin());
  }
  Select(index);
}

void ListBase::Select(int index) {
  selectedIndexes_.push_back(index);
  PlayUISound(ItemSelectSnd);
  Tell(OnItemSelect, index);
}

void ListBase::Deselect(std::vector<int>::iterator place) {
  // Copied before the erase, which makes the iterator invalid.
  const int index = *place;
  selectedIndexes_.erase(place);
  Tell(OnItemDeselect, index);
}

void ListItemBase::OnCreated() {
  buttonBehavior = Object().Get<ButtonBehaviour>();
}

}  // namespace Game
