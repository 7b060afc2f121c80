/*
 * Drives a list of 40-high rows through its public calls and through taps, and compares what it
 * reports with an expected text. The fixture turns the fill, tap, select and deselect events into
 * words in one shared log, so a single comparison checks both which events came and in what order.
 * Reading the log with Told() also empties it, so each comparison covers what happened since the
 * last one.
 */
#include "game/ui/lists/list_base.h"
#include "game/ui/lists/list_scrolling.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

class Lists : public WidgetFixture {
 protected:
  Lists() {
    Listen(list.OnItemData, "fill");
    Listen(list.OnItemTap, "tap");
    Listen(list.OnItemSelect, "select");
    Listen(list.OnItemDeselect, "deselect");
  }
  void Listen(ListEvents& event, std::string word) {
    // The word is copied into the handler, since the subscription outlives this call.
    event.Subscribe(list, [=, this](const ListEventData& row) {
      told.push_back(Format("{0} {1}{2}", word, row.ItemIndex, row.Cell ? "" : " without a cell"));
    });
  }
  std::string TapRows(std::initializer_list<int> rows) {
    told.clear();
    // A row without a cell cannot be tapped: the result is dereferenced unchecked.
    for (const int row : rows) Tap(MiddleOf(*list.GetItemByDataIndex(row)));
    return Told();
  }

  ListBase& list = Make<ListBase>([](const Theme::Piece& column) {
    return Theme::WithScrollHints(column.List()).Listing([](GameObject& root) { Theme::ListRow(root).Height(40); });
  });
};

TEST_F(Lists, CellsAreUsedAgainAndOnlyARefreshDestroysThem) {
  list.SetTotalCount(3);
  const Ref<GameObject> last = list.GetItemByDataIndex(2);
  EXPECT_EQ(last->Name, "Item_2");
  list.SetSelectedIndex(1);
  list.SetTotalCount(2);
  // Shortening the list refills the rows that stay and drops the selection without a deselect
  // event.
  EXPECT_EQ(Told(), "fill 0, fill 1, fill 2, select 1, fill 0, fill 1");
  EXPECT_EQ(list.SelectedIndex(), ListBase::INVALID_INDEX);
  EXPECT_FALSE(Shows(last));
  list.SetTotalCount(3);
  // The hidden third cell comes back as the same object, not as a new one.
  EXPECT_EQ(list.GetAllItem().back(), last.Get());
  EXPECT_EQ(TapRows({2}), "tap 2, select 2");

  list.SetTotalCount(1);
  list.RefreshCells();
  EXPECT_EQ(Told(), "fill 0, fill 0");
  EXPECT_EQ(list.content->Children().size(), 1u);
}

TEST_F(Lists, TapsFollowTheRulesOfTheSelection) {
  list.SetTotalCount(4);
  list.MaxSelectableItems = 2;
  // With room for two, row 2 pushes out row 0, the oldest. Tapping row 2 again changes nothing, as
  // DeselectWhenSelected is still off.
  EXPECT_EQ(TapRows({0, 1, 2, 2}), "tap 0, select 0, tap 1, select 1, tap 2, deselect 0, select 2, tap 2");
  EXPECT_EQ(Heard("Play_ui_select_item"), 3);  // not the buttons' own clicks as well
  list.DeselectOldest = false;
  list.DeselectWhenSelected = true;
  // Rows 1 and 2 fill both places, so row 3 is refused; row 1 is now released by its own tap.
  EXPECT_EQ(TapRows({3, 1}), "tap 3, tap 1, deselect 1");
  list.MaxSelectableItems = 0;
  EXPECT_EQ(TapRows({0}), "tap 0");
  EXPECT_EQ(list.SelectedIndexes(), std::vector{2});
}

TEST_F(Lists, CodeReplacesTheSelectionWithWhateverItNames) {
  list.SetTotalCount(3);
  told.clear();
  for (const int index : {2, 2, 7, -1}) list.SetSelectedIndex(index);
  list.SetSelectedIndexes({-1, 1});
  // Naming 2 again deselects and selects it anew, 7 is selected though no row has that index, and
  // -1 just clears. The set {-1, 1} adds no event at all, not even for row 1.
  EXPECT_EQ(Told(), "select 2, deselect 2, select 2, deselect 2, select 7 without a cell, deselect 7 without a cell");
  EXPECT_EQ(list.SelectedIndex(), ListBase::INVALID_INDEX);
}

TEST_F(Lists, AListThatIsShortenedWhileItFillsShowsNoRowTooMany) {
  list.OnItemData.Subscribe(list, [&](const ListEventData& row) {
    // Shrinks the list from inside its own fill, so rows 3 and 4 must not appear afterwards.
    if (row.ItemIndex == 2) list.SetTotalCount(1);
  });
  list.SetTotalCount(5);
  EXPECT_EQ(list.content->GetAllBelow<Button>().size(), 1u);
}

TEST_F(Lists, HintsFadeInAtTheEdgesBehindWhichThereIsMore) {
  list.SetTotalCount(20);
  Frames(2);
  const auto& hints = *list.Object().Get<ListScrollIndicator>();
  EXPECT_EQ(hints.TopIndicator->Alpha, 0);
  EXPECT_EQ(hints.BottomIndicator->Alpha, 1);
  EXPECT_TRUE(TapControl("MoreButton"));
  Frames(60);
  EXPECT_GT(hints.ScrollRect->Content().AnchoredPosition().y, 100) << "and lead there";
  // 50 units remain below, which gives the lower hint half its alpha.
  hints.ScrollRect->Content().SetAnchoredPosition({0, 540});  // of 590
  Frames();
  EXPECT_EQ(hints.TopIndicator->Alpha, 1);
  EXPECT_NEAR(hints.BottomIndicator->Alpha, 0.5f, 0.001f);
  hints.ScrollRect->SetEnabled(false);
  Frames();
  EXPECT_EQ(hints.TopIndicator->Alpha, 0) << "nobody can scroll there";
}
