/*
 * Builds small trees of rectangles and compares where they end up on the screen, in pixels counted
 * from the lower left corner. Rows, columns, grids and fitted sizes are changed through their
 * setters, and OnScreen is asked straight afterwards, mostly without a frame in between, so the
 * layout has to be up to date by the time it answers. Layouts::Count serves to show how much work
 * a change caused and that the work comes to an end.
 */
#include "engine/device/screen.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/layout/grid_layout.h"
#include "engine/ui/layout/linear_layout.h"
#include "engine/ui/layout/size_fitter.h"
#include "engine/ui/text/text_label.h"
#include "engine/ui/ui_tweens.h"
#include "ui_fixture.h"

using namespace Engine;

class UiLayout : public UiFixture {
 protected:
  static LinearLayout& Arrange(GameObject& object, Axis direction, float gap = 0) {
    auto& layout = object.Add<LinearLayout>();
    layout.SetDirection(direction);
    layout.SetGap(gap);
    return layout;
  }
  static GameObject& AddSized(GameObject& parent, Vector2 size) {
    GameObject& child = parent.AddChild("Sized");
    RectTransform::Of(child).SetSize(size);
    return child;
  }
};

TEST_F(UiLayout, RectanglesKeepTheirDistancesFromTheirAnchors) {
  GameObject& panel = root.AddChild("Panel");
  // The distances are left, top, right and bottom. At 1280 by 720 the panel's upper right corner
  // is at 1250, 700, and the pinned corner ends 5 short of it, at 1245, 695.
  RectTransform::Of(panel).Stretch({10, 20, 30, 40});
  GameObject& corner = AddSized(panel, {100, 50});
  RectTransform::Of(corner).Pin(Anchor::topRight, {-5, -5});
  int notices = 0;
  RectTransform::Of(panel).SizeChanged.Subscribe(panel, [&] { ++notices; });
  EXPECT_EQ(OnScreen(corner), (Rect{{1145, 645}, {1245, 695}}));

  Screen::Set({.Width = 800, .Height = 600});
  EXPECT_EQ(OnScreen(panel), (Rect{{10, 40}, {770, 580}}));
  EXPECT_EQ(OnScreen(corner), (Rect{{665, 525}, {765, 575}}));
  EXPECT_EQ(RectTransform::Of(panel).UpperOffset(), Vector2(-30, -20));
  // Width and height both changed, from 1240 by 660 to 760 by 540, yet that is one notice.
  EXPECT_EQ(notices, 1);
}

TEST_F(UiLayout, AScaledCanvasStillPlacesThingsByPixels) {
  auto& scaler = root.Add<CanvasScaler>();
  Screen::Set({.Width = 2560, .Height = 1800});
  // A match of 1 goes by height, 1800 / 720 = 2.5, and 0 by width, 2560 / 1280 = 2. Without a
  // match the smaller of the two holds. That case comes last, so the rest of the test runs at a
  // factor of 2.
  for (const auto& [match, factor] : {std::pair<std::optional<float>, float>{1, 2.5}, {0, 2}, {std::nullopt, 2}}) {
    scaler.Match = match;
    EXPECT_FLOAT_EQ(canvas.ScaleFactor(), factor);
  }
  Layouts::Update();
  GameObject& plate = AddSized(root, {100, 20});
  plate.Transform.SetPosition({400, 300, 0});
  RectTransform& rectangle = RectTransform::Of(plate);

  // The position is the middle in pixels, while the size of 100 by 20 is in canvas units and
  // covers 200 by 40 pixels. The anchored position is in units from the screen's middle: (400 -
  // 1280) / 2 = -440 and (300 - 900) / 2 = -300.
  EXPECT_EQ(OnScreen(plate), (Rect{{300, 280}, {500, 320}}));
  EXPECT_EQ(rectangle.AnchoredPosition(), Vector2(-440, -300));
  EXPECT_EQ(glm::round(rectangle.ScreenToLocal({420, 310}).value()), Vector2(10, 5));
  EXPECT_FALSE(rectangle.ContainsScreenPoint({501, 300}));
  // A scale of zero cannot be undone, so there is no local point to give and the result is empty.
  plate.Transform.SetLocalScale({0, 0, 0});
  EXPECT_FALSE(rectangle.ScreenToLocal({400, 300}));
}

