/*
 * Writes one row of stats, each setter storing its value and updating its label at once. Show
 * keeps a needed order: SetShowNextLevel measures the text of the gain to place the value beside
 * it, so that text must be set first.
 */
#include "game/screens/items/recipes/building_stats_list_item.h"

#include "engine/base/numbers.h"

namespace Game {

void BuildingStatsListItem::Show(const BuildStatsData& stat) {
  SetStatTitle(stat.StatTitle);
  SetStatValue(stat.StatValue);
  SetStatNextLevelValue(stat.StatNextLevelValue);
  SetShowNextLevel(stat.ShowNextValue);
}

void BuildingStatsListItem::SetIndex(int index) {
  index_ = index;
  // The remainder picks the scheme, so row 3 takes scheme 1.
  if (ColorManager) ColorManager->ApplyColorScheme(index % 2);
}

void BuildingStatsListItem::SetStatTitle(std::string title) {
  statTitle_ = std::move(title);
  statTitleTxt->SetText(statTitle_);
}

void BuildingStatsListItem::SetStatValue(int value) {
  statValue_ = value;
  statValueTxt->SetText(Engine::ToText(value));
}

void BuildingStatsListItem::SetStatNextLevelValue(int value) {
  statNextLevelValue_ = value;
  // A gain of 5 reads "+ 5", or just "5" when small.
  statNextValueTxt->SetText((IsSmall ? "" : "+ ") + Engine::ToText(value));
  statNextValueTxt->SetEnabled(value > 0);
}

void BuildingStatsListItem::SetShowNextLevel(bool shown) {
  showNextLevel_ = shown;
  statNextValueTxt->SetEnabled(shown);
  // Counted from the right edge: a gain 30 wide puts the value at -50, a hidden one leaves it at
  // -10.
  const float x = shown ? -20 - statNextValueTxt->Rectangle().Layout.Wished(Engine::Horizontal).Preferred : -10;
  Engine::RectTransform& value = statValueTxt->Rectangle();
  value.SetAnchoredPosition({x, value.AnchoredPosition().y});
}

}  // namespace Game
