#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/game_object.h"

namespace Engine {
class Template;
}

namespace Game {

class ButtonBehaviour;

struct ListEventData {
  Engine::Ref<Engine::GameObject> Cell;  // none for an index without a row
  int ItemIndex = 0;
};
using ListEvents = Engine::Event<const ListEventData&>;

// One cell for each row, and a selection among them. It has no data: its screen says how many rows there are, and
// fills each cell when it is asked to, and names it after what it shows: by that name, scripts tap it. Cells that are
// left over stay hidden, for a longer list.
class ListBase final : public Engine::Component {
 public:
  static constexpr int INVALID_INDEX = std::numeric_limits<int>::min();

  Engine::Ref<Engine::GameObject> content;  // its children are the cells
  std::shared_ptr<Engine::Template> CellTemplate;
  int MaxSelectableItems = 1;
  bool DeselectWhenSelected = false;
  bool DeselectOldest = true;  // else a tap selects nothing while the selection is full
  std::string ItemSelectSnd = "SelectItem";
  ListEvents OnItemData, OnItemTap, OnItemTapAndHold, OnItemSelect, OnItemDeselect;

  int TotalCount() const { return totalCount_; }
  void SetTotalCount(int count);  // fills every row anew, and drops the selection without a word
  void RefreshCells();            // the same with the selection kept; the cells that are left over go

  int SelectedIndex() const;  // the oldest one, or INVALID_INDEX
  void SetSelectedIndex(int index) { SetSelectedIndexes({index}); }
  std::vector<int> SelectedIndexes() const { return selectedIndexes_; }
  void SetSelectedIndexes(std::vector<int> indexes);  // deselects all first; indexes below 0 select nothing

  bool IsIndexOutOfRange(int index) const { return index < 0 || index >= totalCount_; }
  Engine::GameObject* GetItemByDataIndex(int index) const;
  std::vector<Engine::GameObject*> GetAllItem() const;

  void TapAndHold(int index) { Tell(OnItemTapAndHold, index); }  // for a cell that knows the gesture

 private:
  int CellCount() const { return static_cast<int>(content->Children().size()); }
  Engine::GameObject& CellAt(int index) const { return *content->Children()[static_cast<size_t>(index)]; }
  void Fill(int index);
  void AskForData(int index);
  void AddCell(int index);
  void Tap(int index);
  void Select(int index);
  void Deselect(std::vector<int>::iterator place);
  void Tell(const ListEvents& event, int index) const { event.Raise({GetItemByDataIndex(index), index}); }

  int totalCount_ = 0;
  std::vector<int> selectedIndexes_;  // the oldest first
};

// What the cells of lists derive from.
class ListItemBase : public Engine::Component {
 public:
  Engine::Ref<ButtonBehaviour> buttonBehavior;  // that of its object

 protected:
  void OnCreated() override;
};

}  // namespace Game
