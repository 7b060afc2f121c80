/*
 * Runs a row of map filter buttons of which at most one is lit. A click first turns off any other
 * lit button, then flips its own, so a second click on a lit button clears the filter. Each change
 * redraws the button and raises an event with its quest category.
 */
#include "game/hud/base/map_filters.h"

#include "engine/ui/canvas/canvas_group.h"
#include "game/core/localization/localization_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void MapFilterButton::OnStarted() {
  if (!StringID.empty()) WritePart(ButtonLabel, LocalizationManager::Localize(StringID));
  // Draws the unlit look at the start, before any click.
  Toggle();
}

void MapFilterButton::SetHighlight(bool highlight) {
  highlight_ = highlight;
  Toggle();
}

void MapFilterButton::Toggle() {
  Object().Get<Engine::CanvasGroup>()->Alpha = highlight_ ? 1 : 0.7f;
  MainBg->Sprite = highlight_ ? BgActive : BgInactive;
  Icon->Color = ButtonLabel->Color = highlight_ ? LabelActiveColor : LabelInactiveColor;
}

void MapFilterToggleGroup::OnClickButton(size_t index) {
  for (size_t other = 0; other < ButtonList.size(); ++other) {
    if (other != index && ButtonList[other]->Highlight()) Switch(other, false);
  }
  Switch(index, !ButtonList.at(index)->Highlight());
}

void MapFilterToggleGroup::Switch(size_t index, bool on) {
  ButtonList[index]->SetHighlight(on);
  // Buttons and categories are matched by position, so the two lists must keep the same order, and
  // a button beyond the last category makes at() throw.
  OnFilterChange.Raise(filterList.at(index), on);
}

// The markers hear of it too, or they would stay filtered with no button on.
void MapFilterToggleGroup::UnSelectAll() {
  for (size_t index = 0; index < ButtonList.size(); ++index) {
    if (ButtonList[index]->Highlight()) Switch(index, false);
  }
}

}  // namespace Game
