#include "game/screens/inbox/inbox_menu.h"

#include "game/data/enumerations/tabs_type.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/screens/inbox/inbox_panels.h"

namespace Game {

static void ShowInboxCount(NotificationCount& badge, ptrdiff_t count) {
  badge.SetAmount(static_cast<int>(count));
  badge.Object().SetActive(count > 0);
}

static ptrdiff_t CountUnread(bool isReward) {
  return std::ranges::count_if(Profile().Inbox.InboxServerMessages,
                               [=](const auto& message) { return !message->IsRead && message->IsReward == isReward; });
}

void InboxMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  RefreshNotificationCount();
  for (const auto& panel : {InboxMessagesPanel, InboxItemsPanel, InboxRewardPanel}) panel->Setup(*this);
}

void InboxMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  const std::pair<TabsType, Engine::Ref<InboxPanel>> panels[] = {{TabsType::InboxMessages, InboxMessagesPanel},
                                                                 {TabsType::InboxItems, InboxItemsPanel},
                                                                 {TabsType::InboxRewardsTab, InboxRewardPanel}};
  const auto chosen = std::ranges::find(panels, category, [](const auto& each) { return ToText(each.first); });
  if (chosen == std::end(panels)) return;
  for (const auto& [type, panel] : panels) panel->Object().SetActive(type == chosen->first);
  chosen->second->Setup(*this);
}

void InboxMenu::RefreshNotificationCount() const {
  ShowInboxCount(*MessagesNotification, CountUnread(/*isReward=*/false));
  ShowInboxCount(*ItemsNotification, std::ssize(Profile().Inbox.InboxInventoryMessages));
  ShowInboxCount(*RewardNotification, CountUnread(/*isReward=*/true));
}

}  // namespace Game
