/*
 * Builds one button at a time, presses it with a simulated finger, and reads its scale,
 * transparency, texts and the recorded sound calls. A press and its release are separate steps, so
 * a test can move the finger or disable the button in between. The sound calls pile up within a
 * test, so an empty list proves that no click has sounded since its start.
 */
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/buttons/ui_selector.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

class Buttons : public WidgetFixture {
 protected:
  // Twenty frames let the squeeze or the return run to its end, so the tests compare final values.
  static float SettledScale(const Component& button) {
    Frames(20);
    return button.Object().Transform.LocalScale().x;
  }
};

TEST_F(Buttons, GiveOnlyWhileTheFingerIsOnThemAndSoundOnceForAClick) {
  auto& button = Make<ButtonBehaviour>([](const Theme::Piece& column) { return column.Button("Go", "UI_Btn_OK"); });
  const Vector2 middle = MiddleOf(button.Object()), beside{10, 10};
  Press(middle);
  EXPECT_FLOAT_EQ(SettledScale(button), 0.87f);
  MoveTo(beside);
  EXPECT_FLOAT_EQ(SettledScale(button), 1);
  MoveTo(middle);
  EXPECT_FLOAT_EQ(SettledScale(button), 0.87f);
  // The finger leaves before it is lifted, so this is no click: the button returns to full size
  // without a sound.
  MoveTo(beside);
  Release();
  EXPECT_FLOAT_EQ(SettledScale(button), 1);
  EXPECT_EQ(calls.lines.size(), 0u);

  Tap(middle);
  EXPECT_EQ(Heard("Play_ui_select_item"), 1);
  button.ButtonClickSnd = "";
  Tap(middle);
  EXPECT_EQ(calls.lines.size(), 1u);
}

TEST_F(Buttons, OneThatIsDisabledWhileHeldStaysSqueezedUntilItIsReleasedByForce) {
  auto& button = Make<ButtonBehaviour>([](const Theme::Piece& column) { return column.Button("Go", "UI_Btn_OK"); });
  Press(MiddleOf(button.Object()));
  // The release that follows reaches a disabled button and does nothing, which leaves it at 0.87.
  button.SetIsEnable(false);
  Release();
  EXPECT_FLOAT_EQ(SettledScale(button), 0.87f);
  button.ForceRelease();
  // Still disabled, the button doesn't give to a new press. The scale of 1 also shows that
  // ForceRelease undid the old squeeze.
  Press(MiddleOf(button.Object()));
  EXPECT_FLOAT_EQ(SettledScale(button), 1);
  Release();
  EXPECT_TRUE(calls.lines.empty());
}

TEST_F(Buttons, AnActionButtonPalesUnlessItHasABackgroundToChange) {
  auto& button =
      Make<ActionButton>([](const Theme::Piece& column) { return column.Button<ActionButton>("Go", "UI_Btn_OK"); });
  const auto& group = *button.Object().Get<CanvasGroup>();
  button.SetIsEnable(false);
  EXPECT_EQ(group.Alpha, 0.5f);
  // Being pale isn't enough: the group must also stop taking raycasts, or the button could still
  // be hit.
  EXPECT_FALSE(group.TakesRaycasts);
  button.SetIsEnable(true);
  EXPECT_TRUE(TapControl("Go"));

  // With a background set, disabling works on that image, whose alpha goes to 0.
  button.MainBg = button.Object().Get<Image>();
  button.SetIsEnable(false);
  EXPECT_EQ(button.MainBg->Color.a, 0);
}

TEST_F(Buttons, APricedOneShowsItsLabelAloneWhenItIsFree) {
  auto& button = Make<CurrencyButton>(
      [](const Theme::Piece& column) { return column.MainButton<CurrencyButton>("Buy", "UI_Btn_OK"); });
  button.SetButtonLabel("Skip");
  button.SetCost(25);
  EXPECT_TRUE(Shows(button.ButtonLabelTxt) && !Shows(button.FreeButtonLabelTxt));
  EXPECT_EQ(button.CostLabel->Text(), "x25");
  // At no cost the label moves to a text of its own and the price disappears; the caption "Skip"
  // need not be set again.
  button.SetCost(0);
  EXPECT_TRUE(!Shows(button.CostLabel) && Shows(button.FreeButtonLabelTxt));
  EXPECT_EQ(button.FreeButtonLabelTxt->Text(), "Skip");
}

TEST_F(Buttons, ATimedOneLiftsItsLabelForATime) {
  auto& button = Make<ButtonWithTime>([](const Theme::Piece& column) { return Theme::TimedButton(column, "Build"); });
  // One second left lifts the label by 20 to make room for the time; zero seconds bring it back to
  // 0 and hide the time.
  for (const auto& [seconds, height] : {std::pair(1, 20.f), {0, 0.f}}) {
    button.SetTimeSeconds(seconds);
    Frames();
    EXPECT_EQ(button.buttonLabel->Rectangle().AnchoredPosition().y, height);
    EXPECT_EQ(Shows(button.timeLabel), seconds > 0);
  }
  button.SetInteractable(false);
  Tap(MiddleOf(button.Object()));
  EXPECT_TRUE(calls.lines.empty());
}

TEST_F(Buttons, ASelectorStopsAtItsEndsUnlessItLoops) {
  auto& selector = Make<UiSelector>(&Theme::Selector);
  selector.IndexChange.Subscribe(selector, [&](int index) { told.push_back(ToText(index)); });
  selector.Init(3, /*isLooping=*/false);
  // From index 0 the left arrow leads nowhere, two steps right give 1 and 2, and the third stops
  // at the end. The arrows can still be tapped there.
  for (const char* arrow : {"LeftButton", "RightButton", "RightButton", "RightButton"}) ASSERT_TRUE(TapControl(arrow));
  EXPECT_EQ(Told(), "1, 2");
  // The new Init keeps index 2. In a loop of three, right then leads to 0, and left from there
  // back to 2.
  selector.Init(3, /*isLooping=*/true);
  selector.SwitchRight();
  selector.SwitchLeft();
  EXPECT_EQ(Told(), "0, 2");
}
