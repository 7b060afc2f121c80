/*
 * Runs a row of tabs of which one is chosen. Taps, the default choice and both SelectTab overloads
 * end in the virtual OnTabClicked, which moves the active state, records the index and raises
 * TabSelected.
 */
#include "game/ui/tabs/tabs_base.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/sequences/more_sequences.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void TabsBase::OnStarted() {
  for (const Engine::Ref<TabItem>& tab : tabs) {
    if (!tab) continue;
    tab->OnClick = [row = Engine::Ref(this)](TabItem& clicked) { row->OnTabClicked(&clicked); };
  }
  MoreAsync::FireAndForgetTask(SelectDefaultTab());
}

Engine::Task<> TabsBase::SelectDefaultTab() {
  // The wait gives a screen the rest of the frame to choose a tab itself or to cancel the default.
  co_await Engine::EndOfFrame{};
  if (!FirstSelectionComplete) SelectTab(DefaultSelectedIndex);
}

TabItem* TabsBase::GetTab(int index) const {
  // Only the upper end is tested here. An index of -1 turns into a huge size_t, and at() throws.
  return index < TotalCount() ? tabs.at(static_cast<size_t>(index)).Get() : nullptr;
}

TabItem* TabsBase::getTabByType(TabsType type) const {
  const int index = getTabIndexByType(type);
  return index < 0 ? nullptr : GetTab(index);
}

int TabsBase::getTabIndexByType(TabsType type) const {
  return MoreSequences::FindIndex(tabs, [type](const auto& tab) { return tab && tab->Type == type; });
}

TabsType TabsBase::getTabByString(std::string_view tabString) const {
  const std::optional<TabsType> type = Engine::ParseEnumeration<TabsType>(tabString);
  return type && getTabByType(*type) ? *type : tabs.at(0)->Type;
}

void TabsBase::SelectTab(int tabIndex) {
  OnTabClicked(tabs.at(static_cast<size_t>(tabIndex)).Get());
}

void TabsBase::SelectTab(TabsType tabtype) {
  if (TabItem* tab = getTabByType(tabtype)) OnTabClicked(tab);
}

void TabsBase::ToggleTabsSubset(bool toggle, int start, int end) {
  if (start < 0 || end >= TotalCount()) {
    return Engine::Log::Warning("Out of bounds. Only {0} tabs available.", TotalCount());
  }
  // With five tabs, 2 and -1 toggle the tabs 2, 3 and 4, while 2 and 5 only log the warning above.
  if (end < 0) end = TotalCount() - 1;
  for (int index = start; index <= end; ++index) ShowPart(GetTab(index), toggle);
}

void TabsBase::OnTabClicked(TabItem* tab) {
  if (selectedTab_) selectedTab_->SetIsActive(false);
  if (!tab) return;
  selectedTab_ = tab;
  tab->SetIsActive(true);
  // The index is up to date before listeners hear of the choice, but FirstSelectionComplete is set
  // after them, so during the first choice they still read false.
  SelectedIndex = MoreSequences::IndexOf(tabs, selectedTab_);
  if (TabLayoutRT) Engine::Layouts::Update();

  const UIManager* hub = FindHub();
  if (hub && hub->InventoryItemManager) hub->InventoryItemManager->CloseContextMenu();
  TabSelected.Raise(*tab);
  FirstSelectionComplete = true;
}

void MenuTabs::OnTabClicked(TabItem* tab) {
  // The base would deactivate the current tab even for null, and the category below is read from
  // the tab.
  if (!tab) return;
  TabsBase::OnTabClicked(tab);
  menu->OnTabClicked(tab->Category());
}

}  // namespace Game
