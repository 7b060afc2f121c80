#pragma once

#include <string>

#include "engine/ui/controls/control.h"
#include "engine/ui/controls/text_editor.h"

namespace Engine {

class Image;
class TextLabel;

// A line that the player writes. It makes its own children: a clipped area with the text, the caret and the selection.
class InputField final : public Control, public IDragHandler {
 public:
  std::string Text() const { return editor_.Text(); }
  void SetText(std::string_view text);
  int CharacterLimit() const { return editor_.Limit; }
  void SetCharacterLimit(int limit);  // 0 for none

  Event<const std::string&> Changed;    // also when code sets the text
  Event<const std::string&> Submitted;  // with the return key

  // The keys go to the one that has the focus. A press elsewhere, return and escape take it away.
  bool HasFocus() const { return hasFocus_; }
  void Focus();
  void DropFocus();

  // For the theme to style.
  RectTransform& TextArea() const { return *area_; }
  TextLabel& Label() const { return *label_; }
  TextLabel& Placeholder() const { return *placeholder_; }  // shown while it is empty
  Image& CaretImage() const { return *caret_; }
  Image& SelectionImage() const { return *selection_; }

 private:
  void OnAdded() override;
  void OnFrame() override;
  void OnDisabled() override { DropFocus(); }
  void OnPointerDown(const PointerEvent& event) override { MoveCaretTo(event.Position, /*selecting=*/false); }
  void OnDrag(const PointerEvent& event) override { MoveCaretTo(event.Position, /*selecting=*/true); }
  void OnPressedAnywhere(GameObject* hit);

  void ReadKeys();
  void MoveCaretTo(Vector2 screenPoint, bool selecting);
  void TakeOverText();
  void ShowCaret();
  float OffsetOf(size_t place) const;  // from the start of the text

  TextEditor editor_;
  Ref<RectTransform> area_;
  Ref<TextLabel> label_, placeholder_;
  Ref<Image> caret_, selection_;
  float scrolled_ = 0;
  double lastStroke_ = 0;
  bool hasFocus_ = false;
};

}  // namespace Engine
