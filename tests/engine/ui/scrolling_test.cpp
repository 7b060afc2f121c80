/*
 * Drives a scroll view 200 units high over a content of 1000 and checks where the content comes to
 * rest. A swipe, the wheel or code moves it, and after that frames must run, because running on,
 * springing back and snapping take time. The virtual list and the page snapping sit on the same
 * frame object as the view and work through its content.
 */
#include "engine/ui/controls/scroll_snap.h"
#include "engine/ui/controls/virtual_list.h"
#include "ui_fixture.h"

using namespace Engine;

// Set up before the tests run, so that the lists can ask for the row by its name.
static const Template plainRow("Tests/PlainRow", [](GameObject& row) { row.Add<Image>(); });

class UiScrolling : public UiFixture {
 protected:
  UiScrolling() { view.Content().SetSize({200, 1000}); }

  // 0 at the start and 800 at the end, as 200 of the 1000 units are in view.
  float Scrolled() const { return view.Content().AnchoredPosition().y; }
  // Leaves the finger down, so that a test can look at the content in mid-drag; the caller has to
  // release it.
  static void Swipe(Vector2 from, Vector2 step, int frames) {
    Press(from);
    for (int frame = 1; frame <= frames; ++frame) MoveTo(from + step * static_cast<float>(frame));
  }
  VirtualList& StartList(int count) {
    auto& list = frame.Add<VirtualList>();
    list.RowLength = 50;
    list.Start(count, [&list](int index) {
      GameObject& row = list.NewRow("Tests/PlainRow");
      row.Name = std::to_string(index);
      return &row;
    });
    return list;
  }

  GameObject& frame = AddBox(root, "Frame", {{0, 0}, {200, 200}});
  ScrollView& view = frame.Add<ScrollView>();
};

TEST_F(UiScrolling, FollowsTheFingerRunsOnAndStopsAtTheEnd) {
  std::optional<Vector2> told;
  view.Scrolled.Subscribe(frame, [&](Vector2 position) { told = position; });
  EXPECT_EQ(view.NormalizedPosition().y, 1);
  Swipe({100, 10}, {5, 40}, 4);
  // Four steps of 40 give 160, so the distance that it takes to recognise a drag is not lost.
  EXPECT_NEAR(Scrolled(), 160, 0.01);
  EXPECT_EQ(view.Content().AnchoredPosition().x, 0);
  Release();
  Frames(180);
  EXPECT_NEAR(Scrolled(), 800, 0.01);
  EXPECT_NEAR(told.value().y, 0, 1e-4);
  // A view at rest must stop sending notices.
  told.reset();
  Frames(2);
  EXPECT_FALSE(told);
}

TEST_F(UiScrolling, ResistsBeyondItsStartAndSpringsBack) {
  Swipe({100, 190}, {0, -20}, 8);
  // The finger went 160 beyond the start, but the content follows by less than 100.
  EXPECT_LT(Scrolled(), -20);
  EXPECT_GT(Scrolled(), -100);
  Release();
  Frames(90);
  EXPECT_NEAR(Scrolled(), 0, 0.01);
}

TEST_F(UiScrolling, MayKeepWhatFitsInTheMiddle) {
  view.CentresWhatFits = true;
  view.Content().SetSize({200, 100});
  Frames(1);
  // 200 - 100 leaves 100 free, half of it above the content. Content longer than the view goes
  // back to its start.
  EXPECT_EQ(Scrolled(), -50);
  view.Content().SetSize({200, 300});
  Frames(1);
  EXPECT_EQ(Scrolled(), 0);
}

TEST_F(UiScrolling, CodeMayMoveTheContentDuringADragAndStopIt) {
  Swipe({100, 10}, {0, 20}, 2);
  view.Content().SetAnchoredPosition({0, 300});
  MoveTo({100, 70});
  // The finger went from 50 to 70, and these 20 are added to where the code put the content; a
  // drag that counted from its beginning would jump back.
  EXPECT_NEAR(Scrolled(), 320, 0.01);
  Release();
  // Also ends the running on after the release, or the content would have left 400 within the five
  // frames.
  view.SetNormalizedPosition(Vertical, 0.5f);
  Frames(5);
  EXPECT_EQ(Scrolled(), 400);

  view.SetEnabled(false);
  Swipe({100, 10}, {0, 20}, 3);
  EXPECT_EQ(Scrolled(), 400);
}

