/*
 * Edits a line of text by keystrokes. The caret and the mark are places between letters, and what
 * lies between the two is selected; when they are equal, nothing is. Typing, pasting, erasing and
 * setting the text end in ReplaceSelection, so its filter and limit hold for each of them, while
 * the other keys only move the caret and the mark.
 */
#include "engine/ui/controls/text_editor.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/input/clipboard.h"
#include "engine/input/input.h"

namespace Engine {

std::string TextEditor::Text() const {
  return ToUtf8(letters_);
}

void TextEditor::SetText(std::string_view text) {
  // Selects the whole text, so that the replacement takes its place.
  mark_ = 0;
  caret_ = letters_.size();
  ReplaceSelection(text);
}

void TextEditor::MoveCaret(size_t place, bool selecting) {
  caret_ = std::min(place, letters_.size());
  if (!selecting) mark_ = caret_;
}

void TextEditor::Obey(const Keystroke& stroke) {
  // A stroke that carries text is typed, whatever its key.
  if (!stroke.Text.empty()) return ReplaceSelection(stroke.Text);
  switch (stroke.Key) {
    case KeyCode::LeftArrow:
      return Step(false, stroke);
    case KeyCode::RightArrow:
      return Step(true, stroke);
    case KeyCode::Home:
      return MoveCaret(0, stroke.WithShift);
    case KeyCode::End:
      return MoveCaret(letters_.size(), stroke.WithShift);
    case KeyCode::Backspace:
      return Erase(false, stroke.WithControl);
    case KeyCode::Delete:
      return Erase(true, stroke.WithControl);
    default:
      if (stroke.WithControl) ObeyShortcut(stroke);
  }
}

void TextEditor::ObeyShortcut(const Keystroke& stroke) {
  if (stroke.Key == KeyCode::A) {
    mark_ = 0;
    caret_ = letters_.size();
  }
  // Without a selection the clipboard keeps what it has.
  if ((stroke.Key == KeyCode::C || stroke.Key == KeyCode::X) && mark_ != caret_) {
    Clipboard::SetText(ToUtf8(letters_.substr(SelectionStart(), SelectionEnd() - SelectionStart())));
  }
  if (stroke.Key == KeyCode::X) ReplaceSelection("");
  if (stroke.Key == KeyCode::V) ReplaceSelection(Clipboard::Text());
}

// By word, it first passes the spaces next to the caret and then the letters up to the next space.
// In "ab cd", going back from 5 leads to 3, and going on from 2 leads to 5. Checking canGoOn first
// keeps the index within the text.
size_t TextEditor::Neighbour(bool forwards, bool byWord) const {
  size_t place = caret_;
  const auto canGoOn = [&] { return forwards ? place < letters_.size() : place > 0; };
  const auto isSpaceNext = [&] { return letters_[forwards ? place : place - 1] == ' '; };
  const auto goOn = [&] { place = forwards ? place + 1 : place - 1; };
  if (!byWord && canGoOn()) goOn();
  while (byWord && canGoOn() && isSpaceNext()) goOn();
  while (byWord && canGoOn() && !isSpaceNext()) goOn();
  return place;
}

void TextEditor::Step(bool forwards, const Keystroke& stroke) {
  // An arrow without shift only closes the selection: from 2 to 5, left goes to 2 and right to 5.
  if (mark_ != caret_ && !stroke.WithShift) return MoveCaret(forwards ? SelectionEnd() : SelectionStart(), false);
  MoveCaret(Neighbour(forwards, stroke.WithControl), stroke.WithShift);
}

void TextEditor::Erase(bool forwards, bool byWord) {
  // With nothing selected, selects up to the neighbour first. At the end of the text that is the
  // caret itself, and nothing is erased.
  if (mark_ == caret_) mark_ = Neighbour(forwards, byWord);
  ReplaceSelection("");
}

void TextEditor::ReplaceSelection(std::string_view text) {
  letters_.erase(SelectionStart(), SelectionEnd() - SelectionStart());
  caret_ = SelectionStart();
  // Counted after the erasure, so that the replaced letters make room for new ones.
  int length = Utf16Length(Text());
  for (char32_t letter : ToLetters(text)) {
    // Breaks and tabs become spaces and other control characters are dropped, so a pasted "\r\n"
    // leaves one space.
    if (letter == '\n' || letter == '\t') letter = ' ';
    if (letter < ' ') continue;
    // The limit counts UTF-16 units, in which letters above 0xFFFF take two. With a limit of 5 and
    // 4 in use, such a letter would make 6, so it and what follows are left out.
    length += letter > 0xFFFF ? 2 : 1;
    if (Limit > 0 && length > Limit) break;
    letters_.insert(caret_++, 1, letter);
  }
  mark_ = caret_;
}

}  // namespace Engine