TEST_F(UiLayout, AMovedRectangleKeepsItsPlaceOrItsAnchors) {
  GameObject& other = AddBox(root, "Other", {{600, 400}, {700, 500}});
  GameObject& first = AddBox(root, "First", {{10, 10}, {30, 30}});
  GameObject& second = AddBox(root, "Second", {{10, 10}, {30, 30}});
  first.SetParent(&other);
  // Keeping the local placement carries the old offsets over to the new parent: 600 + 10 and 400 +
  // 10.
  second.SetParent(&other, GameObject::Keep::LocalPlacement);
  EXPECT_EQ(OnScreen(first), (Rect{{10, 10}, {30, 30}}));
  EXPECT_EQ(OnScreen(second), (Rect{{610, 410}, {630, 430}}));
}

TEST_F(UiLayout, ARowSharesWhatIsLeftAndFollowsItsChildren) {
  GameObject& row = AddBox(root, "Row", {{0, 0}, {400, 100}});
  LinearLayout& layout = Arrange(row, Horizontal, 10);
  layout.SetPadding(Padding::All(5));
  GameObject& fixed = AddSized(row, {70, 30});
  GameObject &one = row.AddChild("One"), &two = row.AddChild("Two");
  RectTransform::Of(one).Layout.SetGrowth(1);
  RectTransform::Of(two).Layout.SetGrowth(2);
  // A floating child takes no part in the sharing; if it did, its 999 units would leave nothing
  // for the others.
  RectTransform::Of(AddSized(row, {999, 9})).Layout.SetFloating(true);
  // Of the 400, padding takes 10, two gaps 20 and the fixed child 70. The 300 left are split one
  // to two, as 100 and 200.
  EXPECT_EQ(OnScreen(fixed), (Rect{{5, 65}, {75, 95}}));
  EXPECT_EQ(OnScreen(one), (Rect{{85, 5}, {185, 95}}));
  EXPECT_EQ(OnScreen(two), (Rect{{195, 5}, {395, 95}}));

  one.SetActive(false);
  // With one child gone a gap goes as well, so the remaining grower gets 390 - 10 - 70 = 310.
  EXPECT_EQ(OnScreen(two), (Rect{{85, 5}, {395, 95}}));
  fixed.SetActive(false);
  EXPECT_EQ(OnScreen(two).Minimum.x, 5);
  fixed.SetActive(true);
  EXPECT_EQ(OnScreen(two).Minimum.x, 85);
  two.SetPlaceAmongChildren(0);
  // The grower now comes first, from 5 to 315, and the fixed child follows after the gap.
  EXPECT_EQ(OnScreen(fixed).Minimum.x, 325);
  DestroyNow(two);
  layout.SetAlignment(Anchor::centre);
  EXPECT_EQ(OnScreen(fixed), (Rect{{165, 35}, {235, 65}}));
}

TEST_F(UiLayout, AFittedColumnGrowsWithTheLinesOfItsText) {
  GameObject& column = AddBox(root, "Column", {{0, 0}, {120, 1}});
  Arrange(column, Vertical, 4);
  auto& fitter = column.Add<SizeFitter>();
  // The width stays as set, so that the text wraps to it and just the height follows.
  fitter.SetFits(Horizontal, false);
  AddSized(column, {50, 16});
  auto& label = column.AddChild("Text").Add<TextLabel>();
  label.SetStyle({.Size = 20, .LineHeight = 1, .Wraps = true});

  label.SetText("Wood");
  // 16 for the sized child, 4 for the gap and 20 for each line of text: one line gives 40, two
  // give 60, and three at the narrower width give 80.
  EXPECT_EQ(OnScreen(column).Height(), 40);
  label.SetText("Wood stone water");
  EXPECT_EQ(OnScreen(column).Height(), 60);
  RectTransform::Of(column).SetWidth(60);
  EXPECT_EQ(OnScreen(column).Height(), 80);
  fitter.SetEnabled(false);
  label.SetText("");
  // A fitter that is switched off leaves the last height standing, even when the text goes.
  EXPECT_EQ(OnScreen(column).Height(), 80);
}