TEST_F(UiScrolling, BringsARowIntoViewByTheShortestWay) {
  // Tells whether the row was in view beforehand, lets the movement finish and checks that the row
  // is in view then.
  const auto bring = [&](const char* name, Rect area) {
    RectTransform& row = RectTransform::Of(AddBox(view.Content().Object(), name, area));
    const bool wasInView = view.BringIntoView(row);
    Frames(60);
    EXPECT_TRUE(view.BringIntoView(row)) << name;
    return wasInView;
  };
  EXPECT_TRUE(bring("Seen", {{0, 850}, {200, 900}}));
  EXPECT_FALSE(bring("Below", {{0, 500}, {200, 550}}));
  // Rows are measured from the content's lower end. At 300 the view shows 500 to 700, so the lower
  // row just touches the bottom edge; at 200 it shows 600 to 800, and the upper row touches the
  // top.
  EXPECT_NEAR(Scrolled(), 300, 1);
  EXPECT_FALSE(bring("Above", {{0, 750}, {200, 800}}));
  EXPECT_NEAR(Scrolled(), 200, 1);
}

TEST_F(UiScrolling, TheWheelScrollsWhatIsUnderTheMouse) {
  InputFeed::MoveMouse({100, 100});
  InputFeed::TurnWheel({0, -2});
  Frames(60);
  EXPECT_EQ(Scrolled(), 180);
}

TEST_F(UiScrolling, AVirtualListHasObjectsOnlyForTheRowsInSight) {
  VirtualList& list = StartList(10'000);
  list.MoveTo(5000, 20);
  // The row starts 20 below the top edge, at 180. Row 4999 shows its last 20 units above it and
  // row 5003 its first 30 at the bottom, which makes five rows.
  EXPECT_EQ(OnScreen(*list.ShownRow(5000)), (Rect{{0, 130}, {200, 180}}));
  EXPECT_EQ(list.ShownRow(4999)->Name, "4999");
  EXPECT_EQ(list.ShownRow(0), nullptr);
  EXPECT_EQ(view.Content().Object().Children().size(), 5u);

  list.SetCount(10, /*goesToStart=*/false);
  // Ten rows are 500 long, so the list can scroll no further than 300, where row 6 is the first in
  // sight.
  EXPECT_EQ(list.ShownRows().begin()->first, 6);
  list.SetCount(2);
  EXPECT_EQ(list.ShownRows().size(), 2u);
  EXPECT_EQ(view.Content().Object().GetAllBelow<Image>().size(), 2u);
}

TEST_F(UiScrolling, AnEndlessListComesToRestWithARowInItsMiddle) {
  view.ScrollsHorizontally = true;
  view.ScrollsVertically = false;
  VirtualList& list = StartList(VirtualList::endless);
  list.Snaps = true;
  int changesWhileDragging = 0;
  // Adds one for a notice during the drag and nothing for one that comes after the release.
  list.SnapChanged.Subscribe(frame, [&] { changesWhileDragging += list.IsDragging(); });
  Swipe({10, 100}, {19, 0}, 9);
  // Holding the finger still takes the speed out of the swipe, so that the release does not throw
  // the list further.
  Frames(30);
  Release();
  Frames(60);
  EXPECT_EQ(list.SnappedIndex(), -2);
  // Nine steps of 19 move the rows by 171, which puts row -2 at 71 to 121, around the middle at
  // 100. Snapping adds the last 4.
  EXPECT_EQ(OnScreen(*list.ShownRow(-2)), (Rect{{75, 0}, {125, 200}}));
  EXPECT_EQ(changesWhileDragging, 4);
}

TEST_F(UiScrolling, AFlickTurnsOnePage) {
  auto& pages = frame.Add<ScrollSnap>();
  for (const char* name : {"First", "Second", "Third"}) pages.AddPage(root.AddChild(name));
  // 50 units are a quarter of a page, so it is the speed that turns it and not the distance.
  Swipe({190, 100}, {-25, 0}, 2);
  Release();
  Frames(60);
  EXPECT_EQ(pages.Page(), 1);
  EXPECT_EQ(OnScreen(*view.Content().Object().FindChild("Second")), (Rect{{0, 0}, {200, 200}}));
  // There is no page 7, and page 2 then goes away; the current page must be one of the two that
  // are left.
  pages.GoToPage(7);
  pages.RemovePage(2);
  EXPECT_EQ(pages.Page(), 1);
}
