/*
 * Builds small screens from the theme's pieces and measures them as laid out on the screen. Two
 * templates are registered for this under addresses of their own; the popup is opened through the
 * catalogue, the row is named to a virtual list. The tests then change texts, press, or add
 * content, let frames pass where the layout or a motion needs them, and compare rectangles.
 */
#include "content/theme/theme.h"

#include "engine/assets/catalogue.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/virtual_list.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;
using namespace Game;

namespace {

struct QuestionPopup : Component {
  Ref<TextLabel> Question;
  Ref<InputField> Answer;
  Ref<Button> Cancel, Confirm;
};

// Being a global, the template exists before any test asks the catalogue for its address. The
// references are filled in while it builds, so tests reach the controls without searching by name.
const Template questionPopup("Tests/QuestionPopup", [](GameObject& root) {
  auto& popup = root.Add<QuestionPopup>();
  auto column = Theme::PopupFrame(root, "UI_Title_Reward").Column();
  popup.Question = column.Prose();
  popup.Answer = column.Field("AnswerField");
  // Both buttons grow, so they share the row evenly although their labels differ in length. The
  // popup test compares their widths.
  auto buttons = column.Row();
  popup.Cancel = buttons.Button("CancelButton", "UI_HUD_BuildingCancel").Grow();
  popup.Confirm = buttons.MainButton("ConfirmButton", "UI_Btn_Confirm").Grow();
});

const Template themedRow("UI/TestsThemedRow", [](GameObject& root) { Theme::Piece(root).Card().Cover().Label(); });

}  // namespace

class ThemeTest : public UiFixture {
 protected:
  static GameObject& Open(std::string_view address) {
    GameObject& screen = Instantiate(*Catalogue::Find<Template>(address));
    // Half a second of frames passes before anything is measured or tapped, so that the screen has
    // had time to settle.
    FrameLoop::StepThrough(0.5);
    return screen;
  }
};

TEST_F(ThemeTest, APopupGrowsWithItsTextAndKeepsFingersFromWhatIsBehind) {
  AddBox(root, "Behind", {{0, 0}, {100, 100}}).Add<Button>();
  QuestionPopup& popup = *Open("Tests/QuestionPopup").Get<QuestionPopup>();
  GameObject& panel = *popup.Object().FindChild("Shade/Popup");
  // Measured before the text changes, as the growth is judged against it.
  const Rect small = OnScreen(panel);
  popup.Question->SetText("One\nTwo\nThree");
  EXPECT_NEAR(OnScreen(panel).Height() - small.Height(), 40, 2);
  // The centre stays where it was, so the 40 units of growth go half upwards and half downwards.
  EXPECT_NEAR(OnScreen(panel).Centre().y, 360, 1);
  EXPECT_EQ(OnScreen(popup.Cancel->Object()).Width(), OnScreen(popup.Confirm->Object()).Width());
  // The box would take a tap if it were uncovered; the open popup has to keep it off, yet let its
  // own field be reached.
  EXPECT_FALSE(TapControl("Behind"));
  EXPECT_TRUE(TapControl("AnswerField"));
  EXPECT_TRUE(popup.Answer->HasFocus());
}

TEST_F(ThemeTest, AButtonGivesUnderTheFingerUnlessItIsSwitchedOff) {
  Button& button = *Open("Tests/QuestionPopup").Get<QuestionPopup>()->Confirm;
  const Rect whole = OnScreen(button.Object());
  Press(whole.Centre());
  // Six frames must be enough to see the button shrink, and twenty after the release to bring it
  // back to exactly its old size.
  Frames(6);
  EXPECT_LT(OnScreen(button.Object()).Width(), whole.Width() - 4);
  Release();
  Frames(20);
  EXPECT_EQ(OnScreen(button.Object()), whole);

  button.SetInteractable(false);
  Press(whole.Centre());
  Frames(6);
  EXPECT_EQ(OnScreen(button.Object()), whole);
}

TEST_F(ThemeTest, ListsScrollOnlyWhenTheyAreLongerThanTheirRoom) {
  const Theme::Piece row = Theme::Piece(root).Row().Cover().Filling();
  const Theme::Piece list = row.List();
  list.Card().Height(400);
  Frames();
  auto& view = list.Get<ScrollView>();
  EXPECT_FALSE(view.Thumb->Object().IsActive());
  // One card of 400 fits, so the thumb was hidden. The second makes the content 400 + 10 + 400 =
  // 810 high, with the gap between the cards, and the thumb must appear.
  list.Card().Height(400);
  Frames();
  EXPECT_TRUE(view.Thumb->Object().IsActive());
  EXPECT_EQ(view.Content().Size(), Vector2(1280, 810));

  // The long list joins the same row, so each list gets (1280 - 10) / 2 = 635 of the width and
  // this one begins at 645. The full width of the first list had to be checked before that.
  auto& rows = row.LongList(62).Get<VirtualList>();
  rows.Start(1000, [&](int) { return &rows.NewRow("TestsThemedRow"); });
  // Rows of 62 with a gap of 10 follow every 72 units, so ten of the thousand fill a height of
  // 720. Row 1 then reaches from 720 - 72 = 648 down to 586.
  EXPECT_EQ(rows.ShownRows().size(), 10u);
  EXPECT_EQ(OnScreen(*rows.ShownRow(1)), (Rect{{645, 586}, {1280, 648}}));
}
