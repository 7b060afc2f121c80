/*
 * Steps an index through a number of choices and raises IndexChange only when it has really moved.
 */
#include "game/ui/buttons/ui_selector.h"

#include "game/ui/look/optional_parts.h"

namespace Game {

void UiSelector::Init(int totalCount, bool isLooping) {
  WritePart(titleTxt, "");
  totalCount_ = totalCount;
  isLooping_ = isLooping;
}

void UiSelector::SetTitle(std::string title) {
  title_ = std::move(title);
  WritePart(titleTxt, title_);
}

void UiSelector::Switch(int step) {
  if (totalCount_ == 0) return;
  const int last = totalCount_ - 1, before = SelectedIndex;
  SelectedIndex += step;
  // With 3 choices, a step right from 2 goes to 0 when looping; otherwise it stays at 2 and nobody
  // is told.
  if (step > 0 && SelectedIndex > last) SelectedIndex = isLooping_ ? 0 : last;
  if (step < 0 && SelectedIndex < 0) SelectedIndex = isLooping_ ? last : 0;
  if (SelectedIndex != before) IndexChange.Raise(SelectedIndex);
}

}  // namespace Game
