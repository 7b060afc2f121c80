/*
 * Feeds keystrokes, taps and drags to a text field and compares the text, caret and notices that
 * come of them. Strokes go in through InputFeed and need frames to take effect, so Type runs two
 * after feeding them. The field takes strokes once a tap, a press or Focus has made it the one
 * being typed into.
 */
#include "engine/ui/controls/input_field.h"

#include "engine/input/clipboard.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"
#include "ui_fixture.h"

using namespace Engine;

class UiInputField : public UiFixture {
 protected:
  static void Type(std::initializer_list<Keystroke> strokes) {
    for (const Keystroke& stroke : strokes) InputFeed::Type(stroke);
    Frames(2);
  }
  static Keystroke WithControl(KeyCode key) { return {.Key = key, .WithControl = true}; }

  InputField& field = AddBox(root, "Field", {{0, 0}, {200, 40}}).Add<InputField>();
};

TEST_F(UiInputField, TakesKeysOnlyBetweenATapOnItAndOneElsewhere) {
  Type({{"no"}});
  Tap({100, 20});
  EXPECT_TRUE(Input::IsTyping());
  // Backspace takes away the whole emoji, though it is four bytes long, and the tag stays in the
  // text as typed.
  Type({{"<b>é"}, {"😀"}, {.Key = KeyCode::Backspace}});
  Tap({500, 500});
  Type({{"no"}});
  EXPECT_EQ(field.Label().Words(), "<b>é");
  EXPECT_FALSE(Input::IsTyping());
  EXPECT_FALSE(field.Placeholder().IsEnabled());
}

TEST_F(UiInputField, SelectsCutsAndPastesWithinItsLimit) {
  field.SetText("old knot");
  field.SetCharacterLimit(12);
  field.Focus();
  // Focus leaves the caret at the end, so the first stroke selects "knot". Cutting leaves "old ",
  // and pasting at the start puts the caret after "knot".
  Type({{.Key = KeyCode::LeftArrow, .WithShift = true, .WithControl = true},
        WithControl(KeyCode::X),
        {.Key = KeyCode::Home},
        WithControl(KeyCode::V)});
  EXPECT_EQ(field.Text(), "knotold ");
  // Eight of the twelve are taken. The line break becomes a space and, with a and b, uses three;
  // the emoji does not fit into the one left, and c behind it is dropped too.
  Clipboard::SetText("\nab😀c");
  Type({WithControl(KeyCode::V)});
  EXPECT_EQ(field.Text(), "knot abold ");
}

TEST_F(UiInputField, ADragSelectsTheLettersUnderIt) {
  field.SetText("0123456789");
  const auto before = [&](size_t letter) { return Vector2(100 + field.Label().Letters()[letter].Cell.Minimum.x, 20); };
  Press(before(2));
  MoveTo(before(7));
  Release();
  Type({{"-"}});
  EXPECT_EQ(field.Text(), "01-789");
}

TEST_F(UiInputField, KeepsTheCaretOfALongTextInSight) {
  field.Focus();
  Type({{std::string(80, 'w')}});
  EXPECT_EQ(OnScreen(field.CaretImage().Object()).Maximum.x, 200);
  Type({{.Key = KeyCode::Home}});
  EXPECT_EQ(OnScreen(field.CaretImage().Object()).Minimum.x, 0);
}

TEST_F(UiInputField, TellsOfChangesByCodeTooAndOfReturn) {
  std::vector<std::string> told;
  field.Changed.Subscribe(root, [&](const std::string& text) { told.push_back(text); });
  field.Submitted.Subscribe(root, [&](const std::string& text) { told.push_back("sent " + text); });
  field.SetText("1");
  field.SetText("1");
  field.Focus();
  // Return ends the typing, so the "9" behind it causes no notice.
  Type({{"8"}, {.Key = KeyCode::Return}, {"9"}});
  EXPECT_EQ(told, (std::vector<std::string>{"1", "18", "sent 18"}));
}
