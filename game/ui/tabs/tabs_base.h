#pragma once

#include <string_view>
#include <vector>

#include "game/ui/tabs/tab_item.h"

namespace Game {

class Menu;

// A row of tabs, of which one is active. At the end of its first frame it chooses the default one, unless its screen
// has chosen before. A position that no tab has throws std::out_of_range, except where it says otherwise.
class TabsBase : public Engine::Component {
 public:
  std::vector<Engine::Ref<TabItem>> tabs;
  Engine::Ref<Engine::RectTransform> TabLayoutRT;  // with one, the row is laid out at once after each choice
  int DefaultSelectedIndex = 0;
  int SelectedIndex = 0;
  bool FirstSelectionComplete = false;
  Engine::Event<TabItem&> TabSelected;  // also when code chooses the active one again

  int TotalCount() const { return static_cast<int>(tabs.size()); }
  TabItem* SelectedTab() const { return selectedTab_.Get(); }
  TabItem* GetTab(int index) const;  // none past the end
  TabItem* getTabByType(TabsType type) const;
  int getTabIndexByType(TabsType type) const;                 // -1 for none
  TabsType getTabByString(std::string_view tabString) const;  // else the type of the first one

  void SelectTab(int tabIndex);
  void SelectTab(TabsType tabtype);  // if it has one
  void CancelDefaultTabSelection() { FirstSelectionComplete = true; }
  void ToggleTabsSubset(bool toggle, int start, int end);  // both ends included; one below 0 is the last tab
  virtual void OnTabClicked(TabItem* tab);

 protected:
  void OnStarted() override;

 private:
  Engine::Task<> SelectDefaultTab();

  Engine::Ref<TabItem> selectedTab_;
};

// Its screen listens to TabSelected.
class TabsContainer final : public TabsBase {};

// Tells its menu the category of the chosen tab.
class MenuTabs final : public TabsBase {
 public:
  Engine::Ref<Menu> menu;

  void OnTabClicked(TabItem* tab) override;
};

}  // namespace Game