TEST_F(UiLayout, AGridTakesAsManyColumnsAsFit) {
  GameObject& grid = AddBox(root, "Grid", {{0, 0}, {260, 300}});
  auto& layout = grid.Add<GridLayout>();
  layout.SetCellSize({80, 80});
  layout.SetGap(10);
  for (int cell = 0; cell < 5; ++cell) RectTransform::Of(grid.AddChild("Cell"));
  // Three cells and two gaps need 3 * 80 + 2 * 10 = 260, which just fits. The fifth cell is then
  // second in the second row, with its top at 300 - 90 = 210. One unit less leaves two columns and
  // moves it to the start of the third row.
  EXPECT_EQ(OnScreen(*grid.Children()[4]), (Rect{{90, 130}, {170, 210}}));
  RectTransform::Of(grid).SetOffsets({0, 0}, {259, 300});
  EXPECT_EQ(OnScreen(*grid.Children()[4]), (Rect{{0, 40}, {80, 120}}));
}

TEST_F(UiLayout, AListenerMayLimitAFittedWidthWithoutEndlessWork) {
  auto& label = root.AddChild("Text").Add<TextLabel>();
  label.Object().Add<SizeFitter>();
  RectTransform& rectangle = label.Rectangle();
  rectangle.SizeChanged.Subscribe(label, [&] {
    // The fitter wants the width of the text and the listener wants 60. Without an end to this
    // exchange, the count below would go on rising from frame to frame.
    if (rectangle.Width() > 60) rectangle.SetWidth(60);
  });
  label.SetText("Far longer than sixty units");
  Frames();
  EXPECT_EQ(rectangle.Width(), 60);
  const int64_t count = Layouts::Count();
  Frames(3);
  EXPECT_EQ(Layouts::Count(), count);
}

TEST_F(UiLayout, AChangedLabelLaysOutOnlyWhatDependsOnIt) {
  GameObject& column = AddBox(root, "Column", {{0, 0}, {400, 700}});
  Arrange(column, Vertical);
  for (int i = 0; i < 50; ++i) {
    GameObject& row = column.AddChild("Row");
    Arrange(row, Horizontal);
    for (int k = 0; k < 3; ++k) row.AddChild("Text").Add<TextLabel>().SetText("12");
  }
  // Lets the first layout of the whole tree finish, so that it is not counted below.
  Frames(2);
  GameObject& row = *column.Children()[20];
  const float before = OnScreen(*row.Children()[1]).Minimum.x;
  const int64_t count = Layouts::Count();
  row.GetBelow<TextLabel>()->SetText("1200");
  // Asked before the count is compared, so that the new layout is surely part of it. Laying out
  // the whole tree would touch 150 labels and 50 rows.
  EXPECT_GT(OnScreen(*row.Children()[1]).Minimum.x, before);
  EXPECT_LE(Layouts::Count() - count, 10);  // the label, its row and the column, along both axes
}

TEST_F(UiLayout, TweensOfTwoCoordinatesRunTogether) {
  RectTransform& rectangle = RectTransform::Of(root.AddChild("Star"));
  UiTweens::MoveX(rectangle, 100, {.Seconds = 0.2f, .Ease = Ease::Linear});
  UiTweens::MoveY(rectangle, -40, {.Seconds = 0.1f});
  FrameLoop::Step(0.1);
  FrameLoop::Step(0.05);
  // After 0.15 of 0.2 seconds the linear move is at 75. The shorter one has ended, and the longer
  // one must not write over its coordinate.
  EXPECT_NEAR(rectangle.AnchoredPosition().x, 75, 0.01);
  EXPECT_EQ(rectangle.AnchoredPosition().y, -40);
}
