#pragma once

#include "game/ui/look/notification_count.h"
#include "game/ui/menus/menu.h"

namespace Game {

class InboxPanel;
class MenuTabs;

// What the backend has sent, and what found no room: messages, waiting items and rewards, a tab each.
class InboxMenu final : public Menu {
 public:
  Engine::Ref<Game::MenuTabs> MenuTabs;
  Engine::Ref<InboxPanel> InboxMessagesPanel, InboxItemsPanel, InboxRewardPanel;
  Engine::Ref<NotificationCount> MessagesNotification, ItemsNotification, RewardNotification;

  void OnPush(const MenuArgument& param) override;
  void OnTabClicked(const std::string& category) override;
  void RefreshNotificationCount() const;

 private:
  void OpenWhereSomethingWaits() const;
};

}  // namespace Game
