/*
 * Joins a text editor, which holds the text and the selection, with labels and images that show
 * them. Keystrokes and pointer events change the editor first. TakeOverText then copies the text
 * to the label, and ShowCaret places the marks by the label's letters, so the label must be up to
 * date before ShowCaret measures it. One static reference names the field that was focused last,
 * which lets a new one take the focus from it.
 */
#include "engine/ui/controls/input_field.h"

#include <algorithm>
#include <cmath>

#include "engine/base/game_static.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/canvas/clip.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/text/text_label.h"

namespace Engine {
namespace {

constexpr float caretWidth = 2;
// Still names a field that has dropped its focus. That does no harm, as DropFocus does nothing the
// second time.
GameStatic<Ref<InputField>> focusedField;

template <class Kind>
Kind& AddToField(GameObject& area, std::string name) {
  auto& graphic = area.AddChild(std::move(name)).Add<Kind>();
  graphic.TakesRaycasts = false;
  graphic.Rectangle().Stretch();
  return graphic;
}

void PutMark(Image& mark, float start, float width, float height) {
  mark.Rectangle().Pin(Anchor::left, {start, 0});
  mark.Rectangle().SetSize({width, height});
}

}  // namespace

void InputField::OnAdded() {
  Control::OnAdded();
  GameObject& area = Object().AddChild("TextArea");
  area_ = area.Add<Clip>().Rectangle();
  area_->Stretch();
  // Children are added from back to front: the selection lies under the text, and the caret over
  // it.
  selection_ = AddToField<Image>(area, "Selection");
  placeholder_ = AddToField<TextLabel>(area, "Placeholder");
  label_ = AddToField<TextLabel>(area, "Text");
  label_->SetStyle({.IsRich = false});
  caret_ = AddToField<Image>(area, "Caret");
  ShowCaret();
}

void InputField::SetText(std::string_view text) {
  if (text == Text()) return;
  editor_.SetText(text);
  TakeOverText();
}

void InputField::SetCharacterLimit(int limit) {
  editor_.Limit = limit;
  // Setting the same text again runs it through the new limit, so a lower limit cuts off the end.
  editor_.SetText(Text());
  TakeOverText();
}

void InputField::Focus() {
  if (hasFocus_ || !IsUsable()) return;
  // The old field must let go first: its DropFocus switches typing off, which would otherwise undo
  // the SetTyping(true) below.
  if (*focusedField) (*focusedField)->DropFocus();
  *focusedField = this;
  hasFocus_ = true;
  lastStroke_ = Time::UnscaledNow();
  Input::SetTyping(true);
  if (EventSystem* system = EventSystem::Current()) system->Pressed.Subscribe<&InputField::OnPressedAnywhere>(*this);
}

void InputField::DropFocus() {
  if (!std::exchange(hasFocus_, false)) return;
  Input::SetTyping(false);
  if (EventSystem* system = EventSystem::Current()) system->Pressed.Unsubscribe<&InputField::OnPressedAnywhere>(*this);
  if (area_) ShowCaret();
}

void InputField::OnPressedAnywhere(GameObject* hit) {
  if (!hit || !hit->IsBelow(Object())) DropFocus();
}

void InputField::OnFrame() {
  if (!hasFocus_) return;
  // Catches a field that became unusable while focused, for example through a group above it.
  if (!IsUsable()) return DropFocus();
  ShowCaret();
  ReadKeys();
}

void InputField::ReadKeys() {
  for (const Keystroke& stroke : Input::Keystrokes()) {
    // A handler of Changed may have taken the focus away during the previous stroke. The remaining
    // strokes are then dropped.
    if (!hasFocus_) return;
    lastStroke_ = Time::UnscaledNow();
    if (stroke.Key == KeyCode::Return || stroke.Key == KeyCode::Escape) {
      // Focus goes before Submitted is raised, so a handler can focus this field again and have it
      // last.
      DropFocus();
      if (stroke.Key == KeyCode::Return) Submitted.Raise(Text());
      return;
    }
    editor_.Obey(stroke);
    TakeOverText();
  }
}

void InputField::MoveCaretTo(Vector2 screenPoint, bool selecting) {
  Focus();
  const std::optional<Vector2> point = label_->Rectangle().ScreenToLocal(screenPoint);
  if (!hasFocus_ || !point) return;
  // The caret goes behind the letters whose centres lie left of the point. With cells from 0 to 10
  // and 10 to 20, a press at 14 passes only the centre at 5, so the caret lands at 1. The point is
  // local to the label, which already moves with the scrolling.
  const auto liesBefore = [&](const PlacedLetter& letter) { return letter.Cell.Centre().x < point->x; };
  editor_.MoveCaret(static_cast<size_t>(std::ranges::count_if(label_->Letters(), liesBefore)), selecting);
  lastStroke_ = Time::UnscaledNow();
}

void InputField::TakeOverText() {
  const std::string text = Text();
  // Must be compared before the label takes the text. Strokes that only move the caret come
  // through here too, and must not raise Changed.
  const bool isNew = text != label_->Text();
  label_->SetText(text);
  placeholder_->SetEnabled(text.empty());
  ShowCaret();
  if (isNew) Changed.Raise(text);
}

// A text that is longer than the field slides so that the caret stays in sight.
void InputField::ShowCaret() {
  constexpr double blinkSeconds = 1.1;
  // Shown for the first 0.55 of each 1.1 seconds since the last stroke, so the caret stays lit
  // while the player types.
  caret_->SetEnabled(hasFocus_ && std::fmod(Time::UnscaledNow() - lastStroke_, blinkSeconds) < blinkSeconds / 2);
  selection_->SetEnabled(hasFocus_);

  const float caret = OffsetOf(editor_.Caret()), room = area_->Width() - caretWidth;
  const float farthest = std::max(0.f, OffsetOf(label_->Letters().size()) - room);
  // Slides only as far as needed. With room for 100, a text of 150 and the caret at 130, it slides
  // by 30; when the caret then goes back to 10, it slides by 10. The farthest value leaves no gap
  // behind the end, and without focus the start is shown.
  scrolled_ = hasFocus_ ? std::min({std::max(scrolled_, caret - room), caret, farthest}) : 0;
  label_->Rectangle().SetOffsets({-scrolled_, 0}, {-scrolled_, 0});

  const float height = label_->Style().Size * label_->Style().LineHeight, start = OffsetOf(editor_.SelectionStart());
  PutMark(*caret_, caret - scrolled_, caretWidth, height);
  PutMark(*selection_, start - scrolled_, OffsetOf(editor_.SelectionEnd()) - start, height);
}

float InputField::OffsetOf(size_t place) const {
  const std::span<const PlacedLetter> letters = label_->Letters();
  // The label may have placed fewer letters than the editor holds.
  place = std::min(place, letters.size());
  // The right edge of the letter before the place, measured from the left edge of the first. Cells
  // from 5 to 15 and 15 to 27 put place 2 at 22.
  return place == 0 ? 0 : letters[place - 1].Cell.Maximum.x - letters[0].Cell.Minimum.x;
}

}  // namespace Engine
