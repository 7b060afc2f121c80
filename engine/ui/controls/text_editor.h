#pragma once

#include <string>
#include <string_view>

namespace Engine {

struct Keystroke;

// One line of text with a caret and a selection, and what the keys do to it. Places count letters.
class TextEditor {
 public:
  int Limit = 0;  // of 16-bit units; 0 for none

  std::string Text() const;
  void SetText(std::string_view text);  // as far as it is allowed; the caret goes to the end

  size_t Caret() const { return caret_; }
  size_t SelectionStart() const { return std::min(caret_, mark_); }
  size_t SelectionEnd() const { return std::max(caret_, mark_); }
  void MoveCaret(size_t place, bool selecting);

  void Obey(const Keystroke& stroke);

 private:
  void ObeyShortcut(const Keystroke& stroke);
  size_t Neighbour(bool forwards, bool byWord) const;
  void Step(bool forwards, const Keystroke& stroke);
  void Erase(bool forwards, bool byWord);
  void ReplaceSelection(std::string_view text);

  std::u32string letters_;
  size_t caret_ = 0;
  size_t mark_ = 0;  // the other end of the selection
};

}  // namespace Engine
