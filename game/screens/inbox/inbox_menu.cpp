/*
 * Shows the inbox as three tabs, each with a count badge. OnPush updates the badges, sets up the
 * panels and then selects a tab where something waits. OnTabClicked shows the panel of the clicked
 * tab, hides the other two and sets the shown one up again.
 */
#include "game/screens/inbox/inbox_menu.h"

#include "game/data/enumerations/tabs_type.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/screens/inbox/inbox_panels.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

static void ShowInboxCount(NotificationCount& badge, ptrdiff_t count) {
  badge.SetAmount(static_cast<int>(count));
  badge.Object().SetActive(count > 0);
}

void InboxMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  // Has to come before OpenWhereSomethingWaits, which reads the amounts back from the badges.
  RefreshNotificationCount();
  for (const auto& panel : {InboxMessagesPanel, InboxItemsPanel, InboxRewardPanel}) panel->Setup(*this);
  OpenWhereSomethingWaits();
}

void InboxMenu::OpenWhereSomethingWaits() const {
  // The order sets the priority: with 0 messages, 2 rewards and 5 items, the rewards tab opens.
  // When all three are 0, no tab is selected here.
  for (const auto& [badge, tab] : {std::pair(MessagesNotification, TabsType::InboxMessages),
                                   {RewardNotification, TabsType::InboxRewardsTab},
                                   {ItemsNotification, TabsType::InboxItems}}) {
    if (badge->Amount() > 0) return MenuTabs->SelectTab(tab);
  }
}

void InboxMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  const std::pair<TabsType, Engine::Ref<InboxPanel>> panels[] = {{TabsType::InboxMessages, InboxMessagesPanel},
                                                                 {TabsType::InboxItems, InboxItemsPanel},
                                                                 {TabsType::InboxRewardsTab, InboxRewardPanel}};
  // A tab is matched by text, so its category must equal ToText of its TabsType. A category that
  // matches none leaves the panels as they were.
  const auto chosen = std::ranges::find(panels, category, [](const auto& each) { return ToText(each.first); });
  if (chosen == std::end(panels)) return;
  for (const auto& [type, panel] : panels) panel->Object().SetActive(type == chosen->first);
  chosen->second->Setup(*this);
}

void InboxMenu::RefreshNotificationCount() const {
  ShowInboxCount(*MessagesNotification, Net().Inbox.CountWaiting(InboxMessageType::Message));
  // Items are counted in the player's profile, the other two kinds in the network inbox.
  ShowInboxCount(*ItemsNotification, std::ssize(Profile().Inbox.InboxInventoryMessages));
  ShowInboxCount(*RewardNotification, Net().Inbox.CountWaiting(InboxMessageType::Reward));
}

}  // namespace Game
