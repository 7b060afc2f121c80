/*
 * Checks how a row of three tabs picks, reports and refuses a selection, by touch and from code.
 * The fixture logs the type of each tab that is reported as selected, and the menu on top receives
 * the category that goes with it.
 */
#include "log_lines.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

class TabRows : public WidgetFixture {
 protected:
  TabRows() {
    tabs.TabSelected.Subscribe(tabs, [this](TabItem& tab) { told.push_back(ToText(tab.Type)); });
  }

  TabsBase& tabs = Make<TabsBase>([](const Theme::Piece& column) {
    const Theme::Tabs row(column, *Menus().Top());
    row.Tab(TabsType::Weapon, "UI_Menu_Weapons");
    row.Tab(TabsType::Gear, "UI_Menu_Gear");
    // This tab's text differs from its type, so a test can tell them apart: the log says
    // "Resource" and the menu category "Goods".
    row.Tab<HorizontalTabItem>(TabsType::Resource, "UI_Menu_Craft").Get<TabItem>().StringType = "Goods";
    return row;
  });
};

TEST_F(TabRows, TheDefaultIsChosenAtTheEndOfTheFirstFrame) {
  tabs.DefaultSelectedIndex = 2;
  Frames();
  EXPECT_EQ(Told(), "Resource");
  EXPECT_EQ(Menus().Top()->MenuCategory, "Goods");
}

TEST_F(TabRows, AScreenThatChoosesFirstKeepsItsTab) {
  tabs.SelectTab(TabsType::Gear);
  // No tab has this type, so the call is ignored and Gear stays. The default must not replace it
  // in the first frame either.
  tabs.SelectTab(TabsType::Tools);
  Frames(2);
  EXPECT_EQ(Told(), "Gear");
  EXPECT_EQ(Menus().Top()->MenuCategory, "Gear");
}

TEST_F(TabRows, FingersReachNeitherTheActiveTabNorALockedOne) {
  Frames();
  tabs.GetTab(2)->SetIsLocked(true);
  // Tab 0 is active and tab 2 is locked, so of these taps only the first on tab 1 counts.
  for (const int index : {0, 2, 1, 1}) Tap(MiddleOf(tabs.GetTab(index)->Object()));
  // Code may choose the active tab again: that is reported once more, but plays no sound.
  tabs.SelectTab(1);
  EXPECT_EQ(Told(), "Weapon, Gear, Gear");
  EXPECT_EQ(Heard("Play_ui_switch_tab"), 1);
  EXPECT_FALSE(tabs.GetTab(0)->IsActive());
  Frames(20);
  EXPECT_EQ(tabs.GetTab(1)->Object().Transform.LocalScale().x, 1);

  tabs.GetTab(1)->SetIsLocked(true);
  EXPECT_FALSE(tabs.SelectedTab()->IsActive());
  // Locking the selected tab makes it look inactive without moving the selection.
  EXPECT_EQ(tabs.SelectedIndex, 1);
}

TEST_F(TabRows, NamesAndPositionsThatNoTabHas) {
  EXPECT_EQ(tabs.getTabByString("Gear"), TabsType::Gear);
  // Wrong case, a type without a tab and a number all fall back to Weapon.
  for (const char* name : {"gear", "Tools", "2"}) EXPECT_EQ(tabs.getTabByString(name), TabsType::Weapon);
  EXPECT_EQ(tabs.GetTab(3), nullptr);
  // A position outside the row throws, whereas a type that no tab has is ignored.
  EXPECT_THROW(tabs.SelectTab(3), std::out_of_range);

  LogLines log;
  // -1 reaches to the last tab, so tabs 1 and 2 go. The range up to 10 is logged and changes
  // nothing, which leaves one.
  tabs.ToggleTabsSubset(false, 1, -1);
  tabs.ToggleTabsSubset(true, 0, 10);
  EXPECT_EQ(tabs.Object().GetAllBelow<TabItem>().size(), 1u);
  EXPECT_EQ(log.lines, std::vector<std::string>{"Out of bounds. Only 3 tabs available."});
}
